/*
 * Sends what the player does in the menus as backend events, and logs most of it for debugging.
 * The events of a race choice form a chain: RaceEventsServed creates the selection ID, and the
 * caller must keep it and pass it to the later calls, because nothing is stored here. Lists are
 * flattened into one text. SetUpgradesAvailable differs from the rest: it sets an analytics
 * variable and sends no event.
 */
using Engine.Json;
using Lattix.Analytics;
using Lattix.MessageQueue;
using Lattix.Util.Text;

namespace PDLX.Analytics;

/// <summary>Analytics events for the race choice, the garage, news and the ladder.</summary>
public static class AnalyticsMainMenuEvents
{
    /// <summary>
    /// Must not occur inside an ID, or the joined text could not be split back into the same IDs.
    /// </summary>
    private const char Separator = '|';

    /// <summary>The analytics service's limit for a text value.</summary>
    private const int MaxValueLength = 100;

    /// <returns>A new selection ID, which joins the later events of this choice.</returns>
    public static string RaceEventsServed(IEnumerable<string> raceEventIDs, string? car, bool dieAvailable)
    {
        // Each call makes a new ID, so serving the races again begins a new selection.
        var selectionID = Guid.NewGuid().ToString();
        Log.D($"race events served: {selectionID}");

        var joined = string.Join(Separator, raceEventIDs);
        var parameters = new JsonMap
        {
            ["car"] = car,
            ["raceEventSelectionID"] = selectionID,
            ["dieAvailable"] = dieAvailable,
            ["raceEvents"] = joined.MaxSubstring(MaxValueLength),
        };
        // Text beyond the limit goes into a second parameter, and what is beyond twice the limit
        // is dropped: of 250 characters, 100 go into each and 50 are lost. The cut counts
        // characters, not IDs, so one ID may be divided between the two values. Appending the
        // second value to the first restores it.
        if (joined.Length > MaxValueLength)
            parameters["raceEvents2"] = joined[MaxValueLength..].MaxSubstring(MaxValueLength);

        BackendEvents.Send("Race Events Served", parameters);
        return selectionID;
    }

    public static void RaceEventSelected(string selectedEvent, string? car, string? raceEventSelectionID, bool isLicenseEvent)
    {
        Log.D($"race event selected: {raceEventSelectionID}");
        BackendEvents.Send(
            "Race Event Selected",
            new()
            {
                ["selectedEvent"] = selectedEvent,
                ["car"] = car,
                ["raceEventSelectionID"] = raceEventSelectionID,
            }
        );
        // A license event is reported twice on purpose: as a normal selection above, and as a
        // started license event for the tutorial.
        if (isLicenseEvent)
            AnalyticsTutorialEvents.LicenseEventStarted(selectedEvent);
    }

    /// <summary>
    /// The caller counts the rerolls and names the reason; both are sent as given.
    /// </summary>
    public static void RaceSelectionAbandoned(string? raceEventSelectionID, string dismissReason, int rerollsThisSession)
    {
        Log.D($"race selection abandoned: {raceEventSelectionID} ({dismissReason})");
        BackendEvents.Send(
            "Race Selection Abandoned",
            new()
            {
                ["raceEventSelectionID"] = raceEventSelectionID,
                ["dismissReason"] = dismissReason,
                ["rerollsThisSession"] = rerollsThisSession,
            }
        );
    }

    /// <summary>
    /// The races are joined in the order given, and an empty sequence gives an empty text. The
    /// selection ID ties the die to the list of races that was served under it.
    /// </summary>
    public static void DieSpent(string? car, IEnumerable<string> previousRaces, string? raceEventSelectionID)
    {
        Log.D($"die spent: {raceEventSelectionID}");
        BackendEvents.Send(
            "Die Spent",
            new()
            {
                ["car"] = car,
                ["previousRaces"] = string.Join(Separator, previousRaces),
                ["raceEventSelectionID"] = raceEventSelectionID,
            }
        );
    }

    public static void SponsorshipActivated(string sponsorship)
    {
        Log.D($"sponsorship activated: {sponsorship}");
        BackendEvents.Send("Sponsorship Activated", new() { ["sponsorship"] = sponsorship });
    }

    public static void PartUnlocked(string part)
    {
        Log.D($"part unlocked: {part}");
        BackendEvents.Send("Part Unlocked", new() { ["part"] = part });
    }

    /// <summary>
    /// Uses the same two keys as RestorationProjectCompleted, so a start and its completion can be
    /// matched by project and car. Null is sent as empty text.
    /// </summary>
    public static void RestorationProjectStarted(string? project, string? car)
    {
        Log.D($"restoration project started: {project} -> {car}");
        BackendEvents.Send("Restoration Project Started", new() { ["project"] = project ?? "", ["car"] = car ?? "" });
    }

    public static void RestorationProjectCompleted(string? project, string? car)
    {
        Log.D($"restoration project completed: {project} -> {car}");
        BackendEvents.Send("Restoration Project Completed", new() { ["project"] = project ?? "", ["car"] = car ?? "" });
    }

    /// <param name="additionalParts">Parts that were equipped together with this one.</param>
    public static void PartEquipped(
        string part,
        string? car,
        string? previousPart = null,
        string? partType = null,
        string? source = null,
        IEnumerable<string>? additionalParts = null
    )
    {
        Log.D($"part equipped: {part} (was {previousPart}; via {source})");
        // Part and car are in every event. The optional values are left out when they are null or
        // empty, so a missing key means that the caller gave nothing.
        var parameters = new JsonMap { ["part"] = part, ["car"] = car };
        AddIfGiven("previousPart", previousPart);
        AddIfGiven("partType", partType);
        AddIfGiven("source", source);
        // Null and an empty sequence both join to an empty text, which AddIfGiven then skips. Two
        // parts "a" and "b" give "a|b".
        AddIfGiven("additionalParts", string.Join(Separator, additionalParts ?? []));
        BackendEvents.Send("Part Equipped", parameters);

        void AddIfGiven(string name, string? value)
        {
            if (!string.IsNullOrEmpty(value))
                parameters[name] = value;
        }
    }

    /// <summary>
    /// Null IDs are sent as empty text, so the event has the same four keys every time.
    /// </summary>
    public static void PartDetailOpened(string? part, string? partType, int level, bool canUpgrade)
    {
        Log.D($"part detail opened: {part}");
        BackendEvents.Send(
            "Part Detail Opened",
            new()
            {
                ["part"] = part ?? "",
                ["partType"] = partType ?? "",
                ["level"] = level,
                ["canUpgrade"] = canUpgrade,
            }
        );
    }

    /// <summary>
    /// The two flags cover the whole visit, so the caller has to collect them from opening to
    /// closing.
    /// </summary>
    public static void PartDetailClosed(string? part, bool upgradedThisVisit, bool equippedThisVisit)
    {
        Log.D($"part detail closed: {part} (upgraded: {upgradedThisVisit}, equipped: {equippedThisVisit})");
        BackendEvents.Send(
            "Part Detail Closed",
            new()
            {
                ["part"] = part ?? "",
                ["upgradedThisVisit"] = upgradedThisVisit,
                ["equippedThisVisit"] = equippedThisVisit,
            }
        );
    }

    /// <summary>
    /// A variable holds one current value, so each call replaces the previous count. Call it again
    /// whenever the number changes, also when it falls to zero.
    /// </summary>
    public static void SetUpgradesAvailable(int count) => AnalyticsManager.SetVariable("Upgrades Available", $"{count}");

    public static void PartUpgraded(string part, int level)
    {
        Log.D($"part upgraded: {part}");
        BackendEvents.Send("Part Upgraded", new() { ["part"] = part, ["level"] = level });
    }

    /// <summary>
    /// Reports the complete crew in the given order, not just the member that changed.
    /// </summary>
    public static void CrewSet(IEnumerable<string> crewIDs)
    {
        // Joined once for both the log and the event, so the sequence is enumerated a single time.
        var crew = string.Join(Separator, crewIDs);
        Log.D($"crewSet: {crew}");
        BackendEvents.Send("Crew Set", new() { ["crew"] = crew });
    }

    public static void WrenchSpent(string? car)
    {
        Log.D($"wrench spent: {car}");
        BackendEvents.Send("Wrench Spent", new() { ["car"] = car });
    }

    public static void NewsPopupShown(string popupId)
    {
        Log.D($"news popup shown: {popupId}");
        BackendEvents.Send("News Popup Shown", new() { ["popupId"] = popupId });
    }

    /// <summary>
    /// The result is sent as its ToString text, so changing that text changes the reported reasons.
    /// </summary>
    public static void NewsPopupDismissed(string popupId, DialogResult result)
    {
        Log.D($"news popup dismissed: {popupId} ({result})");
        BackendEvents.Send("News Popup Dismissed", new() { ["popupId"] = popupId, ["dismissReason"] = result.ToString() });
    }

    /// <summary>
    /// Zero is sent as well, so visits with nothing to claim can be told from the others.
    /// </summary>
    public static void LadderScreenOpened(int claimableMilestones)
    {
        Log.D($"ladder screen opened (claimable: {claimableMilestones})");
        BackendEvents.Send("Ladder Screen Opened", new() { ["claimableMilestones"] = claimableMilestones });
    }

    /// <summary>
    /// Carries a single rank, so claiming three milestones takes three calls.
    /// </summary>
    public static void LadderMilestoneClaimed(int milestoneRank)
    {
        Log.D($"ladder milestone claimed: {milestoneRank}");
        BackendEvents.Send("Ladder Milestone Claimed", new() { ["milestoneRank"] = milestoneRank });
    }
}
