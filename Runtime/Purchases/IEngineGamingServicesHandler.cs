namespace Lattix.Purchases;

/// <summary>Starts what the platform's store needs of other services.</summary>
public interface IEngineGamingServicesHandler
{
    Task InitializeAsync();
}

/// <summary>Does nothing: this platform's store needs no other service.</summary>
public sealed class EngineGamingServicesHandler : IEngineGamingServicesHandler
{
    public Task InitializeAsync() => Task.CompletedTask;
}
