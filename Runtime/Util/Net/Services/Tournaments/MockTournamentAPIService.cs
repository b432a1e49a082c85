/*
 * Plays the tournament service in memory. Generic operations find their callback in a dictionary
 * under the type argument of the call, while registering, starting, pausing and cancelling use
 * delegate properties that throw until they are replaced. A method with a counter raises it first,
 * then runs the callback on the caller's thread and wraps the result in a finished task.
 * Tournament infos also pass through WithDates. Callbacks must therefore be installed, for exactly
 * the type that will be asked for, before the code under test runs.
 */
namespace Lattix.Util.Net.Services.Tournaments;

/// <summary>Answers from callbacks that its user installs, without a network, and counts the calls. Failures are thrown at once.</summary>
public sealed class MockTournamentAPIService : ITournamentAPIService
{
    /// <summary>
    /// In these dictionaries the key is the type argument and the value a delegate built on that
    /// same type. The setters keep the two in step, which is what makes the casts in the methods
    /// below hold.
    /// </summary>
    private readonly Dictionary<Type, Delegate> lists = [];
    private readonly Dictionary<Type, Delegate> lookups = [];
    private readonly Dictionary<Type, Delegate> batchLookups = [];
    private readonly Dictionary<Type, Delegate> leaderboards = [];
    private readonly Dictionary<Type, Delegate> submissions = [];
    private readonly Dictionary<Type, Delegate> resumes = [];
    private readonly Dictionary<Type, Delegate> finishes = [];

    public delegate SubmitTournamentScoreResponse SubmitCallback<in TScore>(
        string tournamentID,
        TScore score,
        string? metadata,
        string? guildID
    );

    /// <summary>
    /// Differs from SubmitCallback by the run ID, since finishing a run must name the run.
    /// </summary>
    public delegate SubmitTournamentScoreResponse FinishCallback<in TScore>(
        string tournamentID,
        string runID,
        TScore score,
        string? metadata,
        string? guildID
    );

    public delegate void PauseCallback(string tournamentID, string runToken, string runData, string runPreview, string? guildID);

    /// <summary>
    /// The value is only stored, so a test can read back what was set; the mock's answers do not
    /// depend on it.
    /// </summary>
    public bool UseResponseTimeAsCurrentTime { get; set; }

    public int GetAllTournamentsAsyncCount { get; set; }

    /// <summary>Counts single and batch lookups.</summary>
    public int GetTournamentInfoAsyncCount { get; set; }

    /// <summary>The mock itself never changes it.</summary>
    public int GetTournamentsInfoAsyncCount { get; set; }

    public int GetTournamentLeaderboardAsyncCount { get; set; }

    public int RegisterGuildForTournamentAsyncCount { get; set; }

    public int SubmitTournamentScoreAsyncCount { get; set; }

    public int GetTournamentSocialLeaderboardCount { get; set; }

    public int StartTournamentRunAsyncCount { get; set; }

    public int PauseTournamentRunAsyncCount { get; set; }

    public int ResumeTournamentRunAsyncCount { get; set; }

    public int FinishTournamentRunAsyncCount { get; set; }

    /// <summary>Takes the tournament id and the guild id.</summary>
    public Action<string, string> RegisterGuildForTournamentAction { get; set; } = static (_, _) => throw Unsupported();

    /// <summary>Takes the tournament id and the guild id.</summary>
    public Func<string, string?, TournamentRunIdentifier> StartTournamentRunAction { get; set; } = static (_, _) => throw Unsupported();

    /// <summary>
    /// Until it is replaced, pausing throws NotSupportedException, after the counter has gone up.
    /// </summary>
    public PauseCallback PauseTournamentRunAction { get; set; } = static (_, _, _, _, _) => throw Unsupported();

    /// <summary>Takes the tournament id, the run id and the guild id.</summary>
    public Action<string, string, string?> CancelTournamentRunAction { get; set; } = static (_, _, _) => throw Unsupported();

    /// <summary>
    /// The key is the exact type: a callback set for a derived info type is not found by a call
    /// that asks for TournamentInfo. Setting a second callback for the same type replaces the
    /// first.
    /// </summary>
    public void SetGetAllTournamentsAsyncCallback<TInfo>(Func<TInfo[]> callback) => lists[typeof(TInfo)] = callback;

    public void SetGetTournamentInfoAsyncCallback<TInfo>(Func<string, TInfo> callback) => lookups[typeof(TInfo)] = callback;

    public void SetGetTournamentsInfoAsyncCallback<TInfo>(Func<IEnumerable<string>, TInfo[]> callback) =>
        batchLookups[typeof(TInfo)] = callback;

    public void SetGetTournamentLeaderboardsAsyncCallback<TScore>(Func<string, TournamentLeaderboard<TScore>> callback) =>
        leaderboards[typeof(TScore)] = callback;

    public void SetSubmitTournamentScoreAsync<TScore>(SubmitCallback<TScore> callback) => submissions[typeof(TScore)] = callback;

    public void SetResumeTournamentRunAsync<TData>(Func<string, string?, ResumeTournamentResponseData<TData>> callback) =>
        resumes[typeof(TData)] = callback;

    public void SetFinishTournamentRunAsync<TScore>(FinishCallback<TScore> callback) => finishes[typeof(TScore)] = callback;

    public Task<TInfo[]> GetAllTournamentsAsync<TInfo>()
        where TInfo : TournamentInfo, new()
    {
        // The counter rises before the lookup, so a call that fails is counted as well.
        GetAllTournamentsAsyncCount++;
        // The dictionary is indexed directly, so a missing callback gives a KeyNotFoundException,
        // not the TournamentNotFoundException that Find throws. The array is new on each call, but
        // its elements are the callback's own objects.
        return Task.FromResult(Array.ConvertAll(((Func<TInfo[]>)lists[typeof(TInfo)])(), WithDates));
    }

    public Task<TInfo> GetTournamentInfoAsync<TInfo>(string tournamentID)
        where TInfo : TournamentInfo, new()
    {
        GetTournamentInfoAsyncCount++;
        return Task.FromResult(WithDates(((Func<string, TInfo>)lookups[typeof(TInfo)])(tournamentID)));
    }

    public Task<TInfo[]> GetTournamentsInfoAsync<TInfo>(IEnumerable<string> tournamentIDs)
        where TInfo : TournamentInfo, new()
    {
        // One batch counts as one, whatever the number of IDs: a single lookup followed by a batch
        // of three leaves the counter at 2.
        GetTournamentInfoAsyncCount++;
        // The IDs are passed on as they came, so a lazy sequence runs only when the callback
        // enumerates it.
        return Task.FromResult(
            Array.ConvertAll(((Func<IEnumerable<string>, TInfo[]>)batchLookups[typeof(TInfo)])(tournamentIDs), WithDates)
        );
    }

    public Task<TournamentLeaderboard<TScore>> GetTournamentLeaderboardAsync<TScore>(string tournamentID)
    {
        GetTournamentLeaderboardAsyncCount++;
        // Without a callback for this score type, Find reports the tournament as not found, so the
        // caller meets the same kind of exception as for an unknown tournament.
        var callback = (Func<string, TournamentLeaderboard<TScore>>)Find<TScore>(leaderboards, tournamentID);
        return Task.FromResult(callback(tournamentID));
    }

    /// <summary>
    /// Throws for null too, so neither installing nor removing a processor works with the mock. A
    /// leaderboard reaches the caller just as its callback made it.
    /// </summary>
    public void SetFetchedLeaderboardProcessor<TScore>(Func<TournamentLeaderboard<TScore>, TournamentLeaderboard<TScore>>? processor) =>
        throw Unsupported();

    public Task RegisterGuildForTournamentAsync(string tournamentID, string guildID)
    {
        RegisterGuildForTournamentAsyncCount++;
        // An exception from the action leaves this method directly instead of through the returned
        // task.
        RegisterGuildForTournamentAction(tournamentID, guildID);
        return Task.CompletedTask;
    }

    public Task<SubmitTournamentScoreResponse> SubmitTournamentScoreAsync<TScore>(
        string tournamentID,
        TScore score,
        string? scoreMetadataJson,
        string? guildID
    )
        where TScore : INumber<TScore>
    {
        SubmitTournamentScoreAsyncCount++;
        var callback = (SubmitCallback<TScore>)Find<TScore>(submissions, tournamentID);
        return Task.FromResult(callback(tournamentID, score, scoreMetadataJson, guildID));
    }

    public Task<SocialLeaderboard<TScore>> GetTournamentSocialLeaderboard<TScore>(string tournamentID)
    {
        GetTournamentSocialLeaderboardCount++;
        // No callback can be set for social leaderboards, so each call is counted and then fails.
        throw NotSetUp(tournamentID);
    }

    public Task<TournamentRunIdentifier> StartTournamentRunAsync(string tournamentID, string? guildID)
    {
        StartTournamentRunAsyncCount++;
        return Task.FromResult(StartTournamentRunAction(tournamentID, guildID));
    }

    public Task PauseTournamentRunAsync(string tournamentID, string runToken, string runData, string runPreview, string? guildID)
    {
        PauseTournamentRunAsyncCount++;
        PauseTournamentRunAction(tournamentID, runToken, runData, runPreview, guildID);
        return Task.CompletedTask;
    }

    public Task<ResumeTournamentResponseData<TData>> ResumeTournamentRunAsync<TData>(string tournamentID, string? guildID)
    {
        ResumeTournamentRunAsyncCount++;
        // Keyed by the type of the run data, not of the score. A missing entry gives a
        // KeyNotFoundException.
        var callback = (Func<string, string?, ResumeTournamentResponseData<TData>>)resumes[typeof(TData)];
        return Task.FromResult(callback(tournamentID, guildID));
    }

    public Task<SubmitTournamentScoreResponse> FinishTournamentRunAsync<TScore>(
        string tournamentID,
        string runID,
        TScore score,
        string? scoreMetadataJson,
        string? guildID
    )
        where TScore : INumber<TScore>
    {
        FinishTournamentRunAsyncCount++;
        // The lookup uses a dictionary of its own: a callback set for submitting a score does not
        // answer the finishing of a run.
        var callback = (FinishCallback<TScore>)Find<TScore>(finishes, tournamentID);
        return Task.FromResult(callback(tournamentID, runID, score, scoreMetadataJson, guildID));
    }

    public Task CancelTournamentRunAsync(string tournamentID, string runID, string? guildID)
    {
        // Cancelling has no counter, so a test that wants to see it must record it in the action.
        CancelTournamentRunAction(tournamentID, runID, guildID);
        return Task.CompletedTask;
    }

    /// <summary>Resets the counters and removes the callbacks, except those of the batch lookup and of resuming.</summary>
    public void Reset()
    {
        // The four delegate properties keep their values as well; a test that replaced one must
        // set it again itself.
        lists.Clear();
        lookups.Clear();
        leaderboards.Clear();
        submissions.Clear();
        finishes.Clear();
        ResetCounters();
    }

    /// <summary>
    /// Kept apart from Reset so that the counts can restart while the callbacks stay installed, for
    /// instance between the setup and the checked part of a test.
    /// </summary>
    public void ResetCounters()
    {
        GetAllTournamentsAsyncCount = 0;
        GetTournamentInfoAsyncCount = 0;
        GetTournamentLeaderboardAsyncCount = 0;
        RegisterGuildForTournamentAsyncCount = 0;
        SubmitTournamentScoreAsyncCount = 0;
        GetTournamentSocialLeaderboardCount = 0;
        StartTournamentRunAsyncCount = 0;
        PauseTournamentRunAsyncCount = 0;
        ResumeTournamentRunAsyncCount = 0;
        FinishTournamentRunAsyncCount = 0;
    }

    private static NotSupportedException Unsupported() => new("The mock has no callback for this operation.");

    private static TournamentNotFoundException NotSetUp(string tournamentID) => new(tournamentID, "Test tournament not set up");

    /// <summary>
    /// Turns a missing callback into a TournamentNotFoundException that carries the requested ID.
    /// </summary>
    private static Delegate Find<TScore>(Dictionary<Type, Delegate> callbacks, string tournamentID) =>
        callbacks.GetValueOrDefault(typeof(TScore)) ?? throw NotSetUp(tournamentID);

    private static TInfo WithDates<TInfo>(TInfo tournament)
        where TInfo : TournamentInfo
    {
        // The conversion returns each date unchanged, so no clock offset enters, unlike in
        // TolvikTournamentAPIService. The callback's object is changed in place and returned, so
        // one that is handed out twice has its dates parsed twice.
        tournament.ParseDates(static date => date);
        return tournament;
    }
}
