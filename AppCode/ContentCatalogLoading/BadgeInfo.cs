using System.Text.Json;
using System.Text.Json.Serialization;

namespace PDLX.ContentCatalogLoading;

/// <summary>The release of the downloadable content that a badge points at.</summary>
public sealed record BadgeInfo(
    [property: JsonPropertyName("releaseid")] string? ReleaseId,
    [property: JsonPropertyName("releasenum")] int ReleaseNumber,
    [property: JsonPropertyName("created")] string? Created,
    [property: JsonPropertyName("content_hash")] string? ContentHash,
    [property: JsonPropertyName("content_size")] int ContentSize
)
{
    [JsonIgnore]
    public bool IsValid => !string.IsNullOrEmpty(ReleaseId) && ReleaseNumber >= 1 && !string.IsNullOrEmpty(ContentHash);

    /// <summary>Null for an empty text.</summary>
    /// <exception cref="JsonException">The text is not JSON.</exception>
    public static BadgeInfo? FromJson(string json) => json.Length == 0 ? null : JsonSerializer.Deserialize<BadgeInfo>(json);

    public string ToJson() => JsonSerializer.Serialize(this);

    public override string ToString() =>
        $"BadgeInfo(ReleaseId: {ReleaseId}, ReleaseNum: {ReleaseNumber}, Created: {Created}, Hash: {ContentHash}, Size: {ContentSize})";
}
