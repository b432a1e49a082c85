/*
 * Builds the launch control under the HUD as one inactive object named "Slingshot", with children
 * for the decorations, the band, the aim line and the handle. Add wires their graphics into a
 * SlingshotUIController and returns it, so the caller holds the one reference through which the
 * parts are moved and shown. Band and aim line are both UILineBezierGraphic ribbons that differ in
 * rectangle, thickness and gradient.
 */
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Pictures;

namespace PDLX.Gameplay.Hud.Templates;

/// <summary>The launch handle with its band, and the line before the car.</summary>
internal static class SlingshotTemplate
{
    /// <summary>Width and height of the band's rectangle. A pull over a fifth of it dims the decorations.</summary>
    private const float BandArea = 720f;

    private static readonly Gradient BandColors = new(Color.FromHex(0xFF6A1F, 0.7f), Palette.Amber);
    /// <summary>
    /// Solid for the first 60 percent of the line, then fading to nothing at its far end.
    /// </summary>
    private static readonly Gradient AimColors = new(
        new GradientStop(0f, Color.White),
        new GradientStop(0.6f, Color.White),
        new GradientStop(1f, Color.White.WithAlpha(0f))
    );

    public static SlingshotUIController Add(SceneObject hud)
    {
        // Inactive from the start, so nothing shows until other code activates the object.
        var place = hud.At(Edge.Center, .469f, .525f, .062f, .111f);
        (place.Name, place.IsActive) = ("Slingshot", false);
        // The decorations get a CanvasGroup of their own below, so they can fade while band and
        // handle stay visible.
        var decorations = place.Fill();
        decorations.Name = "Decorations";
        decorations.Inside(Edge.Center, 64f, 64f).AddPicture(SlingshotSprites.Rest);
        decorations.Inside(Edge.Center, 44f, 96f, 0f, -106f).AddPicture(SlingshotSprites.Arrows);

        // Ribbon points are fractions of this square, so a pull of 72 units moves the band's end
        // by 0.1.
        var band = place.Inside(Edge.Center, BandArea, BandArea);
        band.Name = "Band";
        var aim = place.Fill();
        aim.Name = "Aim";
        var handle = place.Fill();
        handle.Name = "Handle";
        // Both band ends start in the centre, which gives a ribbon without length until one is
        // moved through StartPosition or EndPosition; those setters also derive the control point.
        // The aim line's ControlXBlend of 0 keeps that point at the start's x: from (0.5, 0.5) to
        // (0.7, 1.5) it lies at (0.5, 1), so the line leaves straight up and bends later.
        return place.AddComponent(
            new SlingshotUIController
            {
                SlingshotCanvasGroup = place.AddComponent<CanvasGroup>(),
                ComponentsToFadeOnStart = decorations.AddComponent<CanvasGroup>(),
                SlingshotStretchyLine = band.AddComponent(
                    new UILineBezierGraphic
                    {
                        Sprite = SlingshotSprites.Band,
                        StartNormalized = new Vector2(0.5f),
                        EndNormalized = new Vector2(0.5f),
                        AutoControlPoint = true,
                        Thickness = 30f,
                        ThicknessCurve = AnimationCurve.Linear((0f, 0.25f), (1f, 1f)),
                        ColorGradient = BandColors,
                        Segments = 16,
                    }
                ),
                SlingshotLine = aim.AddComponent(
                    new UILineBezierGraphic
                    {
                        Sprite = SlingshotSprites.Band,
                        StartNormalized = new Vector2(0.5f),
                        AutoControlPoint = true,
                        ControlXBlend = 0f,
                        Thickness = 14f,
                        ThicknessCurve = AnimationCurve.Linear((0f, 1f), (0.7f, 0.6f), (1f, 0.05f)),
                        ColorGradient = AimColors,
                        Glow = 0.4f,
                    }
                ),
                SlingshotHandle = handle.AddComponent(new Image { Sprite = SlingshotSprites.Handle }),
            }
        );
    }
}
