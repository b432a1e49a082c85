namespace Lattix.Util.Net.Services.Links;

/// <summary>Creates shareable links that carry a small record, and reads such records back.</summary>
public interface IVornickDynamicLinksAPIService
{
    /// <summary>The address that every link begins with; the tag and the key follow.</summary>
    string DestinationUrl { get; }

    /// <returns>The link.</returns>
    Task<string> CreateLinkAsync(LinkData linkData, string tag);

    /// <summary>Needs no signed-in player.</summary>
    Task<LinkData> GetLinkContentsAsync(string tag, string key);
}

public sealed record LinkData(string? Title = null, string? Description = null, string? ImageUrl = null, string? Metadata = null);
