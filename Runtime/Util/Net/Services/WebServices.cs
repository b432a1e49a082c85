/*
 * Registers the web services, the authentication and the real-time connection with the dependency
 * container. Add only describes how objects are made, and consumers then receive them through
 * their constructors. A new service of this layer must be added here before it can be injected.
 */
using Engine.Injection;
using Lattix.Startup;
using Lattix.Util.Net.Services.Authentication;
using Lattix.Util.Net.Services.Links;
using Lattix.Util.Net.Services.Rewards;
using Lattix.Util.Net.Services.Tournaments;
using Lattix.Util.Net.Services.Update;
using Lattix.Util.Net.WebSocket;

namespace Lattix.Util.Net.Services;

internal static class WebServices
{
    public static void Add(Container container)
    {
        container.AddFactory(static _ => DeploymentSettings.Read<WebServiceSettings>(WebServiceSettings.Section));
        // The client needs a service ID that only its user knows. The two parameter factories
        // below therefore provide the delegates that VornickWebServiceClientFactory takes, the
        // second with an explicit environment.
        container.AddPerRequest<IVornickWebServiceClient, VornickWebServiceClient>();
        container.AddParameterFactory<string, IVornickWebServiceClient>();
        container.AddParameterFactory<string, TestEnvironmentInstance, IVornickWebServiceClient>();
        container.AddShared<IVornickWebServiceClientFactory, VornickWebServiceClientFactory>();
        container.AddShared<IPurchaseAPIService, PirrowPurchaseAPIService>();
        container.AddShared<IVornickDynamicLinksAPIService, VornickDynamicLinksAPIService>();
        container.AddShared<AppRewardsAPIClient>();
        container.AddShared<ITournamentAPIService, TolvikTournamentAPIService>();

        container.AddShared<IdentityClient>();
        container.AddShared<SignInFile>();
        container.AddShared<IBackendAuth, BackendAuthImpl>();
        container.AddShared<IBackendCredentialFactory, BackendCredentialFactoryImpl>();
        container.AddShared<IAuthService, BackendAuthService>();
        container.AddShared<IDrevonAuthAPIService, DrevonAuthAPIService>();

        // Like the web service settings, this is read from a section of the deployment settings.
        // LumiskHandshake takes both lazily, so a handshake can exist before either is read.
        container.AddFactory(static _ => DeploymentSettings.Read<LumiskSecretKeyHandler>(LumiskSecretKeyHandler.Section));
        container.AddShared<LumiskHandshake>();
        container.AddShared<IWebSocket, LumiskWebSocket>();
        container.AddShared<ILumiskWebSocketConfiguration, DefaultLumiskWebSocketConfiguration>();
        container.AddShared<ILumiskWebSocketClient, LumiskWebSocketClient>();

        container.AddShared<ILumiskUpdateSaveDataHandler, LumiskUpdateSaveDataHandler>();
        container.AddShared<IUpdateManagerSource, LattixConfigurationUpdateManagerSource>();
    }
}
