/*
 * Edits the player's team identity in the save data and offers two trials: adding points to the
 * current team's challenge, and paying out a challenge reward for made-up results. The numbers for
 * the trials live in fields of the screen, not in the save. Both trials run asynchronously, and
 * the submission reports its progress through a status text that is read by callback, so it needs
 * no rebuild.
 */
using Engine.Injection;
using Lattix.Kelvra.Guilds;
using PDLX.Teams;

namespace PDLX.DesignConsole.Multiplayer;

/// <summary>Edits how the player appears in teams, and tries out the points and rewards of team challenges.</summary>
public sealed class DesignConsoleTeamsScreen() : SaveGameCheatScreen("Teams")
{
    private const int MaxPointsPerPlayer = 50;

    private int extraPoints;
    private string submissionStatus = "";
    private int testExperience;
    private int testPoints;

    private Guild? CurrentTeam => Guilds.GuildInstanceManager.CurrentGuild;

    [InjectedProperty]
    private IGuildService Guilds { get; set; } = null!;

    [InjectedProperty]
    private TeamService Teams { get; set; } = null!;

    protected override void Build()
    {
        var (player, team) = (Data.Player, Data.TeamData);
        var look = team.TeamMemberData.AvatarSelection;
        AddTextField("Selected Avatar ID", () => look.AvatarId ?? "", id => look.AvatarId = id);
        AddTextField("Selected Banner ID", () => look.BannerId ?? "", id => look.BannerId = id);
        AddTextField("Name", () => player.PlayerName, name => player.PlayerName = name);
        AddText("Event Last Version Claimed");
        AddIntTextField(
            "Event Last Version Claimed",
            () => team.LastEventVersionClaimed,
            version => team.LastEventVersionClaimed = version,
            min: TeamData.NoneClaimed
        );

        AddIntTextField("Extra challenge points", () => extraPoints, points => extraPoints = points);
        AddButton("Submit extra challenge points", () => AsyncUtil.FireAndForget(SubmitExtraChallengePointsAsync()));
        AddText(() => submissionStatus);

        AddSection("Event Reward Testing");
        AddIntTextField("Team Experience", () => testExperience, experience => testExperience = experience);
        AddIntTextField("Points Earned", () => testPoints, points => testPoints = points);
        AddButton("Give Event Reward", GiveEventReward);
        AddSpace();
        AddText("Current Team Data", () => CurrentTeam?.Data.ToString() ?? "");
    }

    /// <summary>
    /// Adds the entered points to the current team's challenge. The team is captured before the
    /// first await, so a change of team meanwhile does not redirect the points. Without a team it
    /// returns early and leaves the old status text standing.
    /// </summary>
    private async Task SubmitExtraChallengePointsAsync()
    {
        if (CurrentTeam is not { } team)
            return;

        submissionStatus = "Submitting...";
        try
        {
            var challenge = await team.LoadGuildChallengeAsync(forceNewFetch: false);
            await challenge.AddPointsAsync(extraPoints, $"Test submission {World.Time.GetLocalNow().DateTime}");
            submissionStatus = "Done!";
            // Reset only on success: after an error the number stays in the field for another try,
            // and after a success a second click does not send the same points again.
            extraPoints = 0;
        }
        catch (Exception failure)
        {
            submissionStatus = $"Error: {failure.Message}";
        }
    }

    private void GiveEventReward()
    {
        // The highest possible score follows from the level that the entered experience reaches: a
        // level with a cap of 20 players gives 20 * 50 = 1000. The entered points are passed on
        // without being limited to it here.
        var maxScore = Configuration.TeamsConfig.GetLevelForExperience(testExperience).PlayerCap * MaxPointsPerPlayer;
        AsyncUtil.FireAndForget(Teams.GiveChallengeRewardsAsync(testExperience, testPoints, maxScore, CancellationToken.None));
    }
}
