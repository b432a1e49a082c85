namespace Lattix.Analytics.Attribution;

public sealed record AttributionSettings
{
    public const string Section = "attribution";

    /// <summary>22 letters and digits that identify the game's maker to the attribution service.</summary>
    public required string DevKey { get; init; }
}
