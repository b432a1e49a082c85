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

/// <summary>The root of everything that the game knows before anybody plays. Remote configuration changes it by these names.</summary>
public sealed class AppConfiguration : EngineAppConfiguration
{
    // What there is

    public RaceEventDatabase RaceEvents { get; set; } = new();

    public MissionDatabase Missions { get; set; } = new();

    public RaceTrackDatabase RaceTracks { get; set; } = new();

    public LicenseEventDatabase LicenseEvents { get; set; } = new();

    public VehiclePartsConfiguration VehiclePartsConfig { get; set; } = new();

    // Racing

    public RaceTuningData RaceTuningData { get; set; } = new();

    public RacingGameCameraConfiguration RacingGameCameraConfig { get; set; } = new();

    /// <summary>How much speed a car loses per second once it has finished.</summary>
    public float PostRaceFinishLinearDamping { get; set; } = 0.4f;

    public PostPlayConfig PostPlayConfig { get; set; } = new();

    /// <summary>Null lets players wait for an opponent as long as it takes.</summary>
    public AsyncMultiplayerConfig? AsyncMultiplayerConfig { get; set; } = new();

    /// <summary>Null makes no difference between winners and losers.</summary>
    public LossStreakMatchmakingConfiguration? LossStreakMatchmaking { get; set; }

    public LadderConfiguration Ladder { get; set; } = new();

    // Heat

    /// <summary>Seconds from the last race until the heat begins to fade.</summary>
    public int HeatDecayStartDelay { get; set; } = 300;

    /// <summary>Seconds for each point that fades.</summary>
    public int HeatDecayInterval { get; set; } = 60;

    public SerializableExpression HeatValueAfterLoss { get; set; } = "@min(CurrentHeat, HeatRetainedAfterLoss ?? 0)";

    // Crew, sponsors and projects

    /// <summary>Hours until the crew can be changed again.</summary>
    public float CrewAdjustmentCooldownHours { get; set; } = 4f;

    public SerializableExpression MaxCrew { get; set; } = """1 + @Inventory("CrewSlot")""";

    /// <summary>A token for the offer of any sponsorship.</summary>
    public InventoryItem? GenericSponsorshipToken { get; set; }

    /// <summary>A token for a project of any rarity.</summary>
    public ProjectPartRarity? GenericProjectPartToken { get; set; }

    // Crates

    /// <summary>Where they wait to be opened.</summary>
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

    /// <summary>Only what hosted configuration announces now.</summary>
    public List<NewsPopupConfiguration> NewsPopups { get; set; } = [];

    public InboxConfiguration Inbox { get; set; } = new();

    /// <summary>Null for a game that explains nothing.</summary>
    public TipsConfiguration? Tips { get; set; }

    public GameCurrencyConfiguration CurrencyConfiguration { get; set; } = new();

    public CustomFlyingCoinType? SeasonProgressFlyingCoinType { get; set; }

    public CustomFlyingCoinType? HeatFlyingCoinType { get; set; }

    /// <summary>The words of a part's ability that find the part.</summary>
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

    // Around the game

    public NotificationContentConfiguration NotificationContent { get; set; } = new();

    public AppRatingsPromptConfiguration RatingsPromptConfig { get; set; } = new();

    public PreRegistrationRewardConfiguration PreRegistrationReward { get; set; } = new();

    public RemoteAssetDownloadConfiguration RemoteAssetDownload { get; set; } = new();

    public AdData AdData { get; set; } = new();

    public ProfileConfiguration ProfileConfig { get; set; } = new();

    // Hosted configurations name these, though this game reads neither.

    public VehicleConfigurationData? DefaultVehicleConfig { get; set; }

    public SerializableExpression FuelRefillInterval { get; set; } = "15 * 60";

    /// <summary>Lets save games hold items of the catalogue by their IDs, so it comes before any of them is read.</summary>
    public override void Initialize(ConfigManager configManager)
    {
        base.Initialize(configManager);
        configManager.SubscribeToRemoteConfigUpdates(this, applyLastFetch: true);
        StoreById(static type => type.ID, id => VehiclePartsConfig.PartTypes.Find(type => type.ID == id));
        StoreById(static raceEvent => raceEvent.ID, id => RaceEvents.Get(id));
        StoreById(static mission => mission.ID, id => Missions.Get(id));
        StoreById(static sponsorship => sponsorship.ID, id => Expirables.Get<Sponsorship>(id));
    }

    /// <summary>News that are no longer announced are over.</summary>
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
        /// <summary>The home page leads to the profile.</summary>
        public bool EnableProfilePanel { get; set; }

        /// <summary>Settings of the panel's parts by their names.</summary>
        public JsonMap? ProfilePanelUI { get; set; }
    }
}
