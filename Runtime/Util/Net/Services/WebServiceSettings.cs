namespace Lattix.Util.Net.Services;

/// <summary>Where the game's services are, and how the game proves to them that its players are its own.</summary>
public sealed record WebServiceSettings
{
    public const string Section = "webServices";

    public required string Domain { get; init; }

    /// <summary>32 letters and digits that the services know, too.</summary>
    public required string TokenKey { get; init; }

    /// <param name="environment">Empty means production.</param>
    public string GetHost(string serviceID, string environment) =>
        environment is "" or Startup.TestEnvironment.ProductionEnvironmentName
            ? $"{serviceID}.{Domain}"
            : $"{serviceID}.{environment}.{Domain}";
}
