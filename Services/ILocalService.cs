namespace PDLX.Services;

/// <summary>One of the game's online services.</summary>
public interface ILocalService
{
    /// <summary>The name under which the game knows the service. Requests for other names never reach it.</summary>
    string Host { get; }

    /// <summary>Lets the browsers of this machine look at it, too. The others answer only to the game.</summary>
    bool IsForBrowsers => false;

    void MapRoutes(IEndpointRouteBuilder routes);
}
