namespace Lattix.GameData;

public sealed record RemoteConfigSettings
{
    public const string Section = "remoteConfig";

    /// <summary>The address of a JSON object with all remote keys and their values.</summary>
    public required Uri KeysAddress { get; init; }

    /// <summary>The folder of the applications' own configurations; ends in a slash.</summary>
    public required Uri ApplicationsAddress { get; init; }
}
