/*
 * Paints 46 rising sparks anew each frame, with every position, size and color computed from the
 * clock and the spark's index.
 */
using Engine.Drawing;
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;

namespace PDLX.Crates.Opening;

/// <summary>Sparks that rise from the middle of its lower edge, spread out and fade.</summary>
public sealed class Embers : Graphic
{
    private const int Count = 46;
    private const float LifeSeconds = 3.2f;

    public Embers()
    {
        IsHitTarget = false;
        Glow = 1f;
    }

    protected override void Update() => MarkDirty();

    protected override void Paint(Painter painter)
    {
        for (var i = 0; i < Count; i++)
        {
            // Irrational steps scatter the sparks evenly without any state.
            var direction = (Fraction(i * 0.618f) * 2f) - 1f;
            var strength = 0.35f + (0.65f * Fraction(i * 0.755f));
            // Age runs from 0 to 1 in 3.2 seconds and then starts over. The offset spreads the
            // sparks over that cycle: at time 0, spark 1 has age 0.414 and spark 3 has 0.242.
            var age = Fraction((Clock.UnscaledTime / LifeSeconds) + (i * 0.414f));
            // The square root spreads sparks quickly at first: at age 0.25 a spark is already
            // halfway to its outermost x.
            var x = Area.Center.X + (direction * MathF.Sqrt(age) * Area.Width / 2f);
            var y = Area.Y + (strength * age * Area.Height);
            var size = 8f + (20f * strength);
            // The sine is 0 at both ends of a life and 1 in the middle, which hides the jump back
            // to the lower edge.
            var color = Palette.Heat.Evaluate(Fraction(i * 0.303f)).WithAlpha(MathF.Sin(age * MathF.PI));
            painter.Draw(Shapes.Light, new Rect(x - (size / 2f), y - (size / 2f), size, size), color);
        }
    }

    private static float Fraction(double value) => (float)(value - Math.Floor(value));
}
