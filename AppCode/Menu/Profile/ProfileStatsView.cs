/*
 * Writes a player's figures into labels: three highlighted ones and a list of titled rows. The
 * Stats table holds a title and a reader for each row; the page's template makes one label per
 * entry from it, and Show pairs them again by position. Adding a row therefore takes one new entry
 * in the table.
 */
using Engine.UI.Graphics;
using PDLX.Teams;

namespace PDLX.Menu.Profile;

/// <summary>The figures of a player's profile.</summary>
public sealed class ProfileStatsView : Component
{
    /// <summary>
    /// The order here is the order of the rows, and Amounts must follow it.
    /// </summary>
    public static readonly (string Title, Func<TeamMemberData, string> Read)[] Stats =
    [
        ("Races Won", static data => $"{data.RacesWon:N0}"),
        ("Perfect Shifts", static data => $"{data.PerfectShifts:N0}"),
        ("Perfect Revs", static data => $"{data.PerfectRevs:N0}"),
        ("Perfect Races", static data => $"{data.PerfectRaces:N0}"),
        ("RTs Under 50ms", static data => $"{data.ReactionTimesUnder50ms:N0}"),
        ("Cars Owned", CarsOwned),
        ("Total Car Levels", static data => $"{data.TotalCarLevels:N0}"),
        ("Parts Owned", PartsOwned),
        ("Total Part Levels", static data => $"{data.TotalPartLevels:N0}"),
        ("Wins with 50s Cars", static data => $"{data.WinsWith50sCars:N0}"),
        ("Wins with 60s Cars", static data => $"{data.WinsWith60sCars:N0}"),
        ("Wins with 70s Cars", static data => $"{data.WinsWith70sCars:N0}"),
        ("Wins with 80s Cars", static data => $"{data.WinsWith80sCars:N0}"),
        ("Wins with 90s Cars", static data => $"{data.WinsWith90sCars:N0}"),
        ("Wins with Modern Cars", static data => $"{data.WinsWithModernCars:N0}"),
    ];

    public required Label LadderRankText { get; init; }

    public required Label PartsOwnedText { get; init; }

    public required Label CarsOwnedText { get; init; }

    /// <summary>One for each of <see cref="Stats"/>.</summary>
    public required Label[] Amounts { get; init; }

    public void Show(TeamMemberData data)
    {
        LadderRankText.Text = $"{data.LadderRank:N0}";
        PartsOwnedText.Text = PartsOwned(data);
        CarsOwnedText.Text = CarsOwned(data);
        // Zip stops at the shorter side, so a missing label would drop the last figures without an
        // error.
        foreach (var (stat, amount) in Stats.Zip(Amounts))
            amount.Text = stat.Read(data);
    }

    /// <summary>
    /// Shared by the highlighted figure and the list, so both read alike: 12 of 1500 gives
    /// "12/1,500" in an English culture.
    /// </summary>
    private static string CarsOwned(TeamMemberData data) => $"{data.CarsOwned:N0}/{data.CarsOwnable:N0}";

    private static string PartsOwned(TeamMemberData data) => $"{data.PartsOwned:N0}/{data.PartsOwnable:N0}";
}
