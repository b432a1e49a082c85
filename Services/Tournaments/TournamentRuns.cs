/*
 * Keeps one run per player and tournament and moves it between states. Start makes it Active,
 * Pause and Resume switch between Active and Paused, Finish ends it as Submitted and Cancel as
 * Canceled. Each move reads the latest run, checks its state and replaces the whole row through
 * Store.
 */
using System.Text.Json;
using Lattix.Util.Net.Services.Tournaments;
using PDLX.Server.Identity;
using RunState = Lattix.Util.Net.Services.Tournaments.TournamentRunInvalidStateException.TournamentRunServerState;

namespace PDLX.Server.Tournaments;

/// <summary>A player's latest run in one tournament. It can be paused on one device and resumed on another.</summary>
internal sealed class TournamentRuns(ServiceContext context, Tournament tournament, string player)
{
    public const string Schema = """
        CREATE TABLE tournament_runs (tournament TEXT NOT NULL, player TEXT NOT NULL, run TEXT NOT NULL, PRIMARY KEY (tournament, player));
        """;

    private const int MaxDataLength = 64 * 1024;
    private const int MaxPreviewLength = 256;

    /// <summary>Null unless the run is paused.</summary>
    public string? Preview => Latest is { State: RunState.Paused } run ? run.Preview : null;

    private Run? Latest =>
        context.Db.Find<Run>($"SELECT run FROM tournament_runs WHERE tournament = {tournament.ID} AND player = {player}");

    /// <summary>
    /// An open run must be finished or canceled first. Otherwise the new run takes over the row, so
    /// a closed run is not kept once the next has started.
    /// </summary>
    public Run Start() =>
        Latest is { State: RunState.Active or RunState.Paused } open
            ? throw InvalidState(open)
            : Store(new Run(Secrets.CreateID(), Secrets.CreateID(), RunState.Active));

    public void Pause(Pausing pausing)
    {
        var run = Require(RunState.Active);
        if (pausing.RunToken != run.RunToken)
            throw new RefusalException(TournamentErrorCodes.RunInvalidToken, "It is not the token of the active run.");
        // This counts the characters of the JSON as it was sent, including its white space, not
        // bytes.
        if (pausing.RunData.GetRawText().Length > MaxDataLength)
            throw new RefusalException(TournamentErrorCodes.RunDataTooBig, $"The limit is {MaxDataLength}.");
        if (pausing.Preview.Length > MaxPreviewLength)
            throw new RefusalException(TournamentErrorCodes.PreviewTooBig, $"The limit is {MaxPreviewLength}.");

        // The ID and the token stay as they were; only the state, the data and the preview change.
        Store(run with { State = RunState.Paused, RunData = pausing.RunData, Preview = pausing.Preview });
    }

    /// <summary>
    /// The new token shuts out the device that paused the run: if it still holds the old one, its
    /// next Pause fails with RunInvalidToken. The returned run carries the saved data, from which
    /// the other device can go on.
    /// </summary>
    public Run Resume() => Store(Require(RunState.Paused) with { State = RunState.Active, RunToken = Secrets.CreateID() });

    /// <summary>
    /// A paused run must be resumed before it can be finished. A null ID matches no run, so Close
    /// refuses it.
    /// </summary>
    public void Finish(string? runID) => Close(Require(RunState.Active), runID, RunState.Submitted);

    public void Cancel(string runID) => Close(Require(RunState.Active, RunState.Paused), runID, RunState.Canceled);

    // The game reads the run and its state out of this wording.
    private static RefusalException InvalidState(Run run) =>
        new(TournamentErrorCodes.RunInvalidState, $"'Tournament run {run.RunID} in invalid state: {run.State}'");

    /// <summary>
    /// Separates two failures: no run at all gives RunNotFound, while a run in any state not listed
    /// gives RunInvalidState with its ID and state.
    /// </summary>
    private Run Require(params RunState[] states)
    {
        var run = Latest ?? throw new RefusalException(TournamentErrorCodes.RunNotFound, "The player has no run.");
        return states.Contains(run.State) ? run : throw InvalidState(run);
    }

    private void Close(Run run, string? runID, RunState state)
    {
        if (runID != run.RunID)
            throw new RefusalException(TournamentErrorCodes.RunMismatch, "It is not the player's current run.");

        // A new record instead of a copy with "with" drops the run data and the preview, which a
        // closed run no longer needs.
        Store(new Run(run.RunID, run.RunToken, state));
    }

    private Run Store(Run run)
    {
        context.Db.Execute($"REPLACE INTO tournament_runs VALUES ({tournament.ID}, {player}, {run})");
        return run;
    }

    public sealed record Run(string RunID, string RunToken, RunState State, JsonElement? RunData = null, string? Preview = null);

    public sealed record Pausing(string RunToken, JsonElement RunData, string Preview);
}
