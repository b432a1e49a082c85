/*
 * Fills one shared slip by walking its rows and SlipLine.All in step, so a row's position decides
 * which figure it prints.
 */
using Engine.Injection;
using Lattix.DependencyInjection;
using PDLX.Kit.Controls;
using PDLX.Menu;
using static PDLX.Gameplay.PostPlayUI.PostPlayUIModel;

namespace PDLX.Gameplay.PostPlayUI;

/// <summary>Prints the figures of both drivers side by side, and marks the better one of each line.</summary>
public sealed class PostPlayTwoPlayerStatsUI : Component, IInjectOnLoad
{
    public required TimeSlip Slip { get; init; }

    [InjectedProperty]
    private Settings Settings { get; set; } = null!;

    public void Set(StatsPlayerInfo left, StatsPlayerInfo right)
    {
        // Zip stops at the shorter list, so a missing row drops its line silently.
        foreach (var (row, line) in Slip.Rows.Zip(SlipLine.All))
        {
            row.Left.Text = line.Write(left, Settings.SpeedometerUnitsImperial);
            row.Right.Text = line.Write(right, Settings.SpeedometerUnitsImperial);
            // Null marks neither side, and also clears a mark left on the row by an earlier race.
            row.Best = line.IsLeftBetter(left, right) switch
            {
                true => row.Left,
                false => row.Right,
                null => null,
            };
        }
    }
}
