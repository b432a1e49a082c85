/*
 * Derives tournaments from the calendar instead of storing them: the Monday of the start gives the
 * ID, and the ID parses back to that Monday. The Require methods build on one another, from known
 * to started to running, each with its own error code, so a caller gets the first condition that
 * fails.
 */
using System.Globalization;
using Lattix.Util.Net.Services.Tournaments;

namespace PDLX.Server.Tournaments;

/// <summary>A tournament for single players. One runs every week, from Monday 00:00 UTC; the highest score wins.</summary>
internal sealed record Tournament(DateTime Start)
{
    private const string IDFormat = "'weekly-'yyyy-MM-dd";

    private static readonly TimeSpan Length = TimeSpan.FromDays(7);

    public string ID => Start.ToString(IDFormat, CultureInfo.InvariantCulture);

    public DateTime End => Start + Length;

    /// <summary>This week's tournament and the next.</summary>
    public static Tournament[] GetAnnounced(DateTime now)
    {
        // DayOfWeek counts from Sunday as 0; adding 6 modulo 7 turns it into the days since
        // Monday. Monday gives 7 % 7 = 0, Wednesday 9 % 7 = 2 and Sunday 6, so Sunday still
        // belongs to the week that began six days before.
        var monday = now.Date.AddDays(-(((int)now.DayOfWeek + 6) % 7));
        return [new Tournament(monday), new Tournament(monday + Length)];
    }

    /// <returns>Null unless it has been announced.</returns>
    public static Tournament? Find(string id, DateTime now) =>
        DateTime.TryParseExact(
            id,
            IDFormat,
            CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal,
            out var start
        )
        && start.DayOfWeek == DayOfWeek.Monday
        && start <= now + Length
            ? new Tournament(start)
            : null;

    /// <summary>
    /// Past tournaments are found as well, since Find limits only the future: on a Wednesday the
    /// coming Monday lies within seven days, the one after it does not.
    /// </summary>
    public static Tournament Require(string id, DateTime now) =>
        Find(id, now) ?? throw new RefusalException(TournamentErrorCodes.NotFound, "There is no such tournament.");

    public static Tournament RequireStarted(string id, DateTime now) =>
        Require(id, now) is var tournament && tournament.Start <= now
            ? tournament
            : throw new RefusalException(TournamentErrorCodes.NotStarted, $"It starts at {tournament.Start:O}.");

    /// <summary>
    /// The end is exclusive: at that very instant this tournament is over and the next has started.
    /// </summary>
    public static Tournament RequireRunning(string id, DateTime now) =>
        RequireStarted(id, now) is var tournament && now < tournament.End
            ? tournament
            : throw new RefusalException(TournamentErrorCodes.NotActive, $"It ended at {tournament.End:O}.");

    public TournamentInfo.TournamentServiceState GetState(DateTime now) =>
        now < Start ? TournamentInfo.TournamentServiceState.pending
        : now < End ? TournamentInfo.TournamentServiceState.running
        : TournamentInfo.TournamentServiceState.ended;
}
