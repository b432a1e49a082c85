/*
 * Announces balance changes to the rest of the game, to analytics and to the issue log.
 * CurrencyGained and CurrencySpent post a notification at once, then either log the change or add
 * it to a pending sum per source, and finally post the new balance. The pending sums are logged
 * when they reach the source's limit or when SendPendingCurrencyChangeEventsNow runs, on pause and
 * when the game stops being current. The running totals of outside services enter through the
 * UpdateTotal methods, which turn a total into a change.
 */
using Engine.Json;
using Lattix.Analytics;
using Lattix.Util.Notifications;

namespace Lattix.Saving;

/// <summary>Change notifications and logging. Small changes from one source are combined before they are logged.</summary>
public sealed partial class Currency
{
    /// <summary>
    /// Sums by source that are still below their limit and not logged yet. The key holds no source
    /// type, so only in-game gains may go in here.
    /// </summary>
    private readonly Dictionary<string, int> pendingCurrencyGainedAmounts = [];
    private readonly Dictionary<string, int> pendingCurrencySpentAmounts = [];

    public enum CurrencyChangeType
    {
        SpendSuccess = 0,
        SpendFail = 1,
        GainSuccess = 2,
        GainFail = 3,
    }

    /// <summary>Announces a gain that has been stored already.</summary>
    public void CurrencyGained(string? source, CurrencySourceType sourceType, int amount)
    {
        // Without a source, neither the gain notification nor a log entry is made; only the
        // balance is posted.
        if (!string.IsNullOrEmpty(source))
        {
            Post(CurrencyGainedNotification, source, amount);
            // Other source types are logged singly, because Flush labels every pending gain as
            // EarnedInGame.
            if (sourceType == CurrencySourceType.EarnedInGame)
                Coalesce(pendingCurrencyGainedAmounts, source, sourceType, amount, CurrencyChangeType.GainSuccess);
            else
                LogCurrencyChange(source, sourceType, amount, CurrencyChangeType.GainSuccess);
        }

        PostBalance();
    }

    /// <summary>Announces a spend that has been stored already.</summary>
    public void CurrencySpent(string? source, int amount)
    {
        if (!string.IsNullOrEmpty(source))
        {
            Post(CurrencySpentNotification, source, amount);
            // The source type only fills the parameter here: the logging of a spend doesn't use
            // it.
            Coalesce(pendingCurrencySpentAmounts, source, CurrencySourceType.Purchased, amount, CurrencyChangeType.SpendSuccess);
        }

        PostBalance();
    }

    public void LogCurrencyChange(string? source, CurrencySourceType sourceType, int amount, CurrencyChangeType changeType)
    {
        if (string.IsNullOrEmpty(source))
            source = "[no source]";
        // Failed attempts skip analytics and appear only in the issue log below.
        if (changeType == CurrencyChangeType.SpendSuccess)
            LattixAnalyticsEvents.CurrencySpent(type, source, amount);
        else if (changeType == CurrencyChangeType.GainSuccess)
            LattixAnalyticsEvents.CurrencyGained(type, source, sourceType, amount);

        var verb = changeType switch
        {
            CurrencyChangeType.SpendSuccess => "Spending",
            CurrencyChangeType.SpendFail => "Can't spend",
            CurrencyChangeType.GainSuccess => "Gaining",
            _ => "Can't gain",
        };
        // The balance is the one at the time of logging, so for a combined entry it can already
        // include changes from other sources.
        IssueManager.LogIssue(IssueType.Purchases, $"{verb} {amount} {type}. Source: {source}\n{GetBalanceString()}");
    }

    public void SendPendingCurrencyChangeEventsNow()
    {
        Flush(pendingCurrencyGainedAmounts, CurrencySourceType.EarnedInGame, CurrencyChangeType.GainSuccess);
        Flush(pendingCurrencySpentAmounts, CurrencySourceType.Purchased, CurrencyChangeType.SpendSuccess);
    }

    /// <summary>How the balance comes about, for the log.</summary>
    public string GetBalanceString()
    {
        var current = type.GetConfiguration();
        // A disabled offer source is shown as 0, matching Balance, which leaves it out.
        return $"Earned In Game = {currencyData.GetEarned(type)}; Brannoc = {transactionCurrency.GetBrannocMergedCurrency(type)}; "
            + $"Local Transactions = {transactionCurrency.GetCurrency(type)}; "
            + $"Local Offerwall = {(current.Offerwall ? transactionCurrency.GetOfferwallMergedCurrency() : 0)}; "
            + $"Local OfferNetwork = {(current.OfferNetwork ? transactionCurrency.GetOfferNetworkMergedCurrency() : 0)}, "
            + $"Spent = {currencyData.GetSpent(type)}; Final balance: {Balance}";
    }

    // Running totals of services outside the game

    public void UpdateTotalAwardedFromOfferwallOffers(int total)
    {
        // Checked first, so that a currency without this source throws before the total is stored.
        CheckSource(type.GetConfiguration().Offerwall, "by completing the offerwall's offers");
        LogOffer("Offerwall", CurrencySourceType.EarnedFromOfferwall, transactionCurrency.SetOfferwallTotal(total));
    }

    public void UpdateTotalAwardedFromOfferNetworkOffers(int total)
    {
        CheckSource(type.GetConfiguration().OfferNetwork, "by completing the offer network's offers");
        LogOffer("Offer network", CurrencySourceType.EarnedFromOfferNetwork, transactionCurrency.SetOfferNetworkTotal(total));
    }

    public void UpdateTotalAwardedFromBrannoc(int total)
    {
        const string Source = "Brannoc currency service";
        CheckSource(config.Brannoc, "from Brannoc");
        // The change can go either way: -30 is announced as a spend of 30. Gains from here are
        // logged at once, while spends may be combined.
        var change = transactionCurrency.SetBrannocTotal(type, total);
        if (change > 0)
            CurrencyGained(Source, CurrencySourceType.EarnedFromBrannoc, change);
        else if (change < 0)
            CurrencySpent(Source, -change);
    }

    private void CheckSource(bool isEnabled, string way)
    {
        if (!isEnabled)
            throw new InvalidOperationException($"{type} cannot be obtained {way}");
    }

    private void LogOffer(string source, CurrencySourceType sourceType, int increase)
    {
        // A total that brings no increase leaves no entry, so repeating the same update doesn't
        // fill the log.
        if (increase > 0)
            LogCurrencyChange(source, sourceType, increase, CurrencyChangeType.GainSuccess);
    }

    private void Coalesce(
        Dictionary<string, int> pending,
        string source,
        CurrencySourceType sourceType,
        int amount,
        CurrencyChangeType changeType
    )
    {
        // With a limit of 100, gains of 40, 40 and 30 leave 40, then 80 pending, and the third
        // logs 110 as one entry. A source without a limit gets 0, so its changes are logged
        // immediately.
        var sum = pending.GetValueOrDefault(source) + amount;
        if (sum < config.EventCoalescingLimit.GetValueOrDefault(source))
        {
            pending[source] = sum;
            return;
        }

        // Removing the sum makes the next change start from zero; otherwise the logged amount
        // would be counted again.
        pending.Remove(source);
        LogCurrencyChange(source, sourceType, sum, changeType);
    }

    private void Flush(Dictionary<string, int> pending, CurrencySourceType sourceType, CurrencyChangeType changeType)
    {
        foreach (var (source, amount) in pending)
            LogCurrencyChange(source, sourceType, amount, changeType);
        // Clearing after the loop keeps the dictionary unchanged while it is enumerated, and a
        // second flush finds nothing to repeat.
        pending.Clear();
    }

    private void Post(string notification, string source, int amount) =>
        NotificationCenter.DefaultCenter.PostNotification(notification, this, new JsonMap { [AmountKey] = amount, [SourceKey] = source });

    /// <summary>
    /// Relies on the change being stored beforehand, since Balance is computed afresh here for both
    /// listeners and analytics.
    /// </summary>
    private void PostBalance()
    {
        NotificationCenter.DefaultCenter.PostNotification(
            CurrencyBalanceSetNotification,
            this,
            new JsonMap { [AmountKey] = Balance, [TypeKey] = type }
        );
        LattixAnalyticsEvents.SetCurrency(type, Balance);
    }
}
