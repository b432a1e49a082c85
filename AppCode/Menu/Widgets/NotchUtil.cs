using Engine.Platform;

namespace PDLX.Menu.Widgets;

/// <summary>Describes a notch or cutout at the top of the screen, so that the HUD can keep clear of it.</summary>
public static class NotchUtil
{
    private const float NotchAtLeftProportion = 0.2f;
    private const float NotchAtTopProportion = 0.8f;
    private const float ReferenceHeight = 2796f;
    private const float WorldDivisor = 2133f;

    public static bool HasNotch => NotchHeight > 0f;

    /// <summary>The unsafe band at the top, on a reference canvas 2796 units high.</summary>
    public static float NotchHeight => (Screen.Height - Screen.SafeArea.Top) / Screen.Height * ReferenceHeight;

    public static bool NotchInUpperLeftCorner =>
        HasNotch && Screen.Cutouts.Any(cutout => cutout.Right <= LeftLimit && cutout.Y >= TopLimit);

    /// <summary>Also true for a notch whose position the device does not report.</summary>
    public static bool NotchInCenterOrTopRightCorner =>
        HasNotch
        && (
            Screen.Cutouts.Any(cutout => cutout.Right >= LeftLimit && cutout.Y >= TopLimit)
            || Screen.Cutouts.All(cutout => cutout.Top < TopLimit)
        );

    private static ScreenInfo Screen => World.Current.Platform.Screen;

    private static float LeftLimit => NotchAtLeftProportion * Screen.Width;

    private static float TopLimit => NotchAtTopProportion * Screen.Height;

    /// <param name="orthographicSize">Half the height that the camera sees, in world units.</param>
    public static float NotchHeightWorldSpace(float orthographicSize) => NotchHeight / WorldDivisor * 2f * orthographicSize;
}
