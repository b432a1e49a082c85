/*
 * Ties the team features to one save game for as long as that game is current. BecomeCurrentGame
 * subscribes to level and sign-in events, and ResignCurrentGame must follow to undo it. Both
 * events lead to an upload of the player's summary, which is recomputed just before it is sent.
 * Win points, reward payment and the computing of the summary are delegated to the injected
 * helpers.
 */
using Engine.Json;
using Lattix.Kelvra.Guilds;
using Lattix.Saving;
using PDLX.GameData;
using PDLX.SaveData;

namespace PDLX.Teams;

/// <summary>Connects a save game with the player's team: win points, challenge rewards and the summary that team mates see.</summary>
public sealed class TeamService(
    SaveData.GameData gameData,
    IGuildService guilds,
    AppConfiguration configuration,
    InventoryManager inventory,
    PlayerManager player,
    TeamWinPoints winPoints,
    TeamRewardClaim rewards,
    MemberSummaryWriter summary,
    FirstPlayedRecorder firstPlayed
)
{
    public TeamMemberData LocalTeamMemberData => gameData.TeamData.TeamMemberData;

    /// <summary>Null while the player has no team, or it is not known.</summary>
    public string? TeamName => guilds.GuildInstanceManager.CurrentGuild?.Data.name;

    public void BecomeCurrentGame()
    {
        winPoints.BecomeCurrentGame();
        // Comes before the sync below, so that a time noted at once is already part of that
        // upload.
        firstPlayed.RecordIfUnset(LocalTeamMemberData);
        player.LevelIncreased += OnLevelIncreased;
        guilds.AuthenticationSuccess += SyncSummaryPlayerDataIfServerLevelStale;
        // The sign-in may have happened before the subscription, so the check also runs once
        // directly.
        SyncSummaryPlayerDataIfServerLevelStale();
        GrantDefaultCosmetics();
    }

    /// <summary>
    /// Without this, a game that is no longer current would go on uploading its own summary on
    /// later sign-ins.
    /// </summary>
    public void ResignCurrentGame()
    {
        winPoints.ResignCurrentGame();
        player.LevelIncreased -= OnLevelIncreased;
        guilds.AuthenticationSuccess -= SyncSummaryPlayerDataIfServerLevelStale;
    }

    public void UpdateLocalTeamMemberData() => summary.Write(LocalTeamMemberData);

    public JsonMap UpdateAndSerializeSummaryPlayerData()
    {
        UpdateLocalTeamMemberData();
        return LocalTeamMemberData.ToSummaryPlayerData();
    }

    /// <inheritdoc cref="TeamWinPoints.Submit"/>
    public void ProcessWinPoints() => winPoints.Submit();

    /// <summary>
    /// Claims require a version above the last one claimed. If 7 was claimed in a former team,
    /// version 3 of the new team would be refused without this reset.
    /// </summary>
    public void JoinedTeam() => gameData.TeamData.LastEventVersionClaimed = TeamData.NoneClaimed;

    /// <summary>Completes once it is known whether the player has a team; without a network or an account it never does.</summary>
    public Task WaitForLoadFinishedAsync(CancellationToken cancellationToken) =>
        AsyncUtil.WaitForCallbackAsync(
            () => guilds.GuildLoader.Loaded,
            handler => guilds.GuildLoader.LoadFinished += handler,
            handler => guilds.GuildLoader.LoadFinished -= handler,
            cancellationToken
        );

    /// <inheritdoc cref="TeamRewardClaim.ClaimPreviousChallengeAsync"/>
    public async Task ProcessUnclaimedTeamChallengeRewardsAsync(CancellationToken cancellationToken)
    {
        try
        {
            // Before loading has finished, the current team may be null merely because it is
            // unknown, and the claim would return without paying.
            await WaitForLoadFinishedAsync(cancellationToken);
            await rewards.ClaimPreviousChallengeAsync(cancellationToken);
        }
        catch (OperationCanceledException)
        {
            // The next visit of the home page claims what is left.
        }
        catch (Exception failure)
        {
            // The failure ends here, so the caller's task completes normally.
            Log.Ex(failure);
        }
    }

    /// <inheritdoc cref="TeamRewardClaim.GiveAsync"/>
    public Task GiveChallengeRewardsAsync(int teamExperience, int totalScore, int maxScore, CancellationToken cancellationToken) =>
        rewards.GiveAsync(teamExperience, totalScore, maxScore, cancellationToken);

    private void GrantDefaultCosmetics()
    {
        var teams = configuration.TeamsConfig;
        CosmeticInventoryItem[] defaults = [.. teams.DefaultOwnedAvatars, .. teams.DefaultOwnedBanners];
        // The filter runs lazily, so ownership of each item is checked right before its turn,
        // after the earlier awards.
        foreach (var item in defaults.Where(item => !inventory.OwnAny(item.ID)))
            inventory.AwardInGame(item.ID, 1);
    }

    private void OnLevelIncreased(int previousLevel, int newLevel) => UploadSummaryPlayerData();

    private void SyncSummaryPlayerDataIfServerLevelStale()
    {
        // Any difference counts, not just a lower server level: 11 on the server and 12 here leads
        // to an upload, and so does a missing summary, which reads as level 0.
        if (guilds.LoggedInUser is { } user && TeamMemberData.FromSummaryPlayerData(user.SummaryPlayerData).PlayerLevel != player.Level)
            UploadSummaryPlayerData();
    }

    /// <summary>
    /// Does nothing while no user is signed in; the check on the next sign-in makes up for it. The
    /// name is passed on unchanged because the update call takes it along with the summary.
    /// </summary>
    private void UploadSummaryPlayerData()
    {
        if (guilds.LoggedInUser is { } user)
            AsyncUtil.FireAndForget(user.UpdatePlayerDataAsync(user.Name, UpdateAndSerializeSummaryPlayerData()));
    }
}
