/*
 * Describes the look of panels, cards, rows, tabs and frames as Surface values and wraps them in
 * sprites. Looks with fixed colours are static properties, made once when the class is
 * initialised. Looks that depend on a colour are methods that go through Find, which makes a
 * sprite on the first request for a name and colour and returns that same one afterwards. Sprites
 * are therefore shared between screens: tint the image that shows one rather than changing the
 * sprite. Whatever a Surface here doesn't set keeps that type's own default.
 */
using Engine.Drawing;
using PDLX.Kit.Painting;

namespace PDLX.Kit.Controls;

/// <summary>The background sprites of screens, apart from buttons. Accented ones are cached for each colour.</summary>
public static class Surfaces
{
    /// <summary>
    /// The key needs the name as well as the colour, because a card and an outline in the same
    /// colour are different sprites. Entries are never removed, so pass colours from a small fixed
    /// set; a colour that changes every frame would add a sprite each time.
    /// </summary>
    private static readonly Dictionary<(string Name, Color Accent), Sprite> Accented = [];

    /// <summary>
    /// Static initialisers run from top to bottom, so these two gradients must stay above the
    /// properties that use them. Below Drawer or Toast, they would still be unset when those
    /// sprites are made, while Panel and Card, which read them later, would look right.
    /// </summary>
    private static readonly Gradient PanelFill = new(Palette.Panel, Palette.Row);
    /// <summary>
    /// Shared by cards, event cards and the toast, so a change here alters all three.
    /// </summary>
    private static readonly Gradient CardFill = new(Color.FromHex(0x1B181F), Palette.Card);

    /// <summary>Holds prices on buttons.</summary>
    public static Sprite Chip { get; } = Flat("chip", Palette.Ink.WithAlpha(0.86f));

    /// <summary>Keeps text readable over the 3D scene.</summary>
    public static Sprite NightPlate { get; } =
        new SurfaceSprite(
            "night plate",
            new Surface
            {
                Fill = Even(Palette.Night.WithAlpha(0.82f)),
                Line = Palette.Card,
                EdgeLight = 0f,
            }
        );

    /// <summary>Carries the tabs along the window's lower edge.</summary>
    public static Sprite Strip { get; } =
        new SurfaceSprite(
            "strip",
            new Surface
            {
                Fill = Even(Palette.Night.WithAlpha(0.9f)),
                Radius = 0f,
                EdgeLight = 0.12f,
            }
        );

    /// <summary>
    /// Has the same colour as the second stop of PanelFill and the first stop of Tab, so a change
    /// to Palette.Row shifts panels and tabs too.
    /// </summary>
    public static Sprite Row { get; } = Flat("row", Palette.Row);

    /// <summary>
    /// Begins with the colour of a row and ends in a slightly lighter one, with a faint edge light
    /// in place of a line.
    /// </summary>
    public static Sprite Tab { get; } =
        new SurfaceSprite("tab", new Surface { Fill = new Gradient(Palette.Row, Color.FromHex(0x28242E)), EdgeLight = 0.05f });

    /// <summary>
    /// Stands out from Tab by its amber fill, a glow of the same amber at 30 % and an edge light
    /// ten times as strong, 0.5 against 0.05. It leaves the shape at the same defaults as Tab, so
    /// switching between the two changes the colours and light but not the outline.
    /// </summary>
    public static Sprite ChosenTab { get; } =
        new SurfaceSprite(
            "chosen tab",
            new Surface
            {
                Fill = Palette.AmberFill,
                Glow = Palette.Amber.WithAlpha(0.3f),
                EdgeLight = 0.5f,
            }
        );

    /// <summary>A row whose reward waits.</summary>
    public static Sprite ClaimableRow { get; } =
        new SurfaceSprite(
            "claimable row",
            new Surface
            {
                Fill = Even(Color.FromHex(0x12301F)),
                Line = Palette.GoLine,
                LineWidth = 2f,
                Glow = Palette.GoLine.WithAlpha(0.25f),
                EdgeLight = 0f,
            }
        );

    /// <summary>Hangs from the window's upper edge.</summary>
    public static Sprite Drawer { get; } =
        new SurfaceSprite(
            "drawer",
            new Surface
            {
                Fill = PanelFill,
                Radius = 7f,
                BottomLine = Palette.Amber,
                AccentWidth = 3f,
                ShadowReach = 60f,
                ShadowDrop = 24f,
                ShadowDarkness = 0.6f,
            }
        );

    /// <summary>The background of a dropdown list.</summary>
    public static Sprite List { get; } =
        new SurfaceSprite(
            "list",
            new Surface
            {
                Fill = Even(Palette.Panel),
                Line = Palette.Seam,
                Radius = 4f,
                ShadowReach = 30f,
                ShadowDrop = 10f,
                ShadowDarkness = 0.6f,
            }
        );

    /// <summary>
    /// Has the fill of a card, but its accent is an amber line on the left, 5 wide, where a card
    /// has its rarity along the bottom. The shadow reaches 24 against a card's 14, which lifts it
    /// further off the page.
    /// </summary>
    public static Sprite Toast { get; } =
        new SurfaceSprite(
            "toast",
            new Surface
            {
                Fill = CardFill,
                LeftLine = Palette.Amber,
                AccentWidth = 5f,
                Line = Color.White.WithAlpha(0.07f),
                ShadowReach = 24f,
                ShadowDrop = 8f,
                ShadowDarkness = 0.6f,
            }
        );

    /// <summary>A white plate to be tinted, for short dark labels.</summary>
    public static Sprite Tag { get; } = Flat("tag", Color.White);

    /// <summary>The empty track of a bar.</summary>
    public static Sprite Track { get; } =
        new SurfaceSprite(
            "track",
            new Surface
            {
                Fill = Even(Color.Black.WithAlpha(0.66f)),
                Line = Color.White.WithAlpha(0.08f),
                Radius = 1f,
                EdgeLight = 0f,
            }
        );

    /// <summary>An upright panel for reading.</summary>
    /// <param name="accent">Of the line on top.</param>
    public static Sprite Panel(Color accent) =>
        Find(
            "panel",
            accent,
            static accent => new Surface
            {
                Fill = PanelFill,
                Radius = 7f,
                TopLine = accent,
                ShadowReach = 60f,
                ShadowDrop = 24f,
                ShadowDarkness = 0.6f,
            }
        );

    /// <summary>Something that can be won or chosen.</summary>
    public static Sprite Card(Color rarity) =>
        Find(
            "card",
            rarity,
            static rarity => new Surface
            {
                Fill = CardFill,
                BottomLine = rarity,
                BottomShine = 0.4f,
                Line = Color.White.WithAlpha(0.07f),
                ShadowReach = 14f,
                ShadowDrop = 5f,
            }
        );

    /// <summary>The card of a race event.</summary>
    public static Sprite EventCard(Color tier) =>
        Find(
            "event card",
            tier,
            static tier => new Surface
            {
                Fill = CardFill,
                TopLine = tier,
                AccentWidth = 7f,
                Line = Color.White.WithAlpha(0.1f),
                ShadowReach = 14f,
                ShadowDrop = 5f,
            }
        );

    /// <summary>The frame around a selected card.</summary>
    public static Sprite Frame(Color color) =>
        Find(
            "frame",
            color,
            static color => new Surface
            {
                Fill = Even(color.WithAlpha(0.05f)),
                Line = color,
                LineWidth = 3f,
                Glow = color.WithAlpha(0.3f),
                EdgeLight = 0f,
            }
        );

    /// <summary>A thin line around a card, without glow.</summary>
    public static Sprite Outline(Color color) =>
        Find(
            "outline",
            color,
            static color => new Surface
            {
                Fill = Even(Color.Clear),
                Line = color,
                LineWidth = 2f,
                EdgeLight = 0f,
            }
        );

    /// <summary>Upright, around pictures of players.</summary>
    public static Sprite PictureFrame(Color color) =>
        Find(
            "picture frame",
            color,
            static color => new Surface
            {
                Fill = Even(Color.Clear),
                Line = color,
                LineWidth = 2f,
                Radius = 5f,
                EdgeLight = 0f,
            }
        );

    /// <summary>Plain and without any edges.</summary>
    private static Sprite Flat(string name, Color color) => new SurfaceSprite(name, new Surface { Fill = Even(color), EdgeLight = 0f });

    /// <summary>
    /// Surface takes its fill as a gradient, so a single colour is passed as one with two equal
    /// ends.
    /// </summary>
    private static Gradient Even(Color color) => new(color, color);

    /// <summary>
    /// Looks up a sprite by name and accent and calls the factory only when there is none yet. The
    /// factory gets the accent as an argument, which lets callers pass static lambdas that capture
    /// nothing, so a repeated request allocates no closure. Give each look its own name: two looks
    /// with one name would share whichever sprite was made first for a colour.
    /// </summary>
    private static Sprite Find(string name, Color accent, Func<Color, Surface> make)
    {
        // The accent is compared as a whole, alpha included, so the same colour at another opacity
        // gets a sprite of its own.
        if (!Accented.TryGetValue((name, accent), out var sprite))
            Accented[(name, accent)] = sprite = new SurfaceSprite(name, make(accent));
        return sprite;
    }
}
