using Engine.Injection;
using Lattix.Startup;

namespace Lattix.Util.Net.Services;

internal static class WebServices
{
    public static void Add(Container container)
    {
        container.AddFactory(static _ => DeploymentSettings.Read<WebServiceSettings>(WebServiceSettings.Section));
        container.AddShared<IAuthService, EmptyAuthService>();
        container.AddPerRequest<IVornickWebServiceClient, VornickWebServiceClient>();
        container.AddParameterFactory<string, IVornickWebServiceClient>();
        container.AddParameterFactory<string, TestEnvironmentInstance, IVornickWebServiceClient>();
        container.AddShared<IVornickWebServiceClientFactory, VornickWebServiceClientFactory>();
        container.AddShared<IPurchaseAPIService, PirrowPurchaseAPIService>();
    }
}
