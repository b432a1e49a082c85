/*
 * Connects the tournament endpoints to three helpers: Tournament turns an ID and the present time
 * into a tournament or a refusal, TournamentRuns keeps the player's run, and TournamentScores
 * keeps the board. A handler first asks for the condition it needs, be it known, started or
 * running, and only then builds the helper, so a request at the wrong time touches no run or
 * score. List and Describe give the endpoints and the authentication callback the same shape of
 * data.
 */
using Lattix.Util.Net.Services.Tournaments;
using static Lattix.Util.Net.Services.Tournaments.TolvikTournamentAPIService;

namespace PDLX.Server.Tournaments;

/// <summary>Runs the weekly tournaments. They are for single players, so no guild can register, and nobody has a list of friends.</summary>
public sealed class TournamentService : ILocalService
{
    /// <summary>The endpoints hold the tournament id as "{0}", which makes it a route value of this name.</summary>
    private const string IDSegment = "0";
    /// <summary>
    /// The info, score and leaderboard handlers read the ID from the query under this name; the run
    /// and guild handlers read it from the route.
    /// </summary>
    private const string IDParameter = "tournamentID";

    public string ID => ServiceID;

    public void Configure(ServiceBuilder service)
    {
        service.Migrate(TournamentScores.Schema + TournamentRuns.Schema);
        // The player gets this week's and next week's tournaments along with the authentication,
        // just as ListAnnounced would give them without its filter.
        service.Module(ID).OnAuthenticate(static request => List(request, request.Player, Tournament.GetAnnounced(request.Now)));
        // This removes the player from the boards of past tournaments too. A new table that holds
        // player data needs its own DELETE here.
        service.OnPlayerDeleted(
            static (context, player) =>
                context.Db.Execute(
                    $"DELETE FROM tournament_scores WHERE player = {player}; DELETE FROM tournament_runs WHERE player = {player}"
                )
        );

        service.Get(GetAllTournamentsEndpoint).Handle(ListAnnounced);
        service.Get(GetTournamentsInfoEndpoint).Handle(ListByID);
        service
            .Get(GetTournamentInfoEndpoint)
            .Handle(static request => Describe(request, request.Player, Tournament.Require(request.Query(IDParameter), request.Now)));
        service.Get(GetTournamentLeaderboardEndpoint).Handle(GetLeaderboard);
        service.Get(GetSocialLeaderboardEndpoint).Handle(RefuseSocialLeaderboard);
        service.Post(PostTournamentScoreEndpoint).Handle(SubmitScore);
        service.Post(RegisterGuildEndpoint).Handle(RefuseRegistration);
        service.Post(UnregisterGuildEndpoint).Handle(RefuseRegistration);

        // Start, Pause, Resume and Cancel all go through GetRuns, so they are refused once the
        // tournament has ended, even if a run is still open.
        service.Post(StartTournamentRunEndpointFormat).Handle(static request => GetRuns(request).Start());
        service
            .Put(PauseTournamentRunEndpointFormat)
            .Handle(static request => GetRuns(request).Pause(request.Body<TournamentRuns.Pausing>()));
        service.Put(ResumeTournamentRunEndpointFormat).Handle(static request => GetRuns(request).Resume());
        service.Put(FinishTournamentRunEndpointFormat).Handle(FinishRun);
        service
            .Put(CancelTournamentRunEndpointFormat)
            .Handle(static request => GetRuns(request).Cancel(request.Body<Cancellation>().RunID));
    }

    private static object ListAnnounced(ServiceRequest request)
    {
        // If the given time is the Wednesday of next week, this week's tournament has ended by
        // then and drops out, while the next one stays.
        var after = request.Query<DateTime>("afterDateTime");
        return List(request, request.Player, Tournament.GetAnnounced(request.Now).Where(tournament => tournament.End > after));
    }

    /// <summary>
    /// An ID that Find does not accept is left out without an error, because OfType drops the
    /// nulls. The answer can thus be shorter than the query.
    /// </summary>
    private static object ListByID(ServiceRequest request) =>
        List(
            request,
            request.Player,
            request.QueryList("tournamentIDs").Select(id => Tournament.Find(id, request.Now)).OfType<Tournament>()
        );

    private static object List(ServiceContext context, string player, IEnumerable<Tournament> tournaments) =>
        new { Tournaments = tournaments.Select(tournament => Describe(context, player, tournament)).ToArray() };

    /// <summary>
    /// The preview takes one query per tournament and is null unless this player has a paused run
    /// in it.
    /// </summary>
    private static object Describe(ServiceContext context, string player, Tournament tournament) =>
        new
        {
            TournamentID = tournament.ID,
            StartDateTime = tournament.Start,
            EndDateTime = tournament.End,
            MetricType = "points",
            TournamentType = nameof(TournamentType.player),
            InProgressPreview = new TournamentRuns(context, tournament, player).Preview,
            Status = tournament.GetState(context.Now),
        };

    /// <summary>
    /// Only the start is required, so the board can still be read after the tournament has ended;
    /// before it begins, the answer is NotStarted.
    /// </summary>
    private static object GetLeaderboard(ServiceRequest request) =>
        new
        {
            DivisionID = 1,
            Scores = new TournamentScores(request, Tournament.RequireStarted(request.Query(IDParameter), request.Now)).GetAll(),
            Timestamp = request.Now,
        };

    /// <summary>
    /// This way needs no run: the submission's RunID is not read here, whereas FinishRun compares
    /// it with the current run.
    /// </summary>
    private static TournamentScores.Placing SubmitScore(ServiceRequest request)
    {
        var tournament = Tournament.RequireRunning(request.Query(IDParameter), request.Now);
        return new TournamentScores(request, tournament).Submit(request.Player, request.Body<TournamentScores.Submission>());
    }

    private static TournamentScores.Placing FinishRun(ServiceRequest request)
    {
        var tournament = Tournament.RequireRunning(request.Route(IDSegment), request.Now);
        var submission = request.Body<TournamentScores.Submission>();
        // The run is closed before the score is entered. Finish throws if there is no active run
        // or the ID is another one, and then no score reaches the board.
        new TournamentRuns(request, tournament, request.Player).Finish(submission.RunID);
        return new TournamentScores(request, tournament).Submit(request.Player, submission);
    }

    /// <summary>
    /// The time is checked on each request, so a run started shortly before the end cannot be
    /// paused or resumed after it.
    /// </summary>
    private static TournamentRuns GetRuns(ServiceRequest request) =>
        new(request, Tournament.RequireRunning(request.Route(IDSegment), request.Now), request.Player);

    /// <summary>
    /// Answers both registering and unregistering. Looking the tournament up first gives an unknown
    /// ID NotFound instead of RegistrationClosed.
    /// </summary>
    private static void RefuseRegistration(ServiceRequest request)
    {
        var tournament = Tournament.Require(request.Route(IDSegment), request.Now);
        throw new RefusalException(TournamentErrorCodes.RegistrationClosed, $"{tournament.ID} is for single players.");
    }

    /// <summary>
    /// No tournament is looked up, so the refusal is the same for any ID.
    /// </summary>
    private static void RefuseSocialLeaderboard(ServiceRequest request) =>
        throw new RefusalException(TournamentErrorCodes.NoSocialIdentity, "The player has no social identity.");

    private sealed record Cancellation(string RunID);
}
