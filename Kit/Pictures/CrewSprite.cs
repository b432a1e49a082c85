/*
 * Draws head-and-shoulders portraits on a square of 100 units, by stacking flat shapes. The static
 * properties hold the ready-made crew; their CrewLook carries the choices that Paint reads. Paint
 * goes from back to front: hair behind the head, shirt and neck, ears and face, features, then
 * headwear and headset. There is no depth but this order, so moving a step changes what hides
 * what. Headwear is handled twice, in PaintBehind for parts the head covers and in PaintHead for
 * parts that cover the head.
 */
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Pictures;

/// <summary>The one strong shape by which a crew member is known.</summary>
public enum Headwear
{
    Cap,
    Curls,
    Scarf,
    Bun,
    Crop,
    Bald,
    /// <summary>
    /// It has no case of its own in PaintHead but is drawn by the default branch. A new member
    /// without a case would therefore also get a helmet.
    /// </summary>
    Helmet,
}

/// <summary>
/// A look has room for one extra only, so a beard with sunglasses can't be expressed without
/// changing CrewLook and the tests in PaintFace.
/// </summary>
public enum FaceExtra
{
    None,
    Sunglasses,
    Beard,
    Moustache,
}

/// <summary>A flat face with a headset, from the shoulders up.</summary>
/// <param name="Head">Colour of the hair, or of what covers it.</param>
/// <param name="Band">Of the scarf, the headband, the peak or the stripe.</param>
public sealed record CrewLook(Headwear Headwear, Color Skin, Color Shirt, Color Head, Color Band, FaceExtra Extra = FaceExtra.None);

/// <summary>A member of the crew.</summary>
public sealed class CrewSprite(string name, CrewLook look) : SkiaSprite(name, new Vector2(100f))
{
    private static readonly Color Ink = Color.FromHex(0x1B1520);
    private static readonly Color Mouth = Color.FromHex(0x7A2A12);
    private static readonly Color Headset = Color.FromHex(0x2B2833);

    /// <summary>
    /// Created once with the type and shared by its users. Shirt and Head have the same colour, so
    /// the cap matches the shirt.
    /// </summary>
    public static CrewSprite BigLenny { get; } =
        new(
            "Big Lenny",
            new CrewLook(
                Headwear.Cap,
                Color.FromHex(0xF2C9A0),
                Color.FromHex(0xC8441A),
                Color.FromHex(0xC8441A),
                Color.FromHex(0x9A3212),
                FaceExtra.Sunglasses
            )
        );

    public static CrewSprite DotMarlow { get; } =
        new(
            "Dot Marlow",
            new CrewLook(Headwear.Curls, Color.FromHex(0x8A5A3C), Color.FromHex(0x2F74AE), Color.FromHex(0x1D181C), Palette.Amber)
        );

    public static CrewSprite SunnyOkafor { get; } =
        new(
            "Sunny Okafor",
            new CrewLook(Headwear.Scarf, Color.FromHex(0xF6D7B5), Color.FromHex(0x3F8F5A), Color.FromHex(0xCB9A3C), Color.FromHex(0xCE441C))
        );

    /// <summary>
    /// PaintHead doesn't read Band for a bun, a crop or a bald head, so the chalk passed here has
    /// no visible effect.
    /// </summary>
    public static CrewSprite RedCalloway { get; } =
        new(
            "Red Calloway",
            new CrewLook(Headwear.Bun, Color.FromHex(0xF2C9A0), Color.FromHex(0xFFB21A), Color.FromHex(0x8E3516), Palette.Chalk)
        );

    public static CrewSprite MoeBrisket { get; } =
        new(
            "Moe Brisket",
            new CrewLook(
                Headwear.Crop,
                Color.FromHex(0x5E3C28),
                Color.FromHex(0xB82412),
                Color.FromHex(0x17130F),
                Palette.Chalk,
                FaceExtra.Beard
            )
        );

    public static CrewSprite VicTallow { get; } =
        new(
            "Vic Tallow",
            new CrewLook(
                Headwear.Crop,
                Color.FromHex(0xD99A6C),
                Color.FromHex(0x4A4454),
                Color.FromHex(0x1D181C),
                Palette.Chalk,
                FaceExtra.Sunglasses
            )
        );

    /// <summary>
    /// Head colours the tufts at the sides. The moustache has its own fixed colour in PaintFace,
    /// equal to this one, so change both to keep them matched.
    /// </summary>
    public static CrewSprite UncleWalt { get; } =
        new(
            "Uncle Walt",
            new CrewLook(
                Headwear.Bald,
                Color.FromHex(0xF2C9A0),
                Color.FromHex(0x7A48B4),
                Color.FromHex(0xEEE8E4),
                Palette.Chalk,
                FaceExtra.Moustache
            )
        );

    public static CrewSprite AcePennywhistle { get; } =
        new(
            "Ace Pennywhistle",
            new CrewLook(Headwear.Helmet, Color.FromHex(0xA86C44), Color.FromHex(0xE07A1F), Color.FromHex(0xE07A1F), Palette.Chalk)
        );

    public override void Paint(SKCanvas canvas)
    {
        using var brush = new Brush(canvas);
        PaintBehind(brush);
        PaintBody(brush);
        // The ears come before the face, which covers their inner edge: this one spans x 18.5 to
        // 26.5 and the face begins at 25.
        brush.Circle(22.5f, 45f, 4f, look.Skin);
        brush.Circle(77.5f, 45f, 4f, look.Skin);
        brush.Fill("M25 34 C25 22 75 22 75 34 V47 C75 64 64 73 50 73 S25 64 25 47z", look.Skin);
        PaintFace(brush);
        PaintHead(brush);
        // Painted last to lie over both hair and ears. The cups mirror each other about x 50 (20.5
        // and 73 + 6.5 = 79.5), and 2 units of ear stay visible outside them.
        brush.Box(20.5f, 38f, 6.5f, 13.5f, Headset, 1f);
        brush.Box(73f, 38f, 6.5f, 13.5f, Headset, 1f);
    }

    private void PaintBody(Brush brush)
    {
        // The shirt goes first, because the neck and the open collar are a single skin-coloured
        // shape laid over it.
        brush.Fill("M6 100 C8 88 18 80 32 79 H68 C82 80 92 88 94 100z", look.Shirt);
        brush.Fill("M39.500 66 H60.500 V79 L62 80 L50 94 L38 80 L39.500 79z", look.Skin);
        // The chin's shadow on the neck. Its upper edge is at y 73.5 in the middle, just below the
        // face, which ends at 73; a longer face would hide it.
        brush.Fill("M39.500 69 C46 75 54 75 60.500 69 V74 C54 79 46 79 39.500 74z", Ink.WithAlpha(0.18f));
    }

    private void PaintFace(Brush brush)
    {
        // The beard takes the hair colour and reaches 1.5 units below the chin. It must precede
        // the mouth, or it would cover it.
        if (look.Extra == FaceExtra.Beard)
            brush.Fill("M25 46 C27 54 33 55 38 54 H62 C67 55 73 54 75 46 V48 C75 65 64 74.500 50 74.500 S25 65 25 48z", look.Head);
        // The glasses replace the eyes rather than cover them, so the other extras all get the
        // plain eyes below.
        if (look.Extra == FaceExtra.Sunglasses)
        {
            brush.Fill("M28 38 H72 L70 44 C69 50 55 50 53 43 H47 C45 50 31 50 30 44z", Ink);
            brush.Fill("M34 40 H40 L37 45z", Color.White.WithAlpha(0.25f));
        }
        else
        {
            // A corner radius of 3.5, half the width of 7, rounds the ends fully. The eyes mirror
            // each other about x 50.
            brush.Box(36f, 39.5f, 7f, 8.5f, Ink, 3.5f);
            brush.Box(57f, 39.5f, 7f, 8.5f, Ink, 3.5f);
        }

        // On a beard the mouth takes a lighter colour, to stand out from dark hair.
        brush.Line("M42 59 C46 63 54 63 58 59", 2.8f, look.Extra == FaceExtra.Beard ? Color.FromHex(0xB5553A) : Mouth);
        // Comes after the mouth, so that it hangs over the corners of the lips.
        if (look.Extra == FaceExtra.Moustache)
            brush.Fill(
                "M50 52.500 C44 50 37 53 35 59 C41 60.500 46 60 50 57.500 C54 60 59 60.500 65 59 C63 53 56 50 50 52.500z",
                Color.FromHex(0xEEE8E4)
            );
    }

    /// <summary>What the head hides a part of.</summary>
    private void PaintBehind(Brush brush)
    {
        // Without a default branch, the other kinds of headwear leave nothing behind the head.
        switch (look.Headwear)
        {
            case Headwear.Curls:
                // The face later hides the inner parts of these seven overlapping circles, which
                // leaves a bumpy outline around it.
                foreach (
                    var (x, y) in ((float X, float Y)[])[(24f, 38f), (23f, 24f), (33f, 13f), (50f, 9f), (67f, 13f), (77f, 24f), (76f, 38f)]
                )
                    brush.Circle(x, y, 11.5f, look.Head);
                break;
            case Headwear.Bun:
                // The hair that PaintHead adds starts at about y 9 and covers the lower part of
                // this circle, so only the top of the bun shows.
                brush.Circle(50f, 7f, 8.5f, look.Head);
                break;
        }
    }

    private void PaintHead(Brush brush)
    {
        switch (look.Headwear)
        {
            case Headwear.Cap:
                brush.Fill("M22 33 C22 8 38 2 50 2 S76 8 76 33z", look.Head);
                // Band and peak are one shape: it covers the crown's lower rim and runs on to x
                // 90, which makes the cap point to the right.
                brush.Fill("M22 29 H76 L90 33 V40 H22z", look.Band);
                break;
            case Headwear.Curls:
                brush.Fill("M22 36 C20 8 80 8 78 36 L72 30 H28z", look.Head);
                brush.Fill("M24 31 C32 20 68 20 76 31 L75 37 C66 28 34 28 25 37z", look.Band);
                break;
            case Headwear.Scarf:
                brush.Fill("M22 31 C22 8 38 2 50 2 S77 8 77 31z", look.Head);
                // Two closed outlines in one path: the band, and the loose end of the knot at the
                // right.
                brush.Fill("M23 24 H76 V34 H23z M76 27 L90 22 L88.500 36z", look.Band);
                break;
            case Headwear.Bun:
                brush.Fill("M21 42 C18 16 34 9 50 9 S82 16 79 42 L74 38 C72 28 62 25 50 25 S28 28 26 38z", look.Head);
                break;
            case Headwear.Crop:
                brush.Fill("M23 38 C19 12 36 7 51 7 S82 13 77 38 L73 30 C62 26 38 26 27 30z", look.Head);
                break;
            case Headwear.Bald:
                // Two separate tufts that mirror each other about x 50, such as 26 and 74. A
                // change to one needs its counterpart in the other.
                brush.Fill(
                    "M26 44 C19 46 16 38 18 32 C17 25 24 20 29 24 C28 31 26 36 26 44z M74 44 C81 46 84 38 82 32 C83 25 76 20 71 24 C72 31 74 36 74 44z",
                    look.Head
                );
                break;
            default:
                brush.Fill("M21 36 C20 10 36 2 50 2 S80 10 79 36z", look.Head);
                // The stripe is centred on x 50 and stops at y 30, above the helmet's lower edge
                // at 36.
                brush.Fill("M44.500 2.300 H55.500 V30 H44.500z", look.Band);
                break;
        }
    }
}
