using Lattix.Saving;
using Lattix.Util.Time;
using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.SaveData;

namespace PDLX.Currencies;

/// <summary>Remembers when Zaps were spent, so that formulas can ask how often it happened lately.</summary>
public sealed class ZapManager(
    SaveData.GameData gameData,
    ITimeSource timeSource,
    ScheduledAction.Builder scheduler,
    AppConfiguration configuration
)
{
    private const string CountFunction = "@ZapsSpentInLastXHours";

    private readonly HistoricalOccurrenceSequence history = gameData.Player.ZapsSpentHistory;
    private readonly Dictionary<TimeSpan, int> observerCounts = [];
    private readonly Dictionary<TimeSpan, ScheduledAction> expirations = [];

    /// <summary>Zaps were spent, or a spend has left a time window that is being observed.</summary>
    public event Action? ZapHistoryChanged;

    public void BecomeCurrentGame()
    {
        CleanZapsHistory();
        ScheduleAllZapExpirations();
        EvaluatorFunctions.RemoveFunction(CountFunction);

        // A parsed formula outlives a reload of the save, so the function asks the save game of its context first.
        EvaluatorFunctions.AddFunction(
            CountFunction,
            (EvaluatorVariables? context, double hours) =>
                (double)(context.GetSaveGame()?.Resolve<ZapManager>() ?? this).GetZapsSpentInTimeWindow(TimeSpan.FromHours(hours)),
            constant: false
        );
    }

    public void ResignCurrentGame()
    {
        foreach (var expiration in expirations.Values)
            expiration.Cancel();
        expirations.Clear();
        EvaluatorFunctions.RemoveFunction(CountFunction);
    }

    public int GetZapsSpentInTimeWindow(TimeSpan maxAge) => GetSpendsWithin(maxAge).Count();

    public void RecordZapSpent()
    {
        history.RecordEntry(timeSource.Now);
        ZapHistoryChanged?.Invoke();
        ScheduleAllZapExpirations();
    }

    /// <summary>Each call needs its own <see cref="StopObservingTimeSpan"/>.</summary>
    public void BeginObservingTimeSpan(TimeSpan maxAge)
    {
        if (observerCounts.TryAdd(maxAge, 1))
            ScheduleZapExpirationForTimeWindow(maxAge);
        else
            observerCounts[maxAge]++;
    }

    public void StopObservingTimeSpan(TimeSpan maxAge)
    {
        if (!observerCounts.Remove(maxAge, out var count))
            return;

        if (count > 1)
            observerCounts[maxAge] = count - 1;
        else
            CancelExpiration(maxAge);
    }

    /// <summary>Drops the spends that are too old or too many to be remembered.</summary>
    public void CleanZapsHistory()
    {
        if (
            configuration.CurrencyConfiguration.HistoryConfigurations.Find(static limits => limits.CurrencyType == CurrencyType.Zaps) is
            { } limits
        )
            history.Clean(limits.MaxCount, limits.MaxAge, timeSource.Now);
    }

    private IEnumerable<DateTime> GetSpendsWithin(TimeSpan maxAge)
    {
        var now = timeSource.Now;
        return history.Entries.Select(static entry => entry.Timestamp).Where(spent => now - spent <= maxAge);
    }

    private void ScheduleAllZapExpirations()
    {
        foreach (var window in observerCounts.Keys)
            ScheduleZapExpirationForTimeWindow(window);
    }

    private void ScheduleZapExpirationForTimeWindow(TimeSpan maxAge)
    {
        CancelExpiration(maxAge);

        // A spend of exactly the window's age still counts, so it leaves one tick later.
        if (GetSpendsWithin(maxAge).Min(static spent => (DateTime?)spent) is { } oldest)
            expirations[maxAge] = scheduler.Build(() => OnSpendExpired(maxAge), (oldest + maxAge).AddTicks(1));
    }

    private void OnSpendExpired(TimeSpan maxAge)
    {
        ScheduleZapExpirationForTimeWindow(maxAge);
        ZapHistoryChanged?.Invoke();
    }

    private void CancelExpiration(TimeSpan maxAge)
    {
        if (expirations.Remove(maxAge, out var expiration))
            expiration.Cancel();
    }
}
