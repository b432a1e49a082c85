using Engine.Platform;
using PDLX.Desktop.Machine;
using Raylib_cs;

namespace PDLX.Desktop.Window;

/// <summary>The game's window. There can be one at a time, and all its members belong to the thread that opened it.</summary>
public sealed class GameWindow : IScreen, IDisposable
{
    private static readonly (int Width, int Height)[] UsualSizes = [(1280, 720), (1600, 900), (1920, 1080), (2560, 1440), (3840, 2160)];

    private const int SmallestWidth = 640;
    private const int SmallestHeight = 360;

    public GameWindow(string title, int width = 1280, int height = 720, bool isHidden = false)
    {
        if (!Display.IsAvailable())
            throw new WindowException("The game needs a screen, and there is none. On a machine without one, start it with xvfb-run.");

        DeviceLog.Connect();

        // Without AlwaysRunWindow a minimised window stops the whole process inside the library.
        var flags = ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow;
        Raylib.SetConfigFlags(isHidden ? flags | ConfigFlags.HiddenWindow : flags);
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady())
            throw new WindowException($"The window cannot open: {DeviceLog.LastProblem}");

        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(SmallestWidth, SmallestHeight);
    }

    public int Width => Raylib.GetScreenWidth();

    public int Height => Raylib.GetScreenHeight();

    public bool IsMinimized => Raylib.IsWindowMinimized();

    public bool HasFocus => Raylib.IsWindowFocused();

    /// <summary>True from the frame in which the player closed the window.</summary>
    public bool IsCloseRequested { get; private set; }

    /// <summary>The loop waits at the end of a picture so as not to run faster; below 1 it never waits.</summary>
    public int TargetFrameRate
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Raylib.SetTargetFPS(Math.Max(0, value));
        }
    }

    public ScreenInfo Info
    {
        get
        {
            var (width, height, isFullScreen) = (Width, Height, Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode));
            if ((field?.Width, field?.Height, field?.IsFullScreen) != (width, height, isFullScreen))
                field = ReadScreen(width, height, isFullScreen);
            return field!;
        }
    }

    public string Clipboard
    {
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
    }

    public void Resize(int width, int height) => Raylib.SetWindowSize(width, height);

    public void Minimize() => Raylib.MinimizeWindow();

    public void ToggleFullScreen() => Raylib.ToggleBorderlessWindowed();

    public void BeginPicture()
    {
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.Black);
    }

    /// <summary>Shows the picture, waits until the next one is due and reads the devices.</summary>
    public void EndPicture()
    {
        Raylib.EndDrawing();
        IsCloseRequested |= Raylib.WindowShouldClose();
    }

    /// <summary>Stands in for a picture while nobody can see one.</summary>
    public void SkipPicture(TimeSpan wait)
    {
        Thread.Sleep(wait);
        Raylib.PollInputEvents();
        IsCloseRequested |= Raylib.WindowShouldClose();
    }

    /// <summary>Writes what the window shows to a PNG file. Call it before the picture ends.</summary>
    public void SavePicture(string file)
    {
        Rlgl.DrawRenderBatchActive();
        var picture = Raylib.LoadImageFromScreen();
        var isSaved = Raylib.ExportImage(picture, file);
        Raylib.UnloadImage(picture);
        if (!isSaved)
            throw new IOException($"The picture cannot be written to '{file}'.");
    }

    public void Dispose() => Raylib.CloseWindow();

    private static ScreenInfo ReadScreen(int width, int height, bool isFullScreen)
    {
        var monitor = Raylib.GetCurrentMonitor();
        var (widest, highest, rate) = (Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor), Raylib.GetMonitorRefreshRate(monitor));
        return new ScreenInfo(width, height, 96f * Raylib.GetWindowScaleDPI().X, new Engine.UI.Rect(0f, 0f, width, height))
        {
            IsFullScreen = isFullScreen,
            Resolutions = [.. UsualSizes.Where(size => size.Width <= widest && size.Height <= highest)
                .Append((Width: widest, Height: highest)).Distinct().Select(size => (size.Width, size.Height, rate))],
        };
    }
}

public sealed class WindowException(string message) : Exception(message);
