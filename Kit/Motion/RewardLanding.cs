/*
 * Runs two effects on one clock, which Play sets back to zero. Update shrinks Reward to its normal
 * size and marks the graphic dirty, and Paint draws a halo and a circle of sparks for the same
 * moment. Once LightSeconds have passed, both return early until the next Play.
 */
using Engine.Drawing;
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit.Controls;

namespace PDLX.Kit.Motion;

/// <summary>The effect of a reward landing: it settles with a ring of light and sparks. Put it on an object of its own, in front.</summary>
public sealed class RewardLanding : Graphic
{
    private const float SettleSeconds = 0.18f;
    private const float LightSeconds = 0.45f;
    private const float StartScale = 1.15f;
    private const int Sparks = 8;
    private const float SparkSize = 26f;

    private float passed = LightSeconds;

    public RewardLanding() => (IsHitTarget, Glow) = (false, 1f);

    /// <summary>The object that lands.</summary>
    public required RectTransform Reward { get; set; }

    public static RewardLanding AddTo(SceneObject reward, Color color)
    {
        var light = reward.Fill();
        light.Name = "Landing";
        // Keeps a layout on the reward from giving the light a place among its other children.
        light.AddComponent(new Engine.UI.Layout.LayoutElement { IgnoresLayout = true });
        return light.AddComponent(new RewardLanding { Reward = reward.Rect, Color = color });
    }

    public void Play() => passed = 0f;

    protected override void Update()
    {
        if (passed >= LightSeconds)
            return;

        // Ends on exactly LightSeconds, so the last repaint draws nothing and the light is gone.
        passed = Math.Min(LightSeconds, passed + Clock.UnscaledDeltaTime);
        // Done after 0.18 seconds; Easing.Out clamps its share, so the scale stays at 1 while the
        // light goes on.
        Reward.SetShownOffset(Vector2.Zero, float.Lerp(StartScale, 1f, Easing.Out(passed / SettleSeconds)));
        MarkDirty();
    }

    protected override void Paint(Painter painter)
    {
        if (passed >= LightSeconds)
            return;

        var share = Easing.Out(passed / LightSeconds);
        var (middle, size) = (Area.Center, Math.Min(Area.Width, Area.Height));
        var color = Color.WithAlpha(1f - (passed / LightSeconds));
        // Grows from 0.8 to 1.7 times the shorter side; at half time share is 0.875, which gives
        // about 1.59.
        var ring = size * (0.8f + (0.9f * share));
        painter.Draw(Shapes.Halo, Around(middle, ring), color);
        for (var i = 0; i < Sparks; i++)
        {
            // The half step puts the sparks at 22.5 degrees, 67.5 and so on, clear of the vertical
            // and the horizontal.
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.5f) / Sparks);
            painter.Draw(Shapes.Light, Around(middle + (new Vector2(sin, cos) * size * (0.35f + (0.6f * share))), SparkSize), color);
        }
    }

    private static Rect Around(Vector2 middle, float size) => new(middle.X - (size / 2f), middle.Y - (size / 2f), size, size);
}
