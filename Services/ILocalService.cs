namespace PDLX.Server;

/// <summary>One of the game's online services.</summary>
public interface ILocalService
{
    /// <summary>The name under which the game knows the service. Requests for other names never reach it.</summary>
    string Host { get; }

    /// <summary>Lets the browsers of this machine look at it, too. The others answer only to the game.</summary>
    bool IsForBrowsers => false;

    /// <summary>Path and query of the page that an address stands for; null when the service has none.</summary>
    string? FindPage(Uri address) => IsForBrowsers && Host == address.Host ? address.PathAndQuery : null;

    void MapRoutes(IEndpointRouteBuilder routes);
}
