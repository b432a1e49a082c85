namespace Lattix.GameData;

public sealed record RemoteConfigSettings
{
    public const string Section = "remoteConfig";

    /// <summary>Answers with one JSON object: the keys that the makers edit, and their texts.</summary>
    public required Uri KeysAddress { get; init; }

    /// <summary>The folder of the applications' own configurations; ends in a slash.</summary>
    public required Uri ApplicationsAddress { get; init; }
}
