/*
 * Hands out what a player would otherwise have to earn, each kind with its own button, and all of
 * it through DoEverything. Awards go through the currency and inventory managers, not straight
 * into the save data. Parts, crew and cosmetics are given just where the player has none, so
 * repeated clicks add no copies, whereas money and upgrade material grow with each click. The
 * launch toggle is different: it writes a device preference and leaves the save game alone.
 */
using Engine.Injection;
using Lattix.GameData;
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Ladder;
using PDLX.Menu.Garage.Model;
using PDLX.SaveData;
using PDLX.Startup;

namespace PDLX.DesignConsole.Career;

/// <summary>Moves a save game forward in a few clicks: money, parts, crew, cosmetics and the racing licence.</summary>
public sealed class DesignConsoleQuickStartScreen : SaveGameCheatScreen
{
    private const string Source = "Quick Start";
    private const int Cash = 1_000_000;
    private const int Gold = 1_000;
    private const int OtherCurrency = 100;
    private const int UpgradeMaterial = 1_000;

    [InjectedProperty]
    private CurrencyManager Currencies { get; set; } = null!;

    [InjectedProperty]
    private InventoryManager Inventory { get; set; } = null!;

    [InjectedProperty]
    private LicenseManager License { get; set; } = null!;

    [InjectedProperty]
    private GameDataManager Garage { get; set; } = null!;

    [InjectedProperty]
    private CarRestorationModel Restoration { get; set; } = null!;

    protected override void Build()
    {
        AddButton("Everything", DoEverything);
        AddSpace();
        AddButton("Money", GiveMoney);
        AddButton("Other Currency", GiveOtherCurrency);
        AddButton("Parts", GiveParts);
        AddButton("Crew", OwnAll<CrewMember>);
        AddButton("Avatars & Banners", OwnAll<CosmeticInventoryItem>);
        AddSpace();
        AddButton("Skip FTUE", License.CompleteAllEvents);
        AddButton("Complete Active License Race", CompleteActiveLicenseRace);
        AddSpace();
        AddToggle(
            "Load Into First License Event On Launch",
            static () => StartupRouteService.LoadFirstLicenseEventEnabled,
            SetLoadFirstLicenseEventOverride
        );
    }

    /// <summary>
    /// The preference is a number under the key of the launch test, 1 for on and 0 for off. The
    /// toggle reads its state from StartupRouteService, so the two must agree on that key. Saving
    /// at once keeps the choice for the next launch.
    /// </summary>
    private static void SetLoadFirstLicenseEventOverride(bool isEnabled)
    {
        var preferences = World.Current.Preferences;
        preferences.Set(FirstLaunchBucketing.GetPreferenceKey(StartupRouteService.FirstLicenseEventBucketTestId), isEnabled ? 1f : 0f);
        preferences.Save();
    }

    private void DoEverything()
    {
        GiveMoney();
        GiveOtherCurrency();
        GiveParts();
        OwnAll<CrewMember>();
        OwnAll<CosmeticInventoryItem>();
        License.CompleteAllEvents();
    }

    private void GiveMoney()
    {
        Currencies.GetCurrency(CurrencyType.Cash).AwardInGame(Cash, Source);
        Currencies.GetCurrency(CurrencyType.Gold).AwardInGame(Gold, Source);
    }

    private void GiveOtherCurrency()
    {
        // The cast gives the list a type, which foreach needs, as a bare collection expression has
        // none.
        foreach (var type in (CurrencyType[])[CurrencyType.Dice, CurrencyType.Tickets, CurrencyType.Wrenches, CurrencyType.Zaps])
            Currencies.GetCurrency(type).AwardInGame(OtherCurrency, Source);
    }

    /// <summary>Leaves out the cars that crates never hold.</summary>
    private void GiveParts()
    {
        foreach (var part in Configuration.Inventory.GetItems<VehiclePart>())
        {
            // The pattern also matches a body with no ProjectPart at all, so that is skipped too.
            // Parts that are not bodies never match it.
            if (part is VehicleBody { ProjectPart: not { RandomPoolAvailable: true } })
                continue;

            if (!Inventory.OwnAny(part.ID))
                Inventory.AwardInGame(part.ID, 1);
            // Given whether or not the part was already owned, so two clicks bring 2,000 for each
            // part that has a material.
            if (part.UpgradeMaterial is { } material)
                Inventory.AwardInGame(material.ID, UpgradeMaterial);
        }

        // Comes after the loop so that the parts just awarded are covered as well.
        Garage.MarkAllPartsAsSeen();
        Restoration.MarkAllProjectsAsKnownStarted();
    }

    private void OwnAll<T>()
        where T : InventoryItem
    {
        // A count of 0 means not owned. The filter runs lazily, so each item is checked right
        // before its own award.
        foreach (var item in Configuration.Inventory.GetItems<T>().Where(item => Inventory[item.ID] == 0))
            Inventory.AwardInGame(item.ID, 1);
    }

    private void CompleteActiveLicenseRace()
    {
        // With the licence complete there is no current event left to mark. Otherwise the
        // animation is marked too, so that it does not stay due for a race that was skipped.
        if (License.IsLicenseComplete)
            return;

        License.MarkCurrentEventCompleted();
        License.MarkAnimationPlayed();
    }
}
