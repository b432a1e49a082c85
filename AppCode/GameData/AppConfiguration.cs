using Engine.Json;
using Lattix.GameData;
using Lattix.Kelvra.TimedUnlockables;
using Lattix.Saving.Serialization;
using Lattix.Util.VKS;
using PDLX.Ads;
using PDLX.AsyncMultiplayer;
using PDLX.ContentCatalogLoading;
using PDLX.Crates;
using PDLX.FlyingCoins;
using PDLX.Gameplay.Cameras;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.PostPlayUI;
using PDLX.Gameplay.Tuning;
using PDLX.Ladder;
using PDLX.Menu;
using PDLX.Menu.News;
using PDLX.Menu.Shop;
using PDLX.Missions;
using PDLX.Notifications;
using PDLX.PreRegistration;
using PDLX.RaceEvents;
using PDLX.Ratings;
using PDLX.Teams;
using PDLX.Tips;

namespace PDLX.GameData;

/// <summary>The game's configuration and the root of its catalogue. Remote configuration overrides the properties by name.</summary>
public sealed class AppConfiguration : EngineAppConfiguration
{
    // Catalogue

    public RaceEventDatabase RaceEvents { get; set; } = new();

    public MissionDatabase Missions { get; set; } = new();

    public RaceTrackDatabase RaceTracks { get; set; } = new();

    public LicenseEventDatabase LicenseEvents { get; set; } = new();

    public VehiclePartsConfiguration VehiclePartsConfig { get; set; } = new();

    // Racing

    public RaceTuningData RaceTuningData { get; set; } = new();

    public RacingGameCameraConfiguration RacingGameCameraConfig { get; set; } = new();

    /// <summary>The linear damping of a car that has crossed the finish line.</summary>
    public float PostRaceFinishLinearDamping { get; set; } = 0.4f;

    public PostPlayConfig PostPlayConfig { get; set; } = new();

    /// <summary>Null sets no limit to the search for an opponent.</summary>
    public AsyncMultiplayerConfig? AsyncMultiplayerConfig { get; set; } = new();

    /// <summary>Null turns off matchmaking by loss streak.</summary>
    public LossStreakMatchmakingConfiguration? LossStreakMatchmaking { get; set; }

    public LadderConfiguration Ladder { get; set; } = new();

    // Heat

    /// <summary>Seconds from the last race until heat begins to decay.</summary>
    public int HeatDecayStartDelay { get; set; } = 300;

    /// <summary>Seconds per point of decay.</summary>
    public int HeatDecayInterval { get; set; } = 60;

    public SerializableExpression HeatValueAfterLoss { get; set; } = "@min(CurrentHeat, HeatRetainedAfterLoss ?? 0)";

    // Crew, sponsors and projects

    /// <summary>Hours until the crew can be changed again.</summary>
    public float CrewAdjustmentCooldownHours { get; set; } = 4f;

    public SerializableExpression MaxCrew { get; set; } = """1 + @Inventory("CrewSlot")""";

    /// <summary>A reward token that becomes the offer of any sponsorship.</summary>
    public InventoryItem? GenericSponsorshipToken { get; set; }

    /// <summary>A reward token that becomes a project part of a random rarity.</summary>
    public ProjectPartRarity? GenericProjectPartToken { get; set; }

    // Crates

    /// <summary>The slots in which crates unlock.</summary>
    public TimedUnlockSlotSystemConfiguration CrateSlotSystemConfig { get; set; } = new();

    public CrateLoop CrateLoop { get; set; } = new();

    public CrateMilestones CrateMilestones { get; set; } = new();

    // Menus

    public string PowerStatName { get; set; } = "💥Power";

    public string TorqueStatName { get; set; } = "🌀Torque";

    public string EnduranceStatName { get; set; } = "🔰Endurance";

    public string HandlingStatName { get; set; } = "🕹Handling";

    public string ShineStatName { get; set; } = "✨Shine";

    public BadgeLocations BadgeLocations { get; set; } = new();

    public HudSettingsConfig HudSettingsConfig { get; set; } = new();

    public ShopConfiguration Shop { get; set; } = new();

    public TeamsConfiguration TeamsConfig { get; set; } = new();

    /// <summary>The popups of the latest remote configuration.</summary>
    public List<NewsPopupConfiguration> NewsPopups { get; set; } = [];

    public InboxConfiguration Inbox { get; set; } = new();

    /// <summary>Null turns tips off.</summary>
    public TipsConfiguration? Tips { get; set; }

    public GameCurrencyConfiguration CurrencyConfiguration { get; set; } = new();

    public CustomFlyingCoinType? SeasonProgressFlyingCoinType { get; set; }

    public CustomFlyingCoinType? HeatFlyingCoinType { get; set; }

    /// <summary>The words that the part search finds in ability descriptions.</summary>
    public string[] ValidKeywords { get; set; } =
    [
        "Bonus",
        "Chance",
        "Damage",
        "Durability",
        "Effect",
        "Event",
        "Extra",
        "Gain",
        "Heat",
        "Hour",
        "Point",
        "Race",
        "Reduce",
        "Roll",
        "Sponsorship",
        "Stack",
        "Vehicle",
        "Victory",
        "Cash",
        "Die",
        "Dice",
        "Fuel",
        "Tickets",
        "Gold",
        "Wrench",
        "Wrenches",
        "Zap",
        "Zaps",
        "Power",
        "Torque",
        "Endurance",
        "Handling",
        "Shine",
        "Common",
        "Rare",
        "Epic",
        "Legendary",
        "Mythic",
        "Black",
        "Blue",
        "Purple",
        "Red",
        "White",
        "Yellow",
    ];

    // Notifications, ratings, downloads, ads and profile

    public NotificationContentConfiguration NotificationContent { get; set; } = new();

    public AppRatingsPromptConfiguration RatingsPromptConfig { get; set; } = new();

    public PreRegistrationRewardConfiguration PreRegistrationReward { get; set; } = new();

    public RemoteAssetDownloadConfiguration RemoteAssetDownload { get; set; } = new();

    public AdData AdData { get; set; } = new();

    public ProfileConfiguration ProfileConfig { get; set; } = new();

    // Remote configurations may name these; nothing reads them.

    public VehicleConfigurationData? DefaultVehicleConfig { get; set; }

    public SerializableExpression FuelRefillInterval { get; set; } = "15 * 60";

    /// <summary>Registers how saves refer to catalogue items by ID, so it must run before a save is read.</summary>
    public override void Initialize(ConfigManager configManager)
    {
        base.Initialize(configManager);
        configManager.SubscribeToRemoteConfigUpdates(this, applyLastFetch: true);
        StoreById(static type => type.ID, id => VehiclePartsConfig.PartTypes.Find(type => type.ID == id));
        StoreById(static raceEvent => raceEvent.ID, id => RaceEvents.Get(id));
        StoreById(static mission => mission.ID, id => Missions.Get(id));
        StoreById(static sponsorship => sponsorship.ID, id => Expirables.Get<Sponsorship>(id));
    }

    /// <summary>An override replaces the news popups instead of adding to them.</summary>
    public override void HandleConfigOverrideCompleted(JsonMap otherConfig)
    {
        NewsPopups.Clear();
        base.HandleConfigOverrideCompleted(otherConfig);
    }

    private static void StoreById<T>(Func<T, string> getId, Func<string, T?> find)
        where T : class
    {
        ReflectionSerialization.SetSerializer(getId);
        ReflectionSerialization.SetDeserializer((_, value) => value is string id ? find(id) : null);
    }

    public sealed class ProfileConfiguration
    {
        /// <summary>Whether the home page's profile button opens the profile.</summary>
        public bool EnableProfilePanel { get; set; }

        /// <summary>Settings of the profile panel's components, by component name.</summary>
        public JsonMap? ProfilePanelUI { get; set; }
    }
}
