using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Challenges;
using Lattix.Kelvra.Leaderboards;
using PDLX.RaceEvents;

namespace PDLX.Teams;

/// <summary>Keeps a point for every race win in the save game until the team challenge has accepted it.</summary>
public sealed class TeamWinPoints(SaveData.GameData gameData, IRaceResultsManager raceResults, IGuildService guilds)
{
    /// <summary>The number of the latest run; an older run stops before its next point.</summary>
    private int currentRun;

    private Dictionary<string, int> Pending => gameData.TeamData.WinPointsToSubmit;

    public void BecomeCurrentGame()
    {
        ClearIfTeamless();
        raceResults.PlayerWonRace += OnPlayerWonRace;
        guilds.GuildLoader.LoadFinished += ClearIfTeamless;
        guilds.GuildLoader.GuildLeft += OnTeamLeft;
        guilds.GuildInstanceManager.CurrentGuildLoaded += Submit;
    }

    public void ResignCurrentGame()
    {
        currentRun++;
        raceResults.PlayerWonRace -= OnPlayerWonRace;
        guilds.GuildLoader.LoadFinished -= ClearIfTeamless;
        guilds.GuildLoader.GuildLeft -= OnTeamLeft;
        guilds.GuildInstanceManager.CurrentGuildLoaded -= Submit;
    }

    /// <summary>Starts to submit the pending points, in place of an earlier run. What fails waits for the next run.</summary>
    public void Submit() => AsyncUtil.FireAndForget(ProcessWinPointsAsync(++currentRun));

    private async Task ProcessWinPointsAsync(int run)
    {
        try
        {
            if (
                guilds.GuildInstanceManager.CurrentGuild is not { } team
                || await team.LoadGuildChallengeAsync(forceNewFetch: false) is not { } challenge
            )
                return;

            foreach (var (submissionID, points) in Pending.ToList().TakeWhile(_ => run == currentRun))
                await SubmitAsync(challenge, submissionID, points);
        }
        catch (Exception failure)
        {
            Log.Ex(failure, caller: nameof(TeamService.ProcessWinPoints));
        }
    }

    private async Task SubmitAsync(GuildChallenge challenge, string submissionID, int points)
    {
        try
        {
            await challenge.AddPointsAsync(points, submissionID);
            Pending.Remove(submissionID);
        }
        catch (WendrelLeaderboardAPIException refusal)
        {
            // The service will never accept these.
            if (refusal.Code is WendrelReasonCodes.InvalidSubmissionID or WendrelReasonCodes.InvalidScore)
                Pending.Remove(submissionID);
            Log.W($"Failed to submit win points with submissionID: {submissionID}");
            Log.Ex(refusal);
        }
    }

    private void OnPlayerWonRace(int racesComplete, int totalRaces)
    {
        Pending[$"{Guid.NewGuid()}"] = 1;
        ClearIfTeamless();
    }

    private void OnTeamLeft()
    {
        currentRun++;
        Pending.Clear();
    }

    private void ClearIfTeamless()
    {
        if (guilds.IsKnownToHaveNoTeam())
            Pending.Clear();
    }
}
