/*
 * Paints a heap of up to seven equal pieces, or a single larger one. Paint chooses the places,
 * PaintPiece moves the canvas there, and the note or coin is then drawn around the origin. A new
 * kind of piece must therefore be centred on zero too.
 */
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Pictures;

/// <summary>A heap of notes or coins, for whatever gives a lot of them.</summary>
/// <param name="pieces">1 to 7.</param>
public sealed class MoneySprite(string name, bool isGold, int pieces) : SkiaSprite(name, new Vector2(120f, 86f))
{
    /// <summary>
    /// The last two stops share a colour: the tone turns quickly between 0.45 and 0.55 and is flat
    /// from there on.
    /// </summary>
    private static readonly Gradient Note = new(
        new GradientStop(0f, Color.FromHex(0x62DFA2)),
        new GradientStop(0.45f, Color.FromHex(0x2FA86E)),
        new GradientStop(0.55f, Color.FromHex(0x7DF0B4)),
        new GradientStop(1f, Color.FromHex(0x7DF0B4))
    );

    private static readonly Gradient Coin = new(Color.FromHex(0xE08A12), Color.FromHex(0xFFD65C));

    // From the back to the front: the place of each piece's middle, and its turn.
    private static readonly (float X, float Y, float Degrees)[] Places =
    [
        (56f, 22f, 2f),
        (80f, 27f, 14f),
        (38f, 34f, -8f),
        (92f, 46f, 6f),
        (66f, 42f, -12f),
        (30f, 57f, -14f),
        (84f, 62f, -4f),
    ];

    public override void Paint(SKCanvas canvas)
    {
        using var brush = new Brush(canvas);
        if (pieces == 1)
        {
            PaintPiece(brush, (60f, 42f, -12f), 1.25f);
            return;
        }

        // Takes the places from the end of the list, so a small heap consists of the front pieces:
        // 3 gives the last three, around (66, 42), (30, 57) and (84, 62). More than 7 makes AsSpan
        // throw.
        foreach (var place in Places.AsSpan(Places.Length - pieces))
            PaintPiece(brush, place, 1f);
    }

    private void PaintPiece(Brush brush, (float X, float Y, float Degrees) place, float scale)
    {
        brush.Canvas.Save();
        brush.Canvas.Translate(place.X, place.Y);
        // Coins stay upright, so their edge, which is painted 3 units lower, shows straight below
        // them.
        brush.Canvas.RotateDegrees(isGold ? 0f : place.Degrees);
        brush.Canvas.Scale(scale);
        if (isGold)
            PaintCoin(brush);
        else
            PaintNote(brush);
        brush.Canvas.Restore();
    }

    private static void PaintNote(Brush brush)
    {
        var ink = Color.FromHex(0x0F6A42);
        brush.Box(-23f, -12f, 46f, 28f, Metal.Shade, 3f);
        brush.Box(-23f, -14f, 46f, 28f, Note, 3f);
        brush.Circle(0f, 0f, 6.8f, ink);
        brush.Box(-18f, -9.5f, 6f, 4f, ink);
        brush.Box(12f, 5.5f, 6f, 4f, ink);
    }

    private static void PaintCoin(Brush brush)
    {
        brush.Circle(0f, 3f, 17f, Color.FromHex(0x8A4D08));
        brush.Circle(0f, 0f, 17f, Coin);
        brush.Ring(0f, 0f, 12.5f, 2f, Color.FromHex(0x9C5A0A));
        brush.Fill("M-1.500 -7.500 H4 L1.500 7.500 H-4z", Color.FromHex(0x9C5A0A));
    }
}
