/*
 * Builds the host name of a service from the configured domain: service s in environment e of
 * domain d gives s.e.d, and in production s.d.
 */
namespace Lattix.Util.Net.Services;

/// <summary>Where the game's services are.</summary>
public sealed record WebServiceSettings
{
    public const string Section = "webServices";

    public required string Domain { get; init; }

    /// <param name="environment">Empty means production.</param>
    public string GetHost(string serviceID, string environment) =>
        environment is "" or Startup.TestEnvironment.ProductionEnvironmentName
            ? $"{serviceID}.{Domain}"
            : $"{serviceID}.{environment}.{Domain}";
}
