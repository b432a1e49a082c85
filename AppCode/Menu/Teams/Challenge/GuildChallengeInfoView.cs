/*
 * Follows one team at a time and keeps the display in step with its challenge. Initialize
 * subscribes to the team and starts a load; the load subscribes to the challenge it finds, fetches
 * the leaderboard and lets DisplayChallengeReward draw it. Events from the team or the challenge
 * start the same load again. Clear ends both subscriptions and also runs on destruction.
 */
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Challenges;
using Lattix.Kelvra.Leaderboards;

namespace PDLX.Menu.Teams.Challenge;

/// <summary>Loads a team's current challenge, and loads it again whenever its standing changes. A subclass draws the standing.</summary>
public class GuildChallengeInfoView : Component
{
    /// <summary>
    /// The challenge whose events are subscribed. It changes only in Follow, which keeps
    /// subscribing and unsubscribing paired.
    /// </summary>
    private GuildChallenge? challenge;

    public enum DisplayState
    {
        Loading,
        NoEvent,
        Event,
    }

    public required SceneObject Loading { get; init; }

    public required SceneObject EventContainer { get; init; }

    public required SceneObject NoEventContainer { get; init; }

    protected Guild? Team { get; private set; }

    public void Initialize(Guild guild)
    {
        // Setting the same team again must not subscribe twice or start another load.
        if (guild == Team)
            return;

        Clear();
        Team = guild;
        guild.GuildChanged += OnTeamChanged;
        guild.NewGuildChallengeLoaded += OnChallengeChanged;
        DisplayChallenge();
    }

    /// <summary>
    /// Can be called without a team. Setting Team to null also makes a load that is still running
    /// drop its result.
    /// </summary>
    public void Clear()
    {
        Follow(null);
        Team?.GuildChanged -= OnTeamChanged;
        Team?.NewGuildChallengeLoaded -= OnChallengeChanged;
        Team = null;
    }

    /// <returns>False when there is nothing to show.</returns>
    protected virtual bool DisplayChallengeReward(Guild guild, LeaderboardResult leaderboardResult) => true;

    protected override void OnDestroyed() => Clear();

    private void OnTeamChanged(bool updateIfPending) => DisplayChallenge();

    private void OnPointsSubmitted(GuildChallenge submitted, bool newChallengeVersion) => DisplayChallenge();

    private void OnChallengeChanged(GuildChallenge changed) => DisplayChallenge();

    private void DisplayChallenge()
    {
        if (Team is { } team)
            AsyncUtil.FireAndForget(DisplayChallengeAsync(team));
    }

    /// <summary>With a cached leaderboard this completes at once, so the points of team mates cause no flicker.</summary>
    private async Task DisplayChallengeAsync(Guild team)
    {
        SetDisplayState(DisplayState.Loading);
        var isShown = false;
        try
        {
            var loaded = await team.LoadGuildChallengeAsync(forceNewFetch: false);
            // The team was replaced or cleared during the await; going on would subscribe to a
            // challenge that is no longer shown.
            if (team != Team)
                return;

            // Subscribing before the leaderboard is fetched means that a later change can start a
            // new load even if this fetch fails.
            Follow(loaded);
            var result = loaded?.CurrentVersionLeaderboard is { } leaderboard ? await leaderboard.FetchLeaderboardAsync() : null;
            isShown = team == Team && result is not null && DisplayChallengeReward(team, result);
        }
        catch (Exception failure)
        {
            Log.Ex(failure);
        }

        // No challenge, no leaderboard, a subclass returning false and a logged exception all end
        // in NoEvent, so the spinner does not stay.
        if (team == Team)
            SetDisplayState(isShown ? DisplayState.Event : DisplayState.NoEvent);
    }

    private void Follow(GuildChallenge? next)
    {
        challenge?.PointsSubmitted -= OnPointsSubmitted;
        challenge?.StatsUpdated -= OnChallengeChanged;
        challenge = next;
        challenge?.PointsSubmitted += OnPointsSubmitted;
        challenge?.StatsUpdated += OnChallengeChanged;
    }

    private void SetDisplayState(DisplayState state)
    {
        Loading.IsActive = state == DisplayState.Loading;
        NoEventContainer.IsActive = state == DisplayState.NoEvent;
        EventContainer.IsActive = state == DisplayState.Event;
    }
}
