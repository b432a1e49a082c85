using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.Startup;
using Lattix.Util;
using PDLX.Startup;

namespace PDLX.Content.Scenes.Startup;

/// <summary>Takes over from the framework and opens the first scene. It stands beside the start-up script, which calls it by its messages.</summary>
internal sealed class GameStart : Component, IInjectOnLoad
{
    /// <summary>Null lets the environment decide.</summary>
    public string? NextScene { get; init; }

    [InjectedProperty]
    public SceneLoadInjector SceneLoadInjector { get; set; } = null!;

    [InjectedProperty]
    public IBackendInitialization Backend { get; set; } = null!;

    [InjectedProperty]
    public IRemoteConfigFetcher RemoteConfigFetcher { get; set; } = null!;

    public void SetupInstaller(Container container) => container.AddShared<ILattixInstaller, AppInstaller>();

    public async void DoInitialization()
    {
        SceneLoadInjector.Enabled = true;
        Backend.InitializeBackend();
        RemoteConfigFetcher.Initialize();
        TimeUtil.NeedAccurateTime();
        try
        {
            await World.Scenes.LoadAsync(NextScene ?? (TestEnvironment.TestLevel == TestLevelType.None ? SceneList.Welcome : SceneList.Controls)).Task;
        }
        catch (Exception failure)
        {
            StartupFailure.Show(failure);
        }
    }
}
