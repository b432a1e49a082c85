/*
 * Reports loading tips and the tips dialog to the backend. Each call stands alone: the class holds
 * no state, so the caller supplies the page index and the number of pages viewed. A missing dialog
 * tip is sent as an empty string, which keeps the key present in each event.
 */
using Lattix.Analytics;
using Lattix.Util.Text;

namespace PDLX.Analytics;

/// <summary>Analytics events for loading tips and the tips dialog.</summary>
public static class AnalyticsTipsEvents
{
    /// <summary>
    /// Limit passed to MaxSubstring for the tip of a loading event; the log line and the dialog
    /// events carry the tip as given.
    /// </summary>
    private const int MaxTipLength = 50;

    /// <param name="auto">True when the tip rotated by itself, false when the player asked for it.</param>
    public static void LoadingTipShown(string tip, int playerLevel, bool auto)
    {
        Log.D($"loading tip shown: {tip} (auto: {auto})");
        BackendEvents.Send(
            "Loading Tip Shown",
            new()
            {
                ["tip"] = tip.MaxSubstring(MaxTipLength),
                ["playerLevel"] = playerLevel,
                ["auto"] = auto,
            }
        );
    }

    public static void TipPopupShown(string? tip, string? source)
    {
        Log.D($"tip popup shown: {tip} ({source})");
        BackendEvents.Send("Tip Popup Shown", new() { ["tip"] = tip ?? "", ["source"] = source ?? "" });
    }

    /// <param name="direction">"previous" or "next".</param>
    public static void TipPopupCycled(string? tip, string direction, int pageIndex) =>
        BackendEvents.Send(
            "Tip Popup Cycled",
            new()
            {
                ["tip"] = tip ?? "",
                ["direction"] = direction,
                ["pageIndex"] = pageIndex,
            }
        );

    public static void TipPopupDismissed(string? tip, int pagesViewed)
    {
        Log.D($"tip popup dismissed: {tip} (pagesViewed: {pagesViewed})");
        BackendEvents.Send("Tip Popup Dismissed", new() { ["tip"] = tip ?? "", ["pagesViewed"] = pagesViewed });
    }
}
