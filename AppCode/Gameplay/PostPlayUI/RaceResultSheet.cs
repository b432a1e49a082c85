/*
 * Copies a RaceSlip into the controls of the result page: the plates, then the rows, then the
 * feed.
 */
using Engine.UI;
using PDLX.Kit.Controls;

namespace PDLX.Gameplay.PostPlayUI;

/// <summary>Fills in who has raced, and prints what they did.</summary>
public sealed class RaceResultSheet : UiComponent, IRaceSlipPrinter
{
    public required TimeSlip TimeSlip { get; set; }

    public required DriverPlate Player { get; set; }

    public required DriverPlate Opponent { get; set; }

    public void Print(RaceSlip slip)
    {
        Player.Show(slip.Player, slip.HasPlayerWon);
        Opponent.Show(slip.Opponent, !slip.HasPlayerWon);
        // Pairs by position and stops at the shorter list, so the rows must stand in the order of
        // the lines.
        foreach (var (row, line) in TimeSlip.Rows.Zip(slip.Lines))
        {
            (row.Left.Text, row.Right.Text) = (line.Player, line.Opponent);
            // A tie or a missing value marks neither side.
            row.Best = line.IsPlayerBetter switch
            {
                true => row.Left,
                false => row.Right,
                null => null,
            };
        }

        TimeSlip.Feed();
    }
}
