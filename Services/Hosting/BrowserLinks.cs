using Lattix.Purchases;
using PDLX.Server.Store;

namespace PDLX.Server.Hosting;

/// <summary>Tells where a browser finds the services' pages on this machine.</summary>
public sealed class BrowserLinks(ServiceEnvironment environment, Task<Uri> server)
{
    /// <returns>The address itself when it is not one of the services'.</returns>
    public string FindPage(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || !server.IsCompletedSuccessfully)
            return address;

        return page switch
        {
            { Scheme: "market", Host: "details" } =>
                $"{server.Result}{environment.GetHost(PlatformStore.ServiceID)}{StorePageService.Page}{page.Query}",
            { Scheme: "http" or "https" } when page.Host.EndsWith($".{environment.Domain}", StringComparison.Ordinal) =>
                $"{server.Result}{page.Host}{page.PathAndQuery}",
            _ => address,
        };
    }
}
