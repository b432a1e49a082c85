using Engine.UI;

namespace Lattix.Util.UI;

/// <summary>What takes room away from the game's picture.</summary>
public static class ScreenUtils
{
    /// <summary>Less of the screen than this is covered by a status or navigation bar, not by a keyboard.</summary>
    private const float SmallestKeyboard = 0.15f;

    /// <summary>The holes in the display, in pixels of the game's picture.</summary>
    public static IReadOnlyList<Rect> GetCutouts()
    {
        var screen = World.Current.Platform.Screen;
        var picture = new Rect(0f, 0f, screen.Width, screen.Height);
        if (screen.Cutouts.All(cutout => Contains(picture, cutout)))
            return screen.Cutouts;

        // They are told in pixels of the display, which has more of them than the picture.
        var nativeHeight = (int)GetAndroidActualDisplaySize().Y;
        return [.. screen.Cutouts.Select(cutout => FlipScale(cutout, screen.Height, nativeHeight))];
    }

    /// <summary>The widest resolution that the display knows.</summary>
    public static Vector2 GetAndroidActualDisplaySize()
    {
        var screen = World.Current.Platform.Screen;
        var (width, height, _) = screen.Resolutions.OrderBy(resolution => resolution.Width).LastOrDefault((screen.Width, screen.Height, 0));
        return new Vector2(width, height);
    }

    /// <summary>
    /// Brings a rectangle from the display's pixels to those of the picture. The display counts down from the picture's upper
    /// edge.
    /// </summary>
    public static Rect FlipScale(Rect c, int height, int nativeHeight)
    {
        var scale = (float)height / nativeHeight;
        return new Rect(c.X * scale, height - ((height - c.Y - c.Height) * scale) - (c.Height * scale), c.Width * scale, c.Height * scale);
    }

    /// <summary>How many pixels an on-screen keyboard covers.</summary>
    public static int GetAndroidKeyboardHeight()
    {
        var screen = World.Current.Platform.Screen;
        return screen.CoveredHeight > screen.Height * SmallestKeyboard ? screen.CoveredHeight : 0;
    }

    public static bool Contains(Rect larger, Rect smaller) =>
        larger.X <= smaller.X && larger.Right >= smaller.Right && larger.Y <= smaller.Y && larger.Top >= smaller.Top;
}
