using Engine.Drawing;
using PDLX.Kit.Painting;

namespace PDLX.Kit.Pictures;

/// <summary>Small marks on the display of a race.</summary>
public static class HudSprites
{
    /// <summary>Where a car is; white, and points to the finish.</summary>
    public static Sprite CarMarker { get; } =
        new PaintedSprite(
            "car marker",
            new Vector2(26f, 20f),
            static canvas =>
            {
                using var brush = new Brush(canvas);
                brush.Fill("M0 0 H19 L26 10 L19 20 H0 L5 10z", Color.White);
            }
        );
}
