/*
 * Ties the address of each catalogue picture to a function that paints it. Register hands these
 * functions to the ContentSystem, which can then serve the pictures by address, while Paint looks
 * up one address and paints it straight away. Both read the same table, so a new line there is
 * enough for either way. The cards, tags and panels of the rarities are not in the table: Register
 * makes their addresses from names and palette colours, and Paint therefore gives null for them.
 * Nothing here changes after the table is built or keeps the sprites that are painted.
 */
using Engine.Assets;
using Engine.Drawing;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Icons;
using PDLX.Kit.Pictures;

namespace PDLX.Content.Art.Pictures;

/// <summary>The pictures of catalogue items by their addresses, a line each.</summary>
internal static class CataloguePictures
{
    /// <summary>
    /// Matched with Palette.Rarities by position, so the order has to be the same in both: a name
    /// put in the middle would shift the colours of those after it. The names are also part of the
    /// addresses, so renaming Epic would rename "Rarities/EpicCard" and break whoever asks for it.
    /// </summary>
    private static readonly string[] RarityNames = ["Common", "Rare", "Epic", "Legendary", "Mythical"];

    /// <summary>
    /// Each function receives its own address as the name of the sprite: "Parts/TinWhistle" becomes
    /// an EngineSprite of that name, in blue and with trumpets. Lines with an underscore ignore it,
    /// because they take a ready member of CrateSprite or CrewSprite, or need no address. The
    /// functions only run when a picture is wanted, so building the table paints nothing. Keep
    /// addresses unique, as Paint takes the first match, and matching is by exact case. Brand logos
    /// carry their outline as SVG path data on a grid of 24 by 24. An event picture and its frame
    /// must use the same index into EventTiers, such as 0 for green.
    /// </summary>
    private static readonly (string Address, Func<string, Sprite> Paint)[] All =
    [
        ("Parts/OldReliable", static name => new EngineSprite(name, Hex(0xB9B1BC), EngineTop.AirCleaner)),
        ("Parts/TinWhistle", static name => new EngineSprite(name, Hex(0x3D8BE0), EngineTop.Trumpets)),
        ("Parts/SundaySix", static name => new EngineSprite(name, Hex(0xD83A4A), EngineTop.TwinCarburettors)),
        ("Parts/TwinLantern", static name => new EngineSprite(name, Hex(0xE8B02E), EngineTop.TwinTurbos)),
        ("Parts/MudlarkV8", static name => new EngineSprite(name, Hex(0x2FA86E), EngineTop.Scoop)),
        ("Parts/PorchLight", static name => new EngineSprite(name, Hex(0xE9E3DD), EngineTop.Turbo)),
        ("Parts/Ironhorn70", static name => new EngineSprite(name, Hex(0xF4621E), EngineTop.Scoop)),
        ("Parts/GravelChoir", static name => new EngineSprite(name, Hex(0x6C82E8), EngineTop.Trumpets)),
        ("Parts/CoalheartNine", static name => new EngineSprite(name, Hex(0xC8202C), EngineTop.Butterflies)),
        ("Parts/LongThunder", static name => new EngineSprite(name, Hex(0xB03AE0), EngineTop.Butterflies)),
        ("Parts/PaperLung", static name => IntakePictures.ConeFilter(name, Hex(0xB9B1BC))),
        ("Parts/DeepBreath", static name => new IntakeSprite(name, Hex(0xE23A52), 2)),
        ("Parts/TripleHat", static name => new IntakeSprite(name, Hex(0x4396F0), 3)),
        ("Parts/BarnDoor", static name => IntakePictures.SlattedScoop(name, Hex(0x8A5A34))),
        ("Parts/VelvetHammer", static name => IntakePictures.Turbocharger(name, Hex(0x8E3ACB))),
        ("Parts/SnowGoose", static name => IntakePictures.RamScoop(name, Hex(0xE9E3DD))),
        ("Parts/GaleOrgan", static name => IntakePictures.OrganPipes(name, Hex(0xFFB21A))),
        ("Parts/SkyThief", static name => IntakePictures.RamScoop(name, Hex(0x18C0B0))),
        ("Parts/FarmGateFour", static name => new GearSprite(name, Hex(0xA9A2AE), 12, 4)),
        ("Parts/ChurchChain", static name => DrivetrainPictures.ChainDrive(name, Hex(0xB9793A))),
        ("Parts/SlamFive", static name => DrivetrainPictures.Gearbox(name, Hex(0x4FA8FF))),
        ("Parts/EvenOdds", static name => DrivetrainPictures.Axle(name, Hex(0x2FA86E))),
        ("Parts/QuickQuarrel", static name => DrivetrainPictures.Clutch(name, Hex(0xE23A52))),
        ("Parts/FerrymanSix", static name => DrivetrainPictures.ChainDrive(name, Hex(0x8E3ACB))),
        ("Parts/IronMetronome", static name => DrivetrainPictures.Gearbox(name, Hex(0xFFB21A))),
        ("Parts/LastWord", static name => DrivetrainPictures.Planetary(name, Hex(0xFF4D7D))),
        ("Parts/BlackboxTwo", static name => new ControlUnitSprite(name, Hex(0x2FA86E))),
        ("Parts/Glowworm", static name => ElectronicsPictures.ShiftLight(name, Hex(0xC9D23A))),
        ("Parts/SparkLedger", static name => ElectronicsPictures.Distributor(name, Hex(0x4396F0))),
        ("Parts/NightClerk", static name => ElectronicsPictures.Logger(name, Hex(0x3A4A7A))),
        ("Parts/QuietOracle", static name => ElectronicsPictures.Tachometer(name, Hex(0x8E3ACB))),
        ("Parts/PennyAlmanac", static name => ElectronicsPictures.Logger(name, Hex(0xB9793A))),
        ("Parts/CopperMind", static name => ElectronicsPictures.IgnitionCoil(name, Hex(0xC9702E))),
        ("Parts/SecondSight", static name => ElectronicsPictures.Processor(name, Hex(0xFF4D7D))),
        (
            "Brands/HaldenForge",
            static name => new BrandLogoSprite(
                name,
                "Halden Forge",
                Hex(0xFF8A1F),
                "M0 4H24C22 9 19 11 15 11V16L20 21H5L10 16V11C6 11 2 9 0 4z"
            )
        ),
        ("Brands/Torvane", static name => new BrandLogoSprite(name, "Torvane", Hex(0xFF4D5E), "M1 2H23L12 23zM8 6H16L12 14z")),
        (
            "Brands/Vestral",
            static name => new BrandLogoSprite(
                name,
                "Vestral Cams",
                Hex(0x4FA8FF),
                "M12 0C16 4 21 10 21 15A9 9 0 0 1 3 15C3 10 8 4 12 0zM12 11A4 4 0 1 0 12.01 11z"
            )
        ),
        (
            "Brands/Okalo",
            static name => new BrandLogoSprite(
                name,
                "Okalo Coolers",
                Hex(0x18C0B0),
                "M12 0L23 6V18L12 24L1 18V6zM6 8H18V10H6zM6 11H18V13H6zM6 14H18V16H6z"
            )
        ),
        (
            "Brands/HollinDray",
            static name => new BrandLogoSprite(
                name,
                "Hollin & Dray",
                Hex(0xFFC53A),
                "M2 2H22V14L12 23L2 14zM7 6H10V9H14V6H17V15H14V12H10V15H7z"
            )
        ),
        ("Brands/Brasslark", static name => new BrandLogoSprite(name, "Brasslark", Hex(0xD9B56A), "M0 3L12 10L24 3L19 14L12 22L5 14z")),
        (
            "Brands/Quillon",
            static name => new BrandLogoSprite(name, "Quillon", Hex(0xB87BFF), "M12 0L24 12L12 24L0 12zM13 5L8 13H11.5L11 19L16 11H12.5z")
        ),
        ("Crates/Tin", static _ => CrateSprite.Tin),
        ("Crates/Bronze", static _ => CrateSprite.Bronze),
        ("Crates/Silver", static _ => CrateSprite.Silver),
        ("Crates/Gold", static _ => CrateSprite.Gold),
        ("Crates/Ruby", static _ => CrateSprite.Ruby),
        ("Crates/Emerald", static _ => CrateSprite.Emerald),
        ("Crates/Sapphire", static _ => CrateSprite.Sapphire),
        ("Crates/Diamond", static _ => CrateSprite.Diamond),
        ("Crates/BlackDiamond", static _ => CrateSprite.BlackDiamond),
        ("Crew/BigLenny", static _ => CrewSprite.BigLenny),
        ("Crew/DotMarlow", static _ => CrewSprite.DotMarlow),
        ("Crew/SunnyOkafor", static _ => CrewSprite.SunnyOkafor),
        ("Crew/RedCalloway", static _ => CrewSprite.RedCalloway),
        ("Crew/MoeBrisket", static _ => CrewSprite.MoeBrisket),
        ("Crew/VicTallow", static _ => CrewSprite.VicTallow),
        ("Crew/UncleWalt", static _ => CrewSprite.UncleWalt),
        ("Crew/AcePennywhistle", static _ => CrewSprite.AcePennywhistle),
        ("Crew/JunoPike", static name => Crew(name, Headwear.Bun, 0xD99A6C, 0x1F5FA8, 0x1D181C)),
        ("Crew/MabelSprocket", static name => Crew(name, Headwear.Curls, 0xF6D7B5, 0xB03A6C, 0xDDD6DC)),
        ("Crew/CosmoVane", static name => Crew(name, Headwear.Helmet, 0xF2C9A0, 0x18A090, 0x18A090, FaceExtra.Moustache)),
        ("Crew/PipLatchkey", static name => Crew(name, Headwear.Cap, 0x8A5A3C, 0xC9A020, 0x2FA86E)),
        ("Crew/OtisFlannel", static name => Crew(name, Headwear.Bald, 0xA86C44, 0x8E3516, 0x3A2A20, FaceExtra.Beard)),
        ("Crew/LuluKestrel", static name => Crew(name, Headwear.Scarf, 0x5E3C28, 0x7A48B4, 0x17130F, FaceExtra.Sunglasses)),
        ("Crew/HankTinder", static name => Crew(name, Headwear.Crop, 0xF2C9A0, 0xC8202C, 0xC9702E, FaceExtra.Beard)),
        ("Crew/InesCaliper", static name => Crew(name, Headwear.Curls, 0xD99A6C, 0x4A4454, 0x6A2A16, FaceExtra.Sunglasses)),
        ("Avatars/Rookie", static name => new AvatarSprite(name, Hex(0xB9B1BC), Hex(0x2D2933), Palette.Amber)),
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
        ("Banners/Asphalt", static name => new BannerSprite(name, Hex(0x141118), Hex(0x3A3442), Hex(0xFFB21A))),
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
        ("Piles/Bronze", static name => new PileSprite(name, CrateSprite.Bronze, CrateSprite.Bronze, CrateSprite.Bronze)),
        ("Piles/Silver", static name => new PileSprite(name, CrateSprite.Silver, CrateSprite.Silver, CrateSprite.Silver)),
        ("Piles/Gold", static name => new PileSprite(name, CrateSprite.Gold, CrateSprite.Gold, CrateSprite.Gold)),
        ("Piles/Wrenches", static name => new PileSprite(name, CrateSprite.Tin, GameIcons.InColor("wrench"), GameIcons.InColor("wrench"))),
        ("Piles/Hamper", static name => new PileSprite(name, CrateSprite.Tin, GameIcons.InColor("dice"), GameIcons.InColor("wrench"))),
        ("Piles/Clearance", static name => new PileSprite(name, CrateSprite.Gold, GameIcons.InColor("cash"), GameIcons.InColor("zap"))),
        ("Events/Common", static _ => new TagSprite("Common", Palette.Rarities[0])),
        ("Events/Rare", static _ => new TagSprite("Rare", Palette.Rarities[1])),
        ("Events/Epic", static _ => new TagSprite("Epic", Palette.Rarities[2])),
        ("Events/Green", static name => new EventArtSprite(name, Palette.EventTiers[0], new EventScene())),
        ("Events/Amber", static name => new EventArtSprite(name, Palette.EventTiers[1], new EventScene())),
        ("Events/Red", static name => new EventArtSprite(name, Palette.EventTiers[2], new EventScene())),
        ("Events/Grey", static name => new EventArtSprite(name, Palette.Ash, new EventScene())),
        ("Events/GreenFrame", static _ => Surfaces.Outline(Palette.EventTiers[0])),
        ("Events/AmberFrame", static _ => Surfaces.Outline(Palette.EventTiers[1])),
        ("Events/RedFrame", static _ => Surfaces.Outline(Palette.EventTiers[2])),
        ("Events/GreyFrame", static _ => Surfaces.Outline(Palette.Ash)),
    ];

    /// <summary>
    /// Passes functions and not sprites, so the ContentSystem decides when a picture is painted.
    /// Besides the table it adds three addresses for each rarity, 15 for five names with five
    /// colours. An address that is made here exists for the ContentSystem alone; if Paint has to
    /// know it as well, it belongs in the table.
    /// </summary>
    public static void Register(ContentSystem content)
    {
        // The loop variables are new in each round, so every function keeps its own address and
        // painter. With variables declared outside the loop, all addresses would end up painting
        // the last picture of the table. The address serves twice, as the key for the content and
        // as the name given to the painter.
        foreach (var (address, paint) in All)
            content.Register(address, () => paint(address));
        // Zip pairs by position and stops at the end of the shorter list. A name without a colour
        // therefore gets no addresses, and no error tells of it; the gap shows only when the
        // picture is asked for. Legendary, at index 3, takes Palette.Rarities[3] and yields
        // "Rarities/LegendaryCard", "Rarities/LegendaryTag" and "Rarities/LegendaryPanel".
        foreach (var (rarity, color) in RarityNames.Zip(Palette.Rarities))
        {
            // A card is told apart by its colour alone: Surfaces.Card gets no name, unlike the tag
            // and the panel below. The address is put together now, but the card is made only when
            // the function is called.
            content.Register($"Rarities/{rarity}Card", () => Surfaces.Card(color));
            // The sprite is named "Epic tag" while its address is "Rarities/EpicTag", so do not
            // look for one by the other. It is also registered apart from "Events/Epic", which the
            // table paints as a TagSprite in the same palette colour.
            content.Register($"Rarities/{rarity}Tag", () => RarityPictures.Tag($"{rarity} tag", color));
            // Follows the tag: the address has no space and a capital, "Rarities/RarePanel", the
            // sprite's name is "Rare panel".
            content.Register($"Rarities/{rarity}Panel", () => RarityPictures.Panel($"{rarity} panel", color));
        }
    }

    /// <summary>Null when the address names no picture of this list.</summary>
    public static Sprite? Paint(string address) => Array.Find(All, picture => picture.Address == address).Paint?.Invoke(address);

    /// <summary>
    /// Lets a crew member fit on one line of the table. Skin, shirt and head are all plain numbers,
    /// so the compiler does not notice when two are swapped; keep to this order. Crew/JunoPike, for
    /// one, has skin 0xD99A6C, shirt 0x1F5FA8 and head 0x1D181C. Palette.Chalk is the same for
    /// everyone made here, and without a last argument the face gets no extra.
    /// </summary>
    private static CrewSprite Crew(string name, Headwear headwear, uint skin, uint shirt, uint head, FaceExtra extra = FaceExtra.None) =>
        new(name, new CrewLook(headwear, Hex(skin), Hex(shirt), Hex(head), Palette.Chalk, extra));

    /// <summary>
    /// Keeps the lines of the table short. Colours are written as six digits, two each for red,
    /// green and blue: 0xFF8A1F is red 255, green 138 and blue 31.
    /// </summary>
    private static Color Hex(uint rgb) => Color.FromHex(rgb);
}
