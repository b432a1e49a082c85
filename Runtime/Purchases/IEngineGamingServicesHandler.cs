namespace Lattix.Purchases;

/// <summary>Starts what the platform's store needs of other services.</summary>
public interface IEngineGamingServicesHandler
{
    Task InitializeAsync();
}

/// <summary>The store of this platform stands on its own.</summary>
public sealed class EngineGamingServicesHandler : IEngineGamingServicesHandler
{
    public Task InitializeAsync() => Task.CompletedTask;
}
