/*
 * Lays out painted pictures for viewing: a row of parts, a row of crates and money, a row of
 * avatars and crew, and below them one event picture per tier. The sprites are made once, in
 * static tables. Build hands the tables to ShowRow, which gives each picture a cell in its own
 * proportions, and pairs the event tiers with Scenes by index.
 */
using Engine.Drawing;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Pictures;

namespace PDLX.Content.Scenes.Development.Gallery;

/// <summary>What is painted: parts, crates, money, players, crew and events.</summary>
internal static class PicturesPage
{
    private static readonly Sprite[] Parts =
    [
        new EngineSprite("Ironhorn", Color.FromHex(0xF4621E), EngineTop.Scoop),
        new EngineSprite("Gravel Choir", Color.FromHex(0x6C82E8), EngineTop.AirCleaner),
        new IntakeSprite("Triple Hat", Color.FromHex(0x4396F0), 3),
        new IntakeSprite("Deep Breath", Color.FromHex(0xE23A52), 2),
        new GearSprite("Slam Five", Palette.Amber, 14, 5),
        new ControlUnitSprite("Blackbox Two", Color.FromHex(0x2FA86E)),
        new WheelSprite("Sticky Nines", Palette.Amber, 5),
    ];

    private static readonly Sprite[] Crates =
    [
        CrateSprite.Bronze,
        CrateSprite.Silver,
        CrateSprite.Gold,
        CrateSprite.Ruby,
        CrateSprite.Emerald,
        CrateSprite.BlackDiamond,
        new MoneySprite("note", isGold: false, 1),
        new MoneySprite("notes", isGold: false, 3),
        new MoneySprite("coins", isGold: true, 6),
    ];

    /// <summary>
    /// Must stay above Scenes: static fields are set in the order of the text, and Scenes reads
    /// Avatars[1]. Placed below, this would still be null then, and the class would fail to
    /// initialise.
    /// </summary>
    private static readonly AvatarSprite[] Avatars =
    [
        new AvatarSprite("amber", Palette.Amber, Color.FromHex(0x1B171D), Color.FromHex(0xFF7A1F)),
        new AvatarSprite("blue", Color.FromHex(0x7BA4DC), Color.FromHex(0xE9E3DD), Color.FromHex(0x1B171D)),
        new AvatarSprite("red", Color.FromHex(0xE8623A), Color.FromHex(0x1B171D), Color.FromHex(0xFFC93A)),
        new AvatarSprite("green", Color.FromHex(0x4FE39A), Color.FromHex(0x1B171D), Color.FromHex(0x0F0D12)),
        new AvatarSprite("violet", Color.FromHex(0xB87BFF), Color.FromHex(0xE9E3DD), Color.FromHex(0xFFC93A)),
    ];

    private static readonly Sprite[] Crew =
    [
        CrewSprite.BigLenny,
        CrewSprite.DotMarlow,
        CrewSprite.SunnyOkafor,
        CrewSprite.RedCalloway,
        CrewSprite.MoeBrisket,
        CrewSprite.VicTallow,
        CrewSprite.UncleWalt,
        CrewSprite.AcePennywhistle,
    ];

    /// <summary>
    /// Build takes one entry for each of Palette.EventTiers, so a further tier needs a further
    /// scene here or the index runs out of range.
    /// </summary>
    private static readonly EventScene[] Scenes =
    [
        new() { SunAltitude = 55f, Races = 3 },
        new()
        {
            IsWooded = true,
            SunAltitude = 9f,
            Rival = Avatars[1],
        },
        new()
        {
            IsWooded = true,
            SunAltitude = -14f,
            IsRainy = true,
        },
    ];

    public static void Build(SceneObject page)
    {
        ShowRow(page, .133f, 110f, Parts);
        ShowRow(page, .3f, 84f, Crates);
        // Joins both tables into one array of sprites, 5 avatars followed by 8 crew.
        ShowRow(page, .44f, 80f, [.. Avatars, .. Crew]);
        for (var i = 0; i < Palette.EventTiers.Count; i++)
        {
            // The step .297 is .011 more than the width .286, which is the gap between pictures;
            // the third starts at .653.
            page.At(Edge.TopLeft, .059f + (i * .297f), .6f, .286f, .264f)
                .AddComponent(
                    new Engine.UI.Graphics.Image
                    {
                        Sprite = new EventArtSprite($"event {i}", Palette.EventTiers[i], Scenes[i]),
                        LeanDegrees = BasicTemplates.LeanDegrees,
                    }
                );
        }
    }

    /// <summary>
    /// Height is in units of a page 720 high, while y is a fraction. The first row takes 110 / 720
    /// = .153 and so ends at .286, just above the next at .3; a taller row needs the ones below
    /// moved.
    /// </summary>
    private static void ShowRow(SceneObject page, float y, float height, Sprite[] pictures)
    {
        var row = page.At(Edge.TopLeft, .025f, y, .95f, height / 720f).StackAcross(12f);
        foreach (var picture in pictures)
            row.Cell(height * picture.Size.X / picture.Size.Y, height).AddPicture(picture);
    }
}
