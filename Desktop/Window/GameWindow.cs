using Engine.Input;
using Engine.Platform;
using Engine.Rendering.Materials;
using PDLX.Desktop.Machine;
using PDLX.Desktop.Rendering.Device;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;
using Rect = Engine.UI.Rect;

namespace PDLX.Desktop.Window;

/// <summary>
/// The game's window, measured in pixels. There can be one at a time, and all its members belong to the thread that opened it.
/// </summary>
public sealed unsafe class GameWindow : IScreen, IDisposable
{
    private const int SmallestWidth = 640;
    private const int SmallestHeight = 360;

    private static readonly (int Width, int Height)[] UsualSizes = [(1280, 720), (1600, 900), (1920, 1080), (2560, 1440), (3840, 2160)];

    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* context;
    private readonly FramePace pace = new();
    private readonly WindowInput translator = new();
    private ScreenInfo? info;

    public GameWindow(string title, int width = 1280, int height = 720)
    {
        SetHints(title);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new LaunchException($"The game needs a screen, and there is none ({SDL_GetError()}).");

        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        const SDL_WindowFlags Flags =
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        window = SDL_CreateWindow(title, width, height, Flags);
        context = window is null ? null : SDL_GL_CreateContext(window);
        if (context is null)
        {
            var reason = SDL_GetError();
            Dispose();
            throw new LaunchException($"The window cannot open. The game needs a graphics driver with OpenGL 3.3.\n{reason}");
        }

        Gpu.Connect();
        SDL_SetWindowMinimumSize(window, (int)(SmallestWidth / Density), (int)(SmallestHeight / Density));
        if (Density != 1f)
            Resize(width, height);
    }

    public int Width => Size.Width;

    public int Height => Size.Height;

    public bool IsMinimized => Has(SDL_WindowFlags.SDL_WINDOW_MINIMIZED);

    public bool HasFocus => Has(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS);

    /// <summary>True from the frame in which the player closed the window.</summary>
    public bool IsCloseRequested { get; private set; }

    public ScreenInfo Info => info ??= ReadScreen();

    /// <summary>The field that takes typed text, where the system shows its suggestions; null while there is none.</summary>
    public Rect? TypingArea
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            if (value is not { } area)
            {
                SDL_StopTextInput(window);
                return;
            }

            var place = new SDL_Rect
            {
                x = (int)(area.X / Density),
                y = (int)((Height - area.Top) / Density),
                w = (int)(area.Width / Density),
                h = (int)(area.Height / Density),
            };
            SDL_SetTextInputArea(window, &place, 0);
            SDL_StartTextInput(window);
        }
    }

    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    private (int Width, int Height) Size
    {
        get
        {
            int width,
                height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return (width, height);
        }
    }

    /// <summary>Pixels for each unit in which the system places windows and the mouse.</summary>
    private float Density => SDL_GetWindowPixelDensity(window);

    public void Resize(int width, int height) => SDL_SetWindowSize(window, (int)(width / Density), (int)(height / Density));

    public void Minimize() => SDL_MinimizeWindow(window);

    public void BringToFront()
    {
        if (IsMinimized)
            SDL_RestoreWindow(window);
        SDL_RaiseWindow(window);
    }

    public void ShowNotification(string title, string text) => DesktopNotification.Show(title, text);

    public void ToggleFullScreen() => SDL_SetWindowFullscreen(window, !Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN));

    /// <summary>The picture for the task bar, where the system shows one.</summary>
    public void SetIcon(TexturePixels pixels)
    {
        fixed (byte* bytes = pixels.Bytes)
        {
            var surface = SDL_CreateSurfaceFrom(pixels.Width, pixels.Height, SDL_PIXELFORMAT_RGBA32, (nint)bytes, pixels.Width * 4);
            SDL_SetWindowIcon(window, surface);
            SDL_DestroySurface(surface);
        }
    }

    /// <summary>Scales the window as the system scales its own on this screen, and centres it.</summary>
    public void FitToScreen()
    {
        var scale = SDL_GetWindowDisplayScale(window);
        SDL_Rect free;
        if (scale <= 1f || !SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(window), &free))
            return;

        var size = Vector2.Min(new Vector2(Width, Height) * scale, new Vector2(free.w, free.h) * Density * 0.9f);
        Resize((int)size.X, (int)size.Y);
        SDL_SetWindowPosition(window, (int)SDL_WINDOWPOS_CENTERED, (int)SDL_WINDOWPOS_CENTERED);
    }

    /// <summary>Chooses how long the end of a picture waits for the next one.</summary>
    /// <param name="frameRate">Pictures a second where the screen does not set them; below 1 as many as can be drawn.</param>
    /// <param name="refreshes">How often the screen refreshes for each picture, so that none is torn; 0 does not wait for it.</param>
    public void SetPace(int frameRate, int refreshes) => pace.Set(frameRate, refreshes, Info.Resolutions[^1].RefreshRate);

    /// <summary>Takes in what the player has done with the window since the last call, and hands on what was done in it.</summary>
    public void ReadEvents(Queue<InputEvent> input)
    {
        SDL_Event next;
        while (SDL_PollEvent(&next))
        {
            if (next.Type == SDL_EventType.SDL_EVENT_QUIT)
                IsCloseRequested = true;
            else if (next.Type is >= SDL_EventType.SDL_EVENT_DISPLAY_FIRST and <= SDL_EventType.SDL_EVENT_WINDOW_LAST)
                info = null;
            else if (next.Type == SDL_EventType.SDL_EVENT_NOTIFICATION_ACTION_INVOKED)
                BringToFront();
            else if (next.Type == SDL_EventType.SDL_EVENT_KEY_DOWN && next.key.key == SDL_Keycode.SDLK_F11 && !next.key.repeat)
                ToggleFullScreen();
            translator.Translate(next, Density, Height, input);
        }
    }

    public void BeginPicture()
    {
        Gpu.Gl.ClearColor(0f, 0f, 0f, 1f);
        Gpu.Gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
    }

    /// <summary>Shows the picture and waits until the next one is due.</summary>
    public void EndPicture()
    {
        SDL_GL_SwapWindow(window);
        pace.Wait();
    }

    /// <summary>What the window is about to show. Call it before the picture ends.</summary>
    public TexturePixels ReadPicture() => Gpu.ReadPixels(Width, Height);

    public void Dispose()
    {
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    private static void SetHints(string title)
    {
        SDL_SetAppMetadata(title, null, DesktopPlatform.Identifier);
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");

        // Windows would only let the button in the task bar blink.
        SDL_SetHint(SDL_HINT_FORCE_RAISEWINDOW, "1");

        // A press counts, whether or not the window was the active one.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        SDL_SetHint(SDL_HINT_KEYCODE_OPTIONS, "french_numbers,hide_numpad,latin_letters");
        if (OperatingSystem.IsLinux())
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,wayland");
    }

    private bool Has(SDL_WindowFlags flag) => (SDL_GetWindowFlags(window) & flag) != 0;

    private ScreenInfo ReadScreen()
    {
        var (width, height) = Size;
        var mode = SDL_GetDesktopDisplayMode(SDL_GetDisplayForWindow(window));
        var (widest, highest, rate) = mode is null
            ? (width, height, 0)
            : ((int)(mode->w * mode->pixel_density), (int)(mode->h * mode->pixel_density), (int)MathF.Round(mode->refresh_rate));
        return new ScreenInfo(width, height, 96f * SDL_GetWindowDisplayScale(window), ReadSafeArea())
        {
            IsFullScreen = Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN),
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

    /// <summary>The part that no camera notch covers in full screen.</summary>
    private Rect ReadSafeArea()
    {
        SDL_Rect area;
        SDL_GetWindowSafeArea(window, &area);
        return new Rect(area.x * Density, Height - ((area.y + area.h) * Density), area.w * Density, area.h * Density);
    }
}
