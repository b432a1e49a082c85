namespace PDLX.Services;

/// <summary>One of the game's online services.</summary>
public interface ILocalService
{
    /// <summary>The name under which the game knows the service. Requests for other names never reach it.</summary>
    string Host { get; }

    void MapRoutes(IEndpointRouteBuilder routes);
}
