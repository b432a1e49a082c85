using Engine.Assets;
using Engine.Drawing;
using PDLX.Kit;
using PDLX.Kit.Pictures;

namespace PDLX.Content.Art.Pictures;

/// <summary>The pictures of catalogue items by their addresses, a line each.</summary>
internal static class CataloguePictures
{
    private static readonly (string Address, Func<string, Sprite> Paint)[] All =
    [
        ("Parts/OldReliable", static name => new EngineSprite(name, Hex(0xB9B1BC), EngineTop.AirCleaner)),
        ("Parts/TinWhistle", static name => new EngineSprite(name, Hex(0x3D8BE0), EngineTop.Scoop)),
        ("Parts/SundaySix", static name => new EngineSprite(name, Hex(0xD83A4A), EngineTop.AirCleaner)),
        ("Parts/TwinLantern", static name => new EngineSprite(name, Hex(0xE8B02E), EngineTop.Scoop)),
        ("Parts/MudlarkV8", static name => new EngineSprite(name, Hex(0x2FA86E), EngineTop.Scoop)),
        ("Parts/PorchLight", static name => new EngineSprite(name, Hex(0xE9E3DD), EngineTop.AirCleaner)),
        ("Parts/Ironhorn70", static name => new EngineSprite(name, Hex(0xF4621E), EngineTop.Scoop)),
        ("Parts/GravelChoir", static name => new EngineSprite(name, Hex(0x6C82E8), EngineTop.AirCleaner)),
        ("Parts/CoalheartNine", static name => new EngineSprite(name, Hex(0x3A3340), EngineTop.Scoop)),
        ("Parts/LongThunder", static name => new EngineSprite(name, Hex(0xB03AE0), EngineTop.Scoop)),
        ("Parts/PaperLung", static name => new IntakeSprite(name, Hex(0xB9B1BC), 1)),
        ("Parts/DeepBreath", static name => new IntakeSprite(name, Hex(0xE23A52), 2)),
        ("Parts/TripleHat", static name => new IntakeSprite(name, Hex(0x4396F0), 3)),
        ("Parts/BarnDoor", static name => new IntakeSprite(name, Hex(0x8A5A34), 2)),
        ("Parts/VelvetHammer", static name => new IntakeSprite(name, Hex(0x8E3ACB), 3)),
        ("Parts/GaleOrgan", static name => new IntakeSprite(name, Hex(0xFFB21A), 4)),
        ("Parts/SkyThief", static name => new IntakeSprite(name, Hex(0x18C0B0), 4)),
        ("Parts/FarmGateFour", static name => new GearSprite(name, Hex(0xA9A2AE), 12, 4)),
        ("Parts/ChurchChain", static name => new GearSprite(name, Hex(0xB9793A), 16, 6)),
        ("Parts/SlamFive", static name => new GearSprite(name, Hex(0x4FA8FF), 14, 5)),
        ("Parts/EvenOdds", static name => new GearSprite(name, Hex(0x2FA86E), 14, 7)),
        ("Parts/QuickQuarrel", static name => new GearSprite(name, Hex(0xE23A52), 18, 5)),
        ("Parts/IronMetronome", static name => new GearSprite(name, Hex(0xFFB21A), 20, 6)),
        ("Parts/LastWord", static name => new GearSprite(name, Hex(0xFF4D7D), 22, 8)),
        ("Parts/BlackboxTwo", static name => new ControlUnitSprite(name, Hex(0x2FA86E))),
        ("Parts/Glowworm", static name => new ControlUnitSprite(name, Hex(0xC9D23A))),
        ("Parts/SparkLedger", static name => new ControlUnitSprite(name, Hex(0x4396F0))),
        ("Parts/NightClerk", static name => new ControlUnitSprite(name, Hex(0x3A4A7A))),
        ("Parts/QuietOracle", static name => new ControlUnitSprite(name, Hex(0x8E3ACB))),
        ("Parts/CopperMind", static name => new ControlUnitSprite(name, Hex(0xC9702E))),
        ("Parts/SecondSight", static name => new ControlUnitSprite(name, Hex(0xFF4D7D))),
        ("Crates/Bronze", static _ => CrateSprite.Bronze),
        ("Crates/Silver", static _ => CrateSprite.Silver),
        ("Crates/Gold", static _ => CrateSprite.Gold),
        ("Crates/Ruby", static _ => CrateSprite.Ruby),
        ("Crates/Sapphire", static _ => CrateSprite.Sapphire),
        ("Crates/Diamond", static _ => CrateSprite.Diamond),
        ("Crew/BigLenny", static _ => CrewSprite.BigLenny),
        ("Crew/DotMarlow", static _ => CrewSprite.DotMarlow),
        ("Crew/SunnyOkafor", static _ => CrewSprite.SunnyOkafor),
        ("Crew/RedCalloway", static _ => CrewSprite.RedCalloway),
        ("Crew/MoeBrisket", static _ => CrewSprite.MoeBrisket),
        ("Crew/VicTallow", static _ => CrewSprite.VicTallow),
        ("Crew/UncleWalt", static _ => CrewSprite.UncleWalt),
        ("Crew/AcePennywhistle", static _ => CrewSprite.AcePennywhistle),
        ("Avatars/Amber", static name => new AvatarSprite(name, Palette.Amber, Hex(0x1B171D), Hex(0xFF7A1F))),
        ("Avatars/Blue", static name => new AvatarSprite(name, Hex(0x7BA4DC), Hex(0xE9E3DD), Hex(0x1B171D))),
        ("Avatars/Red", static name => new AvatarSprite(name, Hex(0xE8623A), Hex(0x1B171D), Hex(0xFFC93A))),
        ("Avatars/Green", static name => new AvatarSprite(name, Hex(0x4FE39A), Hex(0x1B171D), Hex(0x0F0D12))),
        ("Avatars/Violet", static name => new AvatarSprite(name, Hex(0xB87BFF), Hex(0xE9E3DD), Hex(0xFFC93A))),
        ("Avatars/Straw", static name => new AvatarSprite(name, Hex(0xD9B56A), Hex(0x6A4A2A), Hex(0xE9E3DD))),
        ("Avatars/Slate", static name => new AvatarSprite(name, Hex(0x6E7B8C), Hex(0xC8202C), Hex(0x0F0D12))),
        ("Avatars/Rose", static name => new AvatarSprite(name, Hex(0xFF4D7D), Hex(0xE9E3DD), Hex(0x1B171D))),
        ("Avatars/Teal", static name => new AvatarSprite(name, Hex(0x18C0B0), Hex(0x12101C), Hex(0xF4F0F8))),
        ("Avatars/Chalk", static name => new AvatarSprite(name, Hex(0xF7F1E6), Hex(0x2D2933), Hex(0x00E676))),
        ("Banners/Ember", static name => new BannerSprite(name, Hex(0x3A0D08), Hex(0xC23A12), Hex(0xFF9A1F))),
        ("Banners/Harbour", static name => new BannerSprite(name, Hex(0x0A1A2E), Hex(0x1F5FA8), Hex(0x6CC4F0))),
        ("Banners/Orchard", static name => new BannerSprite(name, Hex(0x0C2414), Hex(0x1E8048), Hex(0xA8D84A))),
        ("Banners/Plum", static name => new BannerSprite(name, Hex(0x1E0C2C), Hex(0x7A2FA8), Hex(0xF08AC8))),
        ("Banners/Chrome", static name => new BannerSprite(name, Hex(0x18161C), Hex(0x6A6472), Hex(0xE6E0E8))),
        ("Banners/Midnight", static name => new BannerSprite(name, Hex(0x08070C), Hex(0x2A2440), Hex(0xE83A6C))),
        ("Logos/EmberFlats", static name => new LogoSprite(name, "Ember Flats", "Raceway")),
        ("Logos/SaltfirBay", static name => new LogoSprite(name, "Saltfir Bay", "Strip")),
        ("Money/Notes1", static name => new MoneySprite(name, isGold: false, 1)),
        ("Money/Notes3", static name => new MoneySprite(name, isGold: false, 3)),
        ("Money/Notes5", static name => new MoneySprite(name, isGold: false, 5)),
        ("Money/Notes7", static name => new MoneySprite(name, isGold: false, 7)),
        ("Money/Coins1", static name => new MoneySprite(name, isGold: true, 1)),
        ("Money/Coins3", static name => new MoneySprite(name, isGold: true, 3)),
        ("Money/Coins5", static name => new MoneySprite(name, isGold: true, 5)),
        ("Money/Coins7", static name => new MoneySprite(name, isGold: true, 7)),
        ("Events/Green", static name => new EventArtSprite(name, Palette.EventTiers[0])),
        ("Events/Amber", static name => new EventArtSprite(name, Palette.EventTiers[1])),
        ("Events/Red", static name => new EventArtSprite(name, Palette.EventTiers[2])),
        ("Events/Grey", static name => new EventArtSprite(name, Palette.Ash)),
    ];

    public static void Register(ContentSystem content)
    {
        foreach (var (address, paint) in All)
            content.Register(address, () => paint(address));
    }

    private static Color Hex(uint rgb) => Color.FromHex(rgb);
}
