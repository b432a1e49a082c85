using Engine.Injection;
using Lattix.IDs;
using Lattix.Saving.Identities;
using Lattix.Startup;
using Lattix.Util.Net.Services;
using Lattix.Util.Net.WebSocket;
using Tests.Play.Network;

namespace Tests.Runtime.Util.Net;

/// <summary>The framework's real clients on one device, with all online services and without a game.</summary>
public sealed class OnlineDevice : IDisposable
{
    public OnlineDevice()
    {
        Test.Device.ShippedAssetsPath = TestNetwork.SettingsFolder;
        Services = new TestServices(Test);
        Relaunch();
    }

    public TestWorld Test { get; } = new();

    public TestServices Services { get; }

    public Container App { get; private set; } = null!;

    public IAuthService Auth => Get<IAuthService>();

    public T Get<T>()
        where T : class => App.Resolve<T>();

    /// <summary>Builds all services anew, so that only files and preferences are left.</summary>
    public void Relaunch()
    {
        App = new Container();
        new LattixInstaller().Install(App);
    }

    /// <returns>The user id.</returns>
    public string SignIn(IdentityProvider? provider = null)
    {
        Test.Await(Auth.AddIdentityProviderAsync(provider ?? new IdentityProviderAnonymous()));
        return Auth.UserId!;
    }

    /// <summary>Starts the id store and the socket as the game's start-up does.</summary>
    public ILumiskWebSocketClient Connect()
    {
        Get<IVornickIDsDataSource>().Initialize();
        Get<IVornickIDFetcherModule>().Initialize();
        Get<ILumiskWebSocketClient>().Initialize();
        return Get<ILumiskWebSocketClient>();
    }

    public void Dispose()
    {
        using (Services)
            Test.Dispose();
    }
}
