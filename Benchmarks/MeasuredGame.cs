using System.Diagnostics;
using Engine.Platform;
using Lattix.Consent;
using Lattix.Saving;
using Lattix.Startup;
using PDLX.Content;
using PDLX.Desktop.Drawing;
using PDLX.Desktop.Rendering;
using PDLX.Desktop.Window;
using PDLX.Kit.Painting;
using PDLX.Menu.Loading;
using PDLX.SaveData;
using PDLX.Server;
using PDLX.Server.Hosting;
using PDLX.Startup;

namespace Benchmarks;

/// <summary>The whole game with its local server, started as the program starts it, from an empty data folder.</summary>
internal sealed class MeasuredGame : IDisposable
{
    private static readonly string SettingsFolder = Path.Combine(AppContext.BaseDirectory, "Environments", "test");
    private static readonly TimeSpan LongestWait = TimeSpan.FromMinutes(2);

    private readonly HeadlessPlatform device = new() { ShippedAssetsPath = SettingsFolder };
    private readonly Stopwatch frameWatch = Stopwatch.StartNew();
    private readonly LocalServer? server;
    private readonly GameWindow? window;
    private readonly PictureRenderer? pictures;
    private readonly UiRenderer? ui;

    /// <param name="window">Null draws nothing.</param>
    /// <param name="intoFirstRace">Which of the two roads of a first launch is taken.</param>
    /// <param name="existing">A data folder and a running server, for a game that continues an earlier run.</param>
    public MeasuredGame(GameWindow? window, bool intoFirstRace, (string Folder, Uri Server)? existing = null)
    {
        HttpMessageHandler connection;
        if (existing is var (folder, address))
        {
            device.PersistentDataPath = folder;
            connection = LocalServer.ConnectTo(address);
        }
        else
        {
            server = StartServer(Directory.CreateDirectory(Path.Combine(device.TemporaryCachePath, "Server")).FullName);
            connection = server.Handler;
        }

        World = new World(device) { Http = new HttpClient(connection), Pictures = new PictureMaker() };
        World.Preferences.Set(
            FirstLaunchBucketing.GetPreferenceKey(StartupRouteService.FirstLicenseEventBucketTestId),
            intoFirstRace ? 1f : 0f
        );
        World.Preferences.Set(LocalConsentPlatform.ChoicePreference, (int)ConsentChoice.Granted);
        GameLaunch.Start(World);
        if (window is null)
            return;

        this.window = window;
        pictures = new PictureRenderer(World.Rendering);
        ui = new UiRenderer(pictures.TextureOf, pictures.RestoreDepth);
    }

    public World World { get; }

    /// <summary>Null before start-up has made it.</summary>
    public LoadingScreen? LoadingScreen => World.Scenes.Persistent.Find<LoadingScreen>(includeInactive: true);

    /// <summary>The time that game code took in the last frame, without drawing.</summary>
    public double GameMilliseconds { get; private set; }

    public static LocalServer StartServer(string folder) =>
        LocalServer.Start(new ServiceEnvironment(SettingsFolder, folder, TimeProvider.System), ServiceList.Create);

    /// <summary>Runs the start of the game until its save is loaded.</summary>
    public PDLXSaveManager WaitForSave()
    {
        RunUntil(static () => SaveManager.Instance is { HasCurrentSaveGame: true });
        return (PDLXSaveManager)SaveManager.Instance!;
    }

    /// <summary>A service of the current save game.</summary>
    public T Resolve<T>()
        where T : class =>
        World.Scenes.Persistent.Find<InitializationScript>()!.RootContainer.Resolve<PDLXSaveManager>().CurrentSaveGame.Resolve<T>();

    /// <param name="seconds">The game time that passes; the real time since the last frame unless given.</param>
    public void RunFrame(double? seconds = null)
    {
        var elapsed = frameWatch.Elapsed.TotalSeconds;
        frameWatch.Restart();
        World.RunFrame(seconds ?? elapsed);
        GameMilliseconds = frameWatch.Elapsed.TotalMilliseconds;
        if (window is null)
            return;

        window.BeginPicture();
        pictures!.Draw(window.Width, window.Height);
        ui!.Draw(World.Layers, window.Width, window.Height);
        window.EndPicture();
    }

    /// <returns>The longest frame, in milliseconds.</returns>
    public double RunUntil(Func<bool> isMet)
    {
        var (longest, began) = (0.0, Stopwatch.GetTimestamp());
        while (!isMet())
        {
            if (Stopwatch.GetElapsedTime(began) > LongestWait)
                throw new CannotRunException($"The game is stuck in the scene '{World.Scenes.Active.Name}'.");
            RunFrame();
            longest = Math.Max(longest, frameWatch.Elapsed.TotalMilliseconds);
        }

        return longest;
    }

    public void Dispose()
    {
        ui?.Dispose();
        pictures?.Dispose();
        World.Dispose();
        server?.Dispose();
        device.Dispose();
    }
}
