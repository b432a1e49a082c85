/*
 * Supplies the mission board's slots to the shared logic of MissionsScreen, where a null entry
 * becomes an empty bar.
 */
using PDLX.Missions;

namespace PDLX.Menu.Missions;

/// <summary>The daily slots, with the refill widget.</summary>
public sealed class DailyMissionsScreen : MissionsScreen
{
    public required MissionRefill Refill { get; init; }

    protected override string Tab => "daily";

    protected override IReadOnlyList<MissionInstance?> Missions => Controller.GetMissionBoardViewModel();

    protected override string EmptyText => Texts.EmptyDailyMissionBarTitle;

    /// <summary>
    /// The refill widget counts free slots from the same board, so both are refreshed on each
    /// update event and on enabling.
    /// </summary>
    public override void RefreshScreen()
    {
        Refill.Refresh();
        base.RefreshScreen();
    }

    protected override bool Shows(MissionType type) => type.IsDaily();

    protected override void Subscribe() => Controller.DailyMissionsUpdated += RefreshScreen;

    protected override void Unsubscribe() => Controller.DailyMissionsUpdated -= RefreshScreen;
}
