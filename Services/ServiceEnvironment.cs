using Lattix.Startup;
using Lattix.Util.Net.Services;
using PDLX.Server.Identity;

namespace PDLX.Server;

/// <summary>Where the services run: their settings, their folder and their clock.</summary>
/// <param name="settingsFolder">Holds the environment's name and settings, which game and services share.</param>
public sealed class ServiceEnvironment(string settingsFolder, string dataFolder, TimeProvider time)
{
    private readonly WebServiceSettings addresses = DeploymentSettings.Read<WebServiceSettings>(settingsFolder, WebServiceSettings.Section);

    public string Name { get; } = TestEnvironment.FetchEnvironmentString(settingsFolder);

    public bool IsProduction => Name is "" or TestEnvironment.ProductionEnvironmentName;

    public string Domain => addresses.Domain;

    public string DataFolder => dataFolder;

    public TimeProvider Time => time;

    public Mailbox Mailbox { get; } = new(Path.Combine(dataFolder, "Mail"));

    public T ReadSettings<T>(string section) => DeploymentSettings.Read<T>(settingsFolder, section);

    public string GetHost(string serviceID) => addresses.GetHost(serviceID, Name);

    /// <summary>For a service that every environment addresses as production does.</summary>
    public string GetProductionHost(string serviceID) => addresses.GetHost(serviceID, TestEnvironment.ProductionEnvironmentName);
}
