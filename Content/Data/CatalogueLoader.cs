using Engine.Assets;
using Engine.Json;
using Lattix.Badges;
using Lattix.GameData;
using PDLX.Crates;
using PDLX.FlyingCoins;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Sounds;
using PDLX.Menu.Shop;
using PDLX.Missions;
using PDLX.RaceEvents;
using PDLX.Rewards;
using PDLX.UserData;

namespace PDLX.Content.Data;

/// <summary>
/// Makes the game's configuration from the files in <c>Catalogue</c>: one for each kind of item, with the items' settings under their
/// IDs, and <c>Configuration</c> for all else. What a file has under "*" holds for each of its items. An item of a special class names
/// it, by what the class adds to the name of the kind or by its whole name.
/// </summary>
public sealed class CatalogueLoader
{
    private const string RaceEvents = "RaceEvents";
    private const string LicenseEvents = "LicenseEvents";
    private const string Configuration = "Configuration";

    private const string ForAll = "*";
    private const string ClassKey = "class";
    private const string MaterialSuffix = "UpgradeMaterial";

    /// <summary>The order of the databases, on which random choices depend.</summary>
    private static readonly (string File, Type Kind)[] Kinds =
    [
        ("BadgeLocations", typeof(BadgeLocation)),
        ("SoundGroups", typeof(VehicleSoundGroupConfiguration)),
        ("CarClasses", typeof(VehicleConfigurationData)),
        ("PartTypes", typeof(VehiclePartType)),
        ("PartRarities", typeof(PartRarity)),
        ("Brands", typeof(Brand)),
        ("Cars", typeof(VehicleBody)),
        ("EngineParts", typeof(EngineVehiclePart)),
        ("Parts", typeof(VehiclePart)),
        ("Tokens", typeof(InventoryItem)),
        ("ProjectParts", typeof(ProjectPart)),
        ("CrewMembers", typeof(CrewMember)),
        ("Crates", typeof(Crate)),
        ("Avatars", typeof(AvatarInventoryItem)),
        ("Banners", typeof(BannerInventoryItem)),
        ("Sponsorships", typeof(Sponsorship)),
        ("Cooldowns", typeof(DurationItem)),
        ("RaceTracks", typeof(RaceTrack)),
        ("EventColors", typeof(RaceEventColor)),
        ("EventRarities", typeof(RaceEventRarity)),
        (LicenseEvents, typeof(RaceEvent)),
        (RaceEvents, typeof(RaceEvent)),
        ("MissionTriggers", typeof(MissionTriggerDefinition)),
        ("Missions", typeof(Mission)),
        ("CurrencyCoins", typeof(CurrencyFlyingCoinType)),
        ("OtherCoins", typeof(CustomFlyingCoinType)),
        ("Products", typeof(InAppPurchase)),
        ("PaidStoreItems", typeof(IAPStoreItem)),
        ("StoreItems", typeof(CurrencyCostStoreItem)),
        ("PromoCodes", typeof(PDLXPromoCode)),
        ("ShopHeaders", typeof(ShopSectionHeaderConfigItem)),
        ("ShopOffers", typeof(ShopLiteralOffer)),
        ("ShopPartsOffers", typeof(ShopPartsOffer)),
        ("ShopFreeCrateOffers", typeof(ShopFreeCrateOffer)),
    ];

    private readonly List<Entry> entries = [];
    private readonly SettingsReader reader;

    /// <exception cref="FormatException">A file has a mistake; the message names the file, the item and the setting.</exception>
    public CatalogueLoader()
    {
        // Save games need it, too, and none is read before the catalogue.
        PDLXRewardDataParser.Initialize();
        reader = new SettingsReader(
            (kind, id) => entries.Find(entry => entry.Item.AssetName == id && kind.IsInstanceOfType(entry.Item))?.Item
        );

        // All items exist before the first is filled, so that they can refer to each other.
        foreach (var (file, kind) in Kinds)
            Add(file, kind);
        foreach (var entry in entries)
            Fill(entry);

        Result = DataAsset.Create<AppConfiguration>(Configuration);
        Result.Inventory.Load(ItemsOf<InventoryItem>().SelectMany(WithMaterial));
        Result.Expirables.Load(ItemsOf<ExpirableItem>());
        Result.InAppPurchases.Load(ItemsOf<InAppPurchase>());
        Result.Store.Load(ItemsOf<StoreItem>());
        Result.UniversalCodes.Load(ItemsOf<PromoCode>());
        Result.Shop.Load(ItemsOf<ShopOffer>());
        Result.RaceTracks.Load(ItemsOf<RaceTrack>());
        Result.RaceEvents.Load(ItemsOf<RaceEvent>(RaceEvents));
        Result.LicenseEvents.Load(ItemsOf<RaceEvent>(LicenseEvents));
        Result.Missions.Load(ItemsOf<Mission>());
        Fill(new Entry(Configuration, Result, [], ReadFile(Configuration)));
        foreach (var raceEvent in ItemsOf<RaceEvent>())
            raceEvent.DisplayedRewards = RewardPictures.Describe(raceEvent.Rewards, Result);
    }

    public AppConfiguration Result { get; }

    /// <summary>Everything that has been read, with the name of its file.</summary>
    public IEnumerable<(string File, DataAsset Item)> Items =>
        entries.Select(static entry => (entry.File, entry.Item)).Append((Configuration, Result));

    /// <inheritdoc cref="CatalogueLoader()"/>
    public static AppConfiguration Load() => new CatalogueLoader().Result;

    /// <summary>What every save game begins with, and what its currencies are.</summary>
    /// <exception cref="FormatException">The file has a mistake.</exception>
    public static StaticConfiguration LoadStaticConfiguration() => LoadAlone<StaticConfiguration>(nameof(StaticConfiguration));

    /// <summary>What holds until the hosted configuration says something else.</summary>
    /// <exception cref="FormatException">The file has a mistake.</exception>
    public static RemoteConfigDefaultsEntries LoadRemoteConfigDefaults() =>
        LoadAlone<RemoteConfigDefaultsEntries>(nameof(RemoteConfigDefaults));

    /// <summary>How the cars of a group drive, for trials that need nothing else.</summary>
    public static VehicleConfigurationData LoadCarClass(PerformanceGroup group) =>
        new CatalogueLoader().ItemsOf<VehicleConfigurationData>().First(carClass => carClass.PerformanceGroup == group);

    /// <summary>Loads settings that refer to no items.</summary>
    private static T LoadAlone<T>(string file)
        where T : DataAsset, new()
    {
        var settings = DataAsset.Create<T>(file);
        new SettingsReader(static (_, _) => null).Fill(settings, ReadFile(file));
        return settings;
    }

    private void Add(string file, Type kind)
    {
        var items = ReadFile(file);
        var shared = items.GetValueOrDefault(ForAll) as JsonMap ?? [];
        items.Remove(ForAll);
        foreach (var (id, settings) in items)
        {
            var own = settings as JsonMap ?? throw new FormatException($"{file} '{id}': Its settings are no map.");
            var type = own.Remove(ClassKey, out var name) ? FindClass(kind, name as string) : kind;
            if (type is not { IsAbstract: false })
                throw new FormatException($"{file} '{id}': There is no class {kind.Name} '{name}'.");

            var item = (DataAsset)Activator.CreateInstance(type)!;
            item.AssetName = id;
            entries.Add(new Entry(file, item, shared, own));
        }
    }

    private static Type? FindClass(Type kind, string? name) =>
        Array.Find(
            typeof(AppConfiguration).Assembly.GetTypes(),
            type => kind.IsAssignableFrom(type) && (type.Name == name || type.Name == kind.Name + name)
        );

    private static JsonMap ReadFile(string name)
    {
        using var file =
            typeof(CatalogueLoader).Assembly.GetManifestResourceStream($"catalogue/{name}")
            ?? throw new FormatException($"The catalogue has no file '{name}'.");
        using var text = new StreamReader(file);
        try
        {
            return JsonText.Parse(text.ReadToEnd()) as JsonMap ?? throw new FormatException("The file holds no map.");
        }
        catch (FormatException mistake)
        {
            throw new FormatException($"{name}: {mistake.Message}", mistake);
        }
    }

    /// <summary>Adds each part's own upgrade material.</summary>
    private static IEnumerable<InventoryItem> WithMaterial(InventoryItem item)
    {
        yield return item;
        if (item is not VehiclePart { UpgradeMaterial: null } part)
            yield break;

        part.UpgradeMaterial = DataAsset.Create<InventoryItem>(part.ID + MaterialSuffix);
        part.UpgradeMaterial.Name = $"{part.Name} parts";
        yield return part.UpgradeMaterial;
    }

    private IEnumerable<T> ItemsOf<T>(string? file = null)
        where T : DataAsset => entries.Where(entry => file is null || entry.File == file).Select(static entry => entry.Item).OfType<T>();

    private void Fill(Entry entry)
    {
        try
        {
            reader.Fill(entry.Item, entry.Shared);
            reader.Fill(entry.Item, entry.Own);
            entry.Item.FinishLoading();
        }
        catch (FormatException mistake)
        {
            throw new FormatException($"{entry.File} '{entry.Item.AssetName}': {mistake.Message}", mistake);
        }
    }

    private sealed record Entry(string File, DataAsset Item, JsonMap Shared, JsonMap Own);
}
