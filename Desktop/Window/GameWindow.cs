using Engine.Platform;
using Engine.Rendering.Materials;
using PDLX.Desktop.Machine;
using PDLX.Desktop.Rendering.Device;
using Raylib_cs;

namespace PDLX.Desktop.Window;

/// <summary>The game's window. There can be one at a time, and all its members belong to the thread that opened it.</summary>
public sealed class GameWindow : IScreen, IDisposable
{
    private static readonly (int Width, int Height)[] UsualSizes = [(1280, 720), (1600, 900), (1920, 1080), (2560, 1440), (3840, 2160)];

    private const int SmallestWidth = 640;
    private const int SmallestHeight = 360;

    private (int FrameRate, int Refreshes) pace = (-1, -1);

    public GameWindow(string title, int width = 1280, int height = 720)
    {
        if (!Display.IsAvailable())
            throw new LaunchException("The game needs a screen, and there is none. On a machine without one, start it with xvfb-run.");

        DeviceLog.Connect();

        // Without AlwaysRunWindow a minimised window stops the whole process inside the library.
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow);
        DeviceLog.OpenWindow(width, height, title);
        if (!Raylib.IsWindowReady())
            throw new LaunchException($"The window cannot open: {DeviceLog.LastProblem}");

        Gpu.Connect();
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(SmallestWidth, SmallestHeight);
    }

    public int Width => Raylib.GetScreenWidth();

    public int Height => Raylib.GetScreenHeight();

    public bool IsMinimized => Raylib.IsWindowMinimized();

    public bool HasFocus => Raylib.IsWindowFocused();

    /// <summary>True from the frame in which the player closed the window.</summary>
    public bool IsCloseRequested { get; private set; }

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

    /// <summary>The picture for the task bar, where the system shows one.</summary>
    public unsafe void SetIcon(TexturePixels pixels)
    {
        fixed (byte* bytes = pixels.Bytes)
        {
            Raylib.SetWindowIcon(
                new Image
                {
                    Data = bytes,
                    Width = pixels.Width,
                    Height = pixels.Height,
                    Mipmaps = 1,
                    Format = PixelFormat.UncompressedR8G8B8A8,
                }
            );
        }
    }

    /// <summary>Scales the window for a high-DPI screen, and centres it.</summary>
    public void FitToScreen()
    {
        // macOS counts in points, which are as large on every screen.
        var scale = OperatingSystem.IsMacOS() ? 1f : Raylib.GetWindowScaleDPI().X;
        if (scale <= 1f)
            return;

        var monitor = Raylib.GetCurrentMonitor();
        var screen = new Vector2(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        var size = Vector2.Min(new Vector2(Width, Height) * scale, screen * 0.9f);
        var corner = Raylib.GetMonitorPosition(monitor) + ((screen - size) / 2f);
        Raylib.SetWindowSize((int)size.X, (int)size.Y);
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
    }

    /// <summary>Chooses how long the end of a picture waits for the next one.</summary>
    /// <param name="frameRate">Pictures a second; below 1 as many as the screen shows.</param>
    /// <param name="refreshes">How often the screen refreshes for each picture, so that none is torn; 0 does not wait for it.</param>
    public void SetPace(int frameRate, int refreshes)
    {
        if (pace == (frameRate, refreshes))
            return;

        pace = (frameRate, refreshes);
        if (refreshes > 0)
            Raylib.SetWindowState(ConfigFlags.VSyncHint);
        else
            Raylib.ClearWindowState(ConfigFlags.VSyncHint);

        // Vsync and the frame limiter must not both wait. With vsync the limit is set slightly higher, and matters only for drivers that
        // ignore vsync.
        var screenRate = Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()) / Math.Max(1, refreshes);
        var isScreenSlower = refreshes > 0 && screenRate > 0 && (frameRate < 1 || frameRate >= screenRate - 1);
        Raylib.SetTargetFPS(isScreenSlower ? screenRate + (screenRate / 20) : Math.Max(0, frameRate));
    }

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

    /// <summary>Replaces a drawn frame while the window is not visible.</summary>
    public void SkipPicture(TimeSpan wait)
    {
        Thread.Sleep(wait);
        Raylib.PollInputEvents();
        IsCloseRequested |= Raylib.WindowShouldClose();
    }

    /// <summary>What the window is about to show. Call it before the picture ends.</summary>
    public TexturePixels ReadPicture() => Gpu.ReadPixels(Width, Height);

    public void Dispose() => Raylib.CloseWindow();

    private static ScreenInfo ReadScreen(int width, int height, bool isFullScreen)
    {
        var monitor = Raylib.GetCurrentMonitor();
        var (widest, highest, rate) = (
            Raylib.GetMonitorWidth(monitor),
            Raylib.GetMonitorHeight(monitor),
            Raylib.GetMonitorRefreshRate(monitor)
        );
        return new ScreenInfo(width, height, 96f * Raylib.GetWindowScaleDPI().X, new Engine.UI.Rect(0f, 0f, width, height))
        {
            IsFullScreen = isFullScreen,
            Resolutions =
            [
                .. UsualSizes
                    .Where(size => size.Width <= widest && size.Height <= highest)
                    .Append((Width: widest, Height: highest))
                    .Distinct()
                    .Select(size => (size.Width, size.Height, rate)),
            ],
        };
    }
}
