using static SDL.SDL3;

namespace PDLX.Desktop.Window;

/// <summary>Spaces the pictures evenly: with the screen's refreshes, or by waiting.</summary>
internal sealed class FramePace
{
    private const double NanosecondsPerSecond = 1e9;

    /// <summary>Assumed where the screen does not report its refresh rate.</summary>
    private const int UsualRefreshRate = 60;

    private (int FrameRate, int Refreshes, int ScreenRate) settings = (-1, -1, -1);
    private ulong shortestFrame;
    private ulong lastPicture;

    /// <param name="frameRate">Pictures a second where the screen does not set them; below 1 as many as can be drawn.</param>
    /// <param name="refreshes">How often the screen refreshes for each picture; 0 does not wait for it.</param>
    public void Set(int frameRate, int refreshes, int screenRate)
    {
        if (settings == (frameRate, refreshes, screenRate))
            return;

        settings = (frameRate, refreshes, screenRate);
        SDL_GL_SetSwapInterval(refreshes);

        // The screen sets the pace. The limit is slightly higher, and matters only for drivers that do not wait for the screen.
        var rate = refreshes > 0 ? (screenRate > 0 ? screenRate : UsualRefreshRate) * 1.05 / refreshes : frameRate;
        shortestFrame = rate < 1.0 ? 0 : (ulong)(NanosecondsPerSecond / rate);
    }

    public void Wait()
    {
        var (now, due) = (SDL_GetTicksNS(), lastPicture + shortestFrame);
        if (now < due)
            SDL_DelayPrecise(due - now);
        lastPicture = SDL_GetTicksNS();
    }
}
