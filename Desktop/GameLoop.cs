/*
 * Drives the world one frame at a time until the window or the world asks to end. Each turn of Run
 * passes input, focus and the minimized state to the world, then either draws a full frame or
 * advances a paused one without drawing. The UI renderer borrows textures and depth from the
 * picture renderer, so both live and end together. When a picture file is set, the loop saves one
 * picture some time after loading and then asks the world to quit.
 */
using System.Diagnostics;
using PDLX.Content;
using PDLX.Desktop.Drawing;
using PDLX.Desktop.Rendering;
using PDLX.Desktop.Window;

namespace PDLX.Desktop;

/// <summary>Runs a world in a window until the player or the game ends it.</summary>
public sealed class GameLoop : IDisposable
{
    private static readonly TimeSpan MinimizedWait = TimeSpan.FromMilliseconds(20);

    private readonly Stopwatch frameWatch = Stopwatch.StartNew();
    private readonly GameWindow window;
    private readonly World world;
    private readonly LaunchOptions options;
    private readonly PictureRenderer pictures;
    private readonly UiRenderer ui;
    private readonly MemoryWatch memory = new();
    private double secondsLoaded;

    public GameLoop(GameWindow window, World world, LaunchOptions options)
    {
        this.window = window;
        this.world = world;
        this.options = options;
        pictures = new PictureRenderer(world.Rendering);
        ui = new UiRenderer(pictures.TextureOf, pictures.RestoreDepth);
    }

    public void Run()
    {
        while (!window.IsCloseRequested && !world.IsQuitRequested)
        {
            window.ReadEvents(world.Input);
            world.SetFocus(window.HasFocus);
            world.SetPaused(window.IsMinimized);
            if (window.IsMinimized)
                RunMinimized();
            else
                RunFrame();
        }

        GameLaunch.Stop(world);
    }

    public void Dispose()
    {
        // Goes first because the UI renderer holds delegates into the picture renderer.
        ui.Dispose();
        pictures.Dispose();
    }

    private void RunFrame()
    {
        window.SetPace(world.Rendering.Quality.TargetFrameRate, world.Rendering.Quality.Current.VSyncCount);

        // Minimized turns do not restart the watch, so the first full frame after them measures
        // the whole time spent minimized.
        var elapsed = frameWatch.Elapsed;
        frameWatch.Restart();
        if (memory.HasRunLow())
            world.ReportLowMemory();
        world.RunFrame(elapsed.TotalSeconds);

        window.BeginPicture();
        pictures.Draw(window.Width, window.Height);
        ui.Draw(world.Layers, window.Width, window.Height);
        // The picture is read after both draws and before EndPicture, so it holds the scene and
        // the UI of this frame.
        if (options.PictureFile is { } file && IsPictureDue())
        {
            SavePicture(file);
            world.RequestQuit();
        }

        window.TypingArea = world.TypingArea;
        window.EndPicture();
    }

    private void RunMinimized()
    {
        world.RunPausedFrame();
        Thread.Sleep(MinimizedWait);
    }

    private bool IsPictureDue()
    {
        if (!GameLaunch.HasLoaded(world))
            return false;

        // Only frames after loading count. With 3 seconds asked for and 0.5 seconds a frame, the
        // sixth such frame is due.
        secondsLoaded += world.Clock.UnscaledDeltaTime;
        return secondsLoaded >= options.PictureAfterSeconds;
    }

    private void SavePicture(string file)
    {
        try
        {
            PngFile.Write(file, window.ReadPicture());
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            throw new LaunchException($"The picture cannot be saved as {file}: {failure.Message}");
        }
    }
}
