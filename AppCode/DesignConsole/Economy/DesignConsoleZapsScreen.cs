/*
 * Lets a tester award, spend and expire Zaps while watching the stored spending history. The
 * screen subscribes to the history event when pushed and unsubscribes when popped; each event
 * rewrites the summary text and rebuilds the controls. It also remembers which time windows it
 * asked the manager to observe, so that it can release them on leaving.
 */
using Engine.Injection;
using Lattix.Saving;
using PDLX.Currencies;
using PDLX.SaveData;

namespace PDLX.DesignConsole.Economy;

/// <summary>Awards and spends Zaps, and watches their spending history.</summary>
public sealed class DesignConsoleZapsScreen : SaveGameCheatScreen
{
    private const string Source = "Design Console";

    /// <summary>
    /// Holds the windows that this screen has started observing. Every change must be matched by a
    /// Begin or Stop call on the manager, as OnPop releases only what is listed here.
    /// </summary>
    private readonly HashSet<TimeSpan> observedWindows = [];
    private string historyMessage = "";

    private HistoricalOccurrenceSequence History => Data.Player.ZapsSpentHistory;

    [InjectedProperty]
    private CurrencyManager Currencies { get; set; } = null!;

    [InjectedProperty]
    private ZapManager Zaps { get; set; } = null!;

    public override void OnPush()
    {
        Zaps.ZapHistoryChanged += UpdateZapHistory;
        base.OnPush();
    }

    public override void OnPop()
    {
        // Without this the manager would go on calling a screen that has left the stack, and keep
        // it alive.
        Zaps.ZapHistoryChanged -= UpdateZapHistory;
        foreach (var window in observedWindows)
            Zaps.StopObservingTimeSpan(window);
        // Emptied so that the buttons read "Listen" again if the same screen is pushed once more.
        observedWindows.Clear();
    }

    protected override void Build()
    {
        var zaps = Currencies.GetCurrency(CurrencyType.Zaps);
        AddText("Zaps Owned", () => $"{zaps.DisplayBalance}");
        AddAction("Add 1 Zap", () => zaps.AwardInGame(1, Source));
        AddText("Zaps History");
        AddAction("Spend 1 Zap", () => Currencies.GetSpendable(zaps, 1, Source).Spend());
        AddAction("Clean", Clean);
        AddListenButton(seconds: 5);
        AddListenButton(seconds: 10);
        // The handlers run on a later click, after this loop has ended, so removing an entry does
        // not disturb the enumeration. The rebuild then drops its line.
        foreach (var entry in History.Entries)
        {
            AddText($"{entry.Timestamp:G}");
            AddAction("Delete (No Automatic Stat Update)", () => History.Entries.Remove(entry));
        }

        AddText(() => historyMessage);
    }

    private void AddListenButton(int seconds)
    {
        var window = TimeSpan.FromSeconds(seconds);
        AddAction($"{(observedWindows.Contains(window) ? "Stop listening" : "Listen")} for {seconds}-second expiration", Switch);

        void Switch()
        {
            // Remove returns true only if the window was being observed, so one call both tests
            // and clears the state. The rebuild after the click changes the caption.
            if (observedWindows.Remove(window))
            {
                Zaps.StopObservingTimeSpan(window);
                return;
            }

            observedWindows.Add(window);
            Zaps.BeginObservingTimeSpan(window);
        }
    }

    private void Clean()
    {
        Zaps.CleanZapsHistory();
        // Cleared after the clean-up, so a summary written by an event raised during that call is
        // wiped too.
        historyMessage = "";
    }

    private void UpdateZapHistory()
    {
        historyMessage =
            $"Recent zaps:\n\tlast 5 seconds: {Zaps.GetZapsSpentInTimeWindow(TimeSpan.FromSeconds(5))}"
            + $"\n\tlast 10 seconds: {Zaps.GetZapsSpentInTimeWindow(TimeSpan.FromSeconds(10))}"
            + $"\n\tlast 4 hours: {Zaps.GetZapsSpentInTimeWindow(TimeSpan.FromHours(4))}";
        Rebuild();
    }
}
