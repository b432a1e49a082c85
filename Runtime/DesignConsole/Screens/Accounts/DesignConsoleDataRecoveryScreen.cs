/*
 * Moves a save game through text: a record is downloaded for a key or written from the running
 * game, decoded, and turned into a separate game that can be edited. LoadDataFromString is the
 * common path; it stores the new game in the injected Recovered object and rebuilds the controls
 * that depend on it. Edits stay in that game until LoadDataIntoGame writes it out again and hands
 * the text to the save manager. Derived classes create the save game and add their own editors.
 */
using Engine.Injection;
using Engine.Text;
using Lattix.DesignConsole.Controls;
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Legacy;
using Lattix.Util.Net.Services.Rewards;
using Lattix.Util.Text;

namespace Lattix.DesignConsole.Screens.Accounts;

/// <summary>
/// Loads a save that support has prepared, or a copy of this device's, lets it be edited, and puts it in place of the current
/// game. A game derives from it to supply its save types.
/// </summary>
public abstract class DesignConsoleDataRecoveryScreen<TMainData, TSaveGame, TGameData>() : DesignConsoleScreen("Data Recovery")
    where TMainData : MainDataBase<TGameData>, IMainData<TMainData>
    where TSaveGame : SaveGameBase<TMainData, TGameData>
    where TGameData : GameDataBase
{
    private const string LegacyPrefix = "Mk01";
    private const string UpgradeWarning = "\n****IMPORTANT****:\n USER WILL BE REQUIRED TO UPGRADE UPON LOADING RECOVERY DATA.";

    /// <summary>
    /// Added to the screen once, then emptied and refilled for each loaded game, so the fields and
    /// buttons above it stay as they are.
    /// </summary>
    private readonly DesignConsoleControlGroup loadedControls = new();
    private string key = "";
    private string status = "";
    private bool allowInconsistentData;

    /// <summary>
    /// The cast demands that the running manager was built with the same three type arguments as
    /// this screen.
    /// </summary>
    protected SaveManager<TSaveGame, TMainData, TGameData> SaveManagerInstance =>
        (SaveManager<TSaveGame, TMainData, TGameData>)SaveManager.Instance!;

    /// <summary>Null until a record has been loaded.</summary>
    protected TSaveGame? LoadedGame => Recovered.Game as TSaveGame;

    [InjectedProperty]
    private IAppConfiguration Config { get; set; } = null!;

    [InjectedProperty]
    private AppRewardsAPIClient SupportRewardClient { get; set; } = null!;

    [InjectedProperty]
    private RecoveredGame Recovered { get; set; } = null!;

    public override void OnPush()
    {
        // Recovered may still hold a game from an earlier visit; its description and its controls
        // are then shown at once.
        status = Recovered.Description ?? "Load data to begin.";
        AddTextField("Key", key, text => key = text);
        AddToggle("Allow Inconsistent Data", allowInconsistentData, isOn => allowInconsistentData = isOn);
        AddButton("Download data for above key", () => AsyncUtil.FireAndForget(LoadDataAsync()));
        AddButton("Load data from local game", LoadDataFromGame);
        // Passed as a function, so later changes of status appear without rebuilding the screen.
        AddText(() => status);
        AddControl(loadedControls);
        ListLoadedControls();
    }

    /// <summary>
    /// Text that is no integer or lies outside min and max, both inclusive, is ignored and the
    /// value stays. With 0 to 10, "7" calls set(7), while "12" and "abc" do nothing.
    /// </summary>
    protected static DesignConsoleTextFieldControl CreateIntTextField(string label, Func<int> get, Action<int> set, int min, int max) =>
        new(
            label,
            () => $"{get()}",
            text =>
            {
                if (int.TryParse(text, out var value) && value >= min && value <= max)
                    set(value);
            }
        );

    /// <summary>Adds the editors for <see cref="LoadedGame"/>; called again for every game that is loaded.</summary>
    protected abstract void AddRecoveryControls(List<DesignConsoleControl> controls);

    protected abstract TSaveGame CreateSaveGame(TMainData record);

    protected abstract void GotoBrowseAllDataScreen(DesignConsoleButtonControl.ButtonClickParameters parameters, TSaveGame saveGame);

    protected void AddDefaultCurrencyControls(List<DesignConsoleControl> controls)
    {
        // Kept in a local so that the balance readers stay bound to this game even after another
        // one is loaded. A game must be loaded before this is called.
        var game = LoadedGame!;
        controls.Add(new DesignConsoleTextControl("Currency data"));
        foreach (var type in Enum.GetValues<CurrencyType>())
            controls.Add(CreateBalanceField($"{type} balance", $"{type}", () => game.Currency.GetCurrency(type).DisplayBalance));
    }

    protected void AddDefaultInventoryControls(List<DesignConsoleControl> controls)
    {
        var game = LoadedGame!;
        controls.Add(new DesignConsoleTextControl("Inventory data"));
        foreach (var item in Config.Inventory)
            controls.Add(CreateBalanceField($"{item.ID}: {item.Name}", item.ID, () => game.Inventory[item.ID]));
    }

    private DesignConsoleTextFieldControl CreateBalanceField(string label, string id, Func<int> getBalance)
    {
        // Each field has its own updater, which remembers the counts from before the first edit.
        // Loading a game builds new fields, and so new updaters with fresh starting counts.
        var updater = new BalanceUpdater(LoadedGame!.GameData.Inventory, id, getBalance);
        // The full int range leaves parsing as the only limit, so negative balances are accepted.
        return CreateIntTextField(label, getBalance, updater.SetBalance, int.MinValue, int.MaxValue);
    }

    private void ListLoadedControls()
    {
        loadedControls.Controls.Clear();
        // Until a game is loaded the group stays empty, so neither browsing nor loading into the
        // game is offered.
        if (LoadedGame is not { } game)
            return;

        loadedControls.Controls.Add(new DesignConsoleButtonControl("Browse All Data...", click => GotoBrowseAllDataScreen(click, game)));
        loadedControls.Controls.Add(new DesignConsoleButtonControl("Load data into game", () => LoadDataIntoGame(game)));
        AddRecoveryControls(loadedControls.Controls);
    }

    /// <summary>
    /// Runs without being awaited, so failures have to end here. A refusal by the service is shown
    /// with its code and error; other exceptions are shown and logged as well.
    /// </summary>
    private async Task LoadDataAsync()
    {
        try
        {
            LoadDataFromString(await SupportRewardClient.GetAppRewards(key, consume: false));
        }
        catch (AppRewardsAPIClient.AppRewardsException refusal)
        {
            status = $"Error loading data. Code: {refusal.Code}. Error: {refusal.Error}";
        }
        catch (Exception failure)
        {
            status = $"Error loading data. {failure.Message}";
            Log.Ex(failure);
        }
    }

    /// <summary>
    /// The running game is written to text and read back, so edits fall on a separate game and not
    /// on the live one.
    /// </summary>
    private void LoadDataFromGame() => LoadDataFromString(ToSupportRecord(SaveManagerInstance.CurrentSaveGame));

    /// <summary>A text that cannot be read leaves the game that was loaded before.</summary>
    private void LoadDataFromString(string text)
    {
        var error = ReadRecord(text, out var record);
        // The record decides, not the error: whenever one is returned it is used.
        if (record is null)
        {
            status = $"Downloaded data ({text.Length} bytes) has error: {error.Code}";
            return;
        }

        var game = CreateSaveGame(record);
        // The old game is discarded only after the new one exists, so an exception in
        // CreateSaveGame leaves the old one in place. Recovered must be set before the controls
        // are listed, since they read LoadedGame.
        LoadedGame?.Discard();
        Recovered.Game = game;
        Recovered.Description = Describe(record);
        status = $"Downloaded {text.Length} bytes. \n{Recovered.Description}";
        ListLoadedControls();
    }

    private Error ReadRecord(string text, out TMainData? record)
    {
        if (!text.StartsWith(LegacyPrefix, StringComparison.Ordinal))
            return SaveManagerInstance.LoadMainRecord(text, out record, allowInconsistentData);

        // The old format wraps the same datasets, which get the same checks.
        var error = Mk01Decoder.LoadRecord(text, out record);
        // A decoded legacy record is written as JSON and read again. JSON cannot start with the
        // legacy prefix, so the second call takes the normal branch and the recursion ends there.
        // If decoding fails, the decoder's error is returned.
        return record is null ? error : ReadRecord(record.SerializeAll().ToJson(), out record);
    }

    private string Describe(TMainData record)
    {
        var metadata = record.Metadata;
        // The device name and identity come from the record, so they are escaped to keep their
        // characters from acting as markup in the status text. A record older than the minimum app
        // version also gets the upgrade warning.
        return $"Date Saved: {metadata.SaveDate:g}\nApp Version: {VersionUtil.ConvertToString(metadata.AppVersion)}"
            + $"\nDevice Name: {Markup.Escape(metadata.SavingDeviceName)}\nIdentity: {Markup.Escape($"{record.IdentityData}")}"
            + (metadata.AppVersion < SaveManagerInstance.MinAppVersion ? UpgradeWarning : "");
    }

    private void LoadDataIntoGame(TSaveGame game)
    {
        // Returns on success and leaves the status as it was; the error variable is bound only
        // when the result is a failure.
        if (SaveManagerInstance.LoadRecoveryData(ToSupportRecord(game), forSupport: true) is not { IsFailure: true } error)
            return;

        status = $"Error loading data into game: {error.Code}";
        EngineLog.Error(status);
    }

    /// <summary>
    /// Each call stamps the record with a new GUID as device ID, so two exports of the same game
    /// differ in that field.
    /// </summary>
    private string ToSupportRecord(TSaveGame game) =>
        SaveManagerInstance.SaveDataToString(
            game,
            new Metadata(SaveManagerInstance.CurrentAppVersion, SaveManagerInstance.MinAppVersion)
            {
                SavingDeviceName = "Vornick Software Support",
                SavingDeviceID = Guid.NewGuid().ToString(),
            }
        );
}
