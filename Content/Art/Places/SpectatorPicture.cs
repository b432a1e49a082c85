/*
 * Paints a sheet of seated people in which every look is combined with every pose of the arms.
 * Paint walks over the cells and gives each its own coordinates in metres, and PaintPerson then
 * draws the parts from back to front, later ones covering earlier ones. The paints carry masks
 * instead of real colours, as Brush mixes them. One person's parts share three paints, so whoever
 * changes a paint's mode has to change it back.
 */
using Engine.Rendering.Materials;
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Content.Art.Places;

/// <summary>
/// People as they look from the strip: a column for each kind, a row for each thing they do. Red tells how bright a place is, green that it is
/// cloth and blue that it is skin, so that each of them can wear a colour of their own.
/// </summary>
internal static class SpectatorPicture
{
    /// <summary>The shader counts on them, too.</summary>
    public const float Width = 0.78f;

    /// <summary>
    /// Also the height of a cell and of the card that Spectator builds, which keeps people in
    /// proportion.
    /// </summary>
    public const float Height = 1.56f;

    /// <summary>
    /// Eight looks and four poses make a sheet of 6.24 by 6.24 metres, or about 480 pixels each
    /// way.
    /// </summary>
    private const float PixelsPerMeter = 77f;

    /// <summary>What they do with their arms. Each is where right elbow and hand are, and then the left ones.</summary>
    private static readonly Vector2[][] Poses =
    [
        [new(0.27f, 0.66f), new(0.13f, 0.54f), new(-0.27f, 0.66f), new(-0.13f, 0.54f)],
        [new(0.29f, 0.7f), new(0.03f, 0.83f), new(-0.29f, 0.7f), new(-0.04f, 0.81f)],
        [new(0.3f, 1.08f), new(0.25f, 1.37f), new(-0.27f, 0.66f), new(-0.13f, 0.54f)],
        [new(0.3f, 1.12f), new(0.21f, 1.42f), new(-0.3f, 1.1f), new(-0.24f, 1.4f)],
    ];

    /// <summary>
    /// The number of entries sets the number of columns, so adding one widens the sheet and moves
    /// the texture coordinates of all the others.
    /// </summary>
    private static readonly Look[] Looks =
    [
        new(),
        new(HasLongHair: true),
        new(Hat: 1),
        new(HasSleeves: true, HasOpenJacket: true),
        new(HasLongHair: true, HasSleeves: true),
        new(Hat: 2),
        new(HasSleeves: true, Hat: 1),
        new(IsStriped: true),
    ];

    /// <summary>
    /// Chooses the mask: Cloth fills green, Skin fills blue, and Dark leaves both at 0 for hair,
    /// legs, shirts and stripes.
    /// </summary>
    private enum Stuff
    {
        Dark,
        Cloth,
        Skin,
    }

    public static PaintedTexture Paint()
    {
        var size = new Vector2(Width * Looks.Length, Height * Poses.Length);
        var sprite = new PaintedSprite(
            "spectators",
            size,
            static canvas =>
            {
                for (var row = 0; row < Poses.Length; row++)
                {
                    for (var column = 0; column < Looks.Length; column++)
                    {
                        canvas.Save();
                        // Keeps a person from spilling into the neighbouring cells. It has to come
                        // before Translate, as the rectangle is measured on the whole sheet.
                        canvas.ClipRect(SKRect.Create(column * Width, row * Height, Width, Height));
                        // Puts the origin at the middle of the cell's lower edge. Column 2 in row
                        // 1 gives (1.95, 3.12); the flip that follows makes y count upwards from
                        // there.
                        canvas.Translate((column + 0.5f) * Width, (row + 1f) * Height);
                        canvas.Scale(1f, -1f);
                        PaintPerson(canvas, Looks[column], Poses[row]);
                        canvas.Restore();
                    }
                }
            }
        );
        return new PaintedTexture(sprite.Name, sprite.ToPixels(PixelsPerMeter)) { IsOnlyDrawn = true };
    }

    /// <summary>From the seat's foot up, in metres.</summary>
    private static void PaintPerson(SKCanvas canvas, Look look, Vector2[] arms)
    {
        // The gradients lie in the person's coordinates, so the light falls across the whole
        // figure and not anew on each part.
        using var dark = Brush(Stuff.Dark, 0.9f, 0.5f);
        using var cloth = Brush(Stuff.Cloth, 1f, 0.62f);
        using var skin = Brush(Stuff.Skin, 1f, 0.74f);
        // Long hair comes first, so that neck, body and head cover its middle and only the edges
        // show.
        if (look.HasLongHair)
            Oval(canvas, dark, 0f, 1.06f, 0.135f, 0.2f);

        // Thighs point at the viewer and end in round knees.
        foreach (var side in (float[])[-1f, 1f])
        {
            Limb(canvas, dark, 0.13f, new Vector2(0.11f * side, 0.06f), new Vector2(0.11f * side, 0.4f));
            Limb(canvas, dark, 0.17f, new Vector2(0.1f * side, 0.42f), new Vector2(0.1f * side, 0.47f));
        }

        PaintBody(canvas, look, cloth);
        Limb(canvas, skin, 0.1f, new Vector2(0f, 0.94f), new Vector2(0f, 1.04f));
        Oval(canvas, skin, 0f, 1.12f, 0.092f, 0.122f);
        PaintHead(canvas, look, dark, cloth);

        for (var side = 0; side < 2; side++)
        {
            // Side 0 is the arm at positive x and takes entries 0 and 1 of the pose, side 1 takes
            // entries 2 and 3.
            var (shoulder, elbow, hand) = (new Vector2(side == 0 ? 0.185f : -0.185f, 0.88f), arms[side * 2], arms[(side * 2) + 1]);
            Limb(canvas, look.HasSleeves ? cloth : skin, 0.07f, elbow, hand);
            // A short sleeve ends at three quarters of the upper arm. The rest, less than 0.07
            // long in all poses, is bridged by the round ends of sleeve and forearm, 0.0525 and
            // 0.035.
            Limb(canvas, cloth, 0.105f, shoulder, look.HasSleeves ? elbow : Vector2.Lerp(shoulder, elbow, 0.75f));
            Oval(canvas, skin, hand.X, hand.Y, 0.045f, 0.05f);
        }
    }

    private static void PaintBody(SKCanvas canvas, Look look, SKPaint cloth)
    {
        using var outline = new SKPathBuilder();
        // The outline runs from the left hip over the shoulders to the right hip, and its halves
        // mirror each other. Change both together.
        outline.MoveTo(-0.17f, 0.44f);
        outline.CubicTo(-0.18f, 0.7f, -0.24f, 0.8f, -0.22f, 0.9f);
        outline.CubicTo(-0.19f, 0.97f, -0.08f, 0.97f, 0f, 0.98f);
        outline.CubicTo(0.08f, 0.97f, 0.19f, 0.97f, 0.22f, 0.9f);
        outline.CubicTo(0.24f, 0.8f, 0.18f, 0.7f, 0.17f, 0.44f);
        outline.Close();
        using var body = outline.Detach();
        canvas.DrawPath(body, cloth);
        canvas.Save();
        // Shirt and stripes are plain rectangles that get their shape from this clip. Restore
        // lifts it again before neck and head are drawn.
        canvas.ClipPath(body, antialias: true);
        if (look.HasOpenJacket)
        {
            using var shirt = Brush(Stuff.Dark, 1f, 0.7f);
            canvas.DrawRect(-0.055f, 0.4f, 0.11f, 0.6f, shirt);
        }

        if (look.IsStriped)
        {
            using var stripe = Brush(Stuff.Dark, 0.8f, 0.5f);
            // Gives four stripes, at 0.5, 0.63, 0.76 and 0.89.
            for (var y = 0.5f; y < 0.95f; y += 0.13f)
                canvas.DrawRect(-0.3f, y, 0.6f, 0.055f, stripe);
        }

        canvas.Restore();
    }

    private static void PaintHead(SKCanvas canvas, Look look, SKPaint dark, SKPaint cloth)
    {
        if (look.Hat == 0)
        {
            // With y flipped, angles run from the right upwards, so 10 to 170 degrees covers the
            // crown. Without useCenter the arc is closed by a straight line above the face.
            canvas.DrawArc(SKRect.Create(-0.1f, 1.03f, 0.2f, 0.225f), 10f, 160f, useCenter: false, dark);
            return;
        }

        canvas.DrawArc(SKRect.Create(-0.105f, 1.05f, 0.21f, 0.22f), 0f, 180f, useCenter: false, cloth);
        // The brim lies on the lower edge of the crown at 1.16 and is 0.18 long for a cap and 0.34
        // for hat 2, plus the round ends.
        Limb(canvas, cloth, 0.028f, new Vector2(look.Hat == 1 ? -0.09f : -0.17f, 1.16f), new Vector2(look.Hat == 1 ? 0.09f : 0.17f, 1.16f));
    }

    private static void Oval(SKCanvas canvas, SKPaint paint, float x, float y, float halfWidth, float halfHeight) =>
        canvas.DrawOval(x, y, halfWidth, halfHeight, paint);

    /// <summary>
    /// Draws a line with round ends, which reach half the width beyond both points. The paint goes
    /// back to filling afterwards, because Oval and DrawPath use the same one.
    /// </summary>
    private static void Limb(SKCanvas canvas, SKPaint paint, float width, Vector2 from, Vector2 to)
    {
        paint.IsStroke = true;
        paint.StrokeWidth = width;
        paint.StrokeCap = SKStrokeCap.Round;
        canvas.DrawLine(from.X, from.Y, to.X, to.Y, paint);
        paint.IsStroke = false;
    }

    /// <summary>Bright above on the left and darker towards the other side, which makes flat people look round.</summary>
    private static SKPaint Brush(Stuff stuff, float bright, float shaded)
    {
        // Runs from the upper left to the lower right of the body; beyond its ends the outer
        // colours go on. The paint keeps its own reference to the shader, so disposing of it here
        // is fine.
        using var shader = SKShader.CreateLinearGradient(
            new SKPoint(-0.2f, 1.1f),
            new SKPoint(0.24f, 0.45f),
            [Mix(bright), Mix((bright + shaded) / 2f), Mix(shaded)],
            SKShaderTileMode.Clamp
        );
        return new SKPaint { Shader = shader, IsAntialias = true };

        // Light has to stay within 0 to 1 to fit a byte; 0.5 becomes 127.
        SKColor Mix(float light) =>
            new((byte)(light * 255f), (byte)(stuff == Stuff.Cloth ? 255 : 0), (byte)(stuff == Stuff.Skin ? 255 : 0));
    }

    /// <param name="Hat">0 none, 1 a cap, 2 one with a brim.</param>
    private sealed record Look(
        bool HasLongHair = false,
        bool HasSleeves = false,
        bool HasOpenJacket = false,
        bool IsStriped = false,
        int Hat = 0
    );
}
