/*
 * Builds a debug view that deals daily missions into the save, steps the active ones on and shows
 * the refill timing. Build first adds a button per dealable mission, then calls one helper each
 * for the active slots, the beginner missions and the timing. Dealing and clearing go through the
 * model, refills and progress through the controller, while the two reset buttons for the beginner
 * index and refill time write to the save directly.
 */
using Engine.Injection;
using Lattix.Util.Time;
using PDLX.Missions;

namespace PDLX.DesignConsole.Career.Missions;

/// <summary>Deals, advances and clears daily missions, and shows when they are refilled.</summary>
public sealed class DesignConsoleDailyMissionsScreen() : MissionCheatScreen("Daily Missions")
{
    private const int CountdownUnits = 3;

    private MissionDatabase Catalogue => Configuration.Missions;

    [InjectedProperty]
    private ITimeSource Time { get; set; } = null!;

    protected override void Build()
    {
        // Missions of other types get no deal button. The numbers on the buttons count this
        // filtered sequence, so they are not positions in the catalogue.
        var dealable = Catalogue.Where(static mission => mission.MissionType is MissionType.Easy or MissionType.Hard);
        foreach (var (index, mission) in dealable.Index())
            AddAction(
                $"\t{index + 1}. {mission.Text} ({mission.MissionType}) - Weight: {mission.Weight}",
                () => Model.AddActiveDailyMission(mission)
            );

        AddActiveMissions();
        AddSection("=== ACTIONS ===");
        AddAction("Manual Refill", Controller.RefillDailyMissions);
        AddAction("Clear Active Missions", Model.ClearActiveDailyMissions);
        AddBeginnerMissions();
        AddTiming();
    }

    private void AddActiveMissions()
    {
        AddSection("=== ACTIVE MISSIONS ===");
        // A slot may be null, so the entries are counted by content: three slots with one empty
        // count as 2.
        AddText($"Active missions: {Save.ActiveDailyMissions.Count(static slot => slot is not null)}/{Catalogue.MaxDailyMissionSlots}");
        foreach (var (index, slot) in Save.ActiveDailyMissions.Index())
        {
            if (slot is null)
                AddText($"\t{index + 1}. [Empty Slot]");
            else
                AddProgressButton(index + 1, slot);
        }
    }

    private void AddBeginnerMissions()
    {
        var missions = Catalogue.BeginnerDailyMissions;
        // The index doubles as the number of claimed missions: at 2, positions 0 and 1 read
        // CLAIMED and the rest PENDING.
        var claimed = Save.BeginnerDailyMissionIndex;
        AddSection("=== BEGINNER MISSIONS ===");
        AddText(missions.Length == 0 ? "No beginner missions configured" : $"Progress: {claimed}/{missions.Length}");
        foreach (var (index, mission) in missions.Index())
            AddText($"\t{index + 1}. {mission.Text} ({mission.MissionType}) - {(index < claimed ? "CLAIMED" : "PENDING")}");
        AddAction("Reset Beginner Mission Index", () => Save.BeginnerDailyMissionIndex = 0);
    }

    private void AddTiming()
    {
        // The text callback captures these two locals, so the last text and time carry over from
        // one evaluation to the next and are handed back to the model. Declared inside the
        // callback, they would start empty each time.
        var countdown = "";
        var shownTime = TimeSpan.Zero;
        var today = Time.Now.Date;
        AddSection("=== TIMING INFO ===");
        AddText(() =>
            countdown = Model.GetFormattedTimeUntilDailyMissionRefill("Time until refill: {1}", countdown, ref shownTime, CountdownUnits)
        );
        AddText($"Refill times: {string.Join(", ", Catalogue.RefillHours.Select(hour => $"{today}{TimeSpan.FromHours(hour)}"))}");
        AddText($"Last refill: {Save.LastDailyMissionRefillTime}");
        AddAction("Reset Last Refill Time", () => Save.LastDailyMissionRefillTime = DateTime.MinValue);
    }
}
