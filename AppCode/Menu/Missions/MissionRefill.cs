/*
 * Shows the state of the daily refill. Refresh is called by DailyMissionsScreen when the board
 * changes, while the countdown is updated every frame.
 */
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using PDLX.Kit.Controls;
using PDLX.Missions;

namespace PDLX.Menu.Missions;

/// <summary>The countdown to the next daily missions, the number of free slots, and the button that buys a refill.</summary>
public sealed class MissionRefill : Component, IInjectOnLoad
{
    /// <summary>
    /// Passed by reference on each update. It starts at a value that no countdown has, so the first
    /// update cannot match it.
    /// </summary>
    private TimeSpan displayedTime = TimeSpan.MinValue;

    public required Label Timer { get; init; }

    public required Label FreeSlots { get; init; }

    public required GameButton RefillButton { get; init; }

    public required Label RefillButtonText { get; init; }

    [InjectedProperty]
    private MissionsController Controller { get; set; } = null!;

    public void Refresh()
    {
        var panel = Controller.GetDailyMissionScreenViewModel();
        var slots = Controller.GetMissionBoardViewModel();
        RefillButton.Style = panel.CanRefill ? ButtonStyle.Spend : ButtonStyle.Default;
        RefillButtonText.Text = panel.RefillButtonText;
        // Null entries are the free slots: a board of four with one null reads "1 / 4".
        FreeSlots.Text = $"Free slots <color=white><b>{slots.Count(static slot => slot is null)} / {slots.Count}</b></color>";
    }

    public void RefillClicked() => Controller.RefillDailyMissions();

    protected override void Update() => Timer.Text = Controller.GetFormattedTimeUntilDailyMissionRefill(Timer.Text, ref displayedTime);
}
