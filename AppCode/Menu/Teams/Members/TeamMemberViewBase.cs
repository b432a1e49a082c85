/*
 * Keeps a dialog card in step with one member. InitializeBase detaches from the previous member,
 * opens the frame, subscribes to the new one and then calls the name, rank and summary handlers
 * once to draw the current state, while the points load in the background. Subclasses extend the
 * handlers and the two hooks for additional events, which run inside Subscribe and Unsubscribe.
 * Disabling the object ends the subscriptions.
 */
using System.Globalization;
using Lattix.Kelvra.Guilds.Players;
using Lattix.Util.Time;
using PDLX.Teams;

namespace PDLX.Menu.Teams.Members;

/// <summary>The dialog with a member's name, rank, dates and challenge points. It follows the member while it is open.</summary>
public abstract class TeamMemberViewBase<T> : Component
    where T : class, IPlayer
{
    /// <summary>Earlier dates are placeholders of the service.</summary>
    private const int FirstKnownYear = 2025;

    /// <summary>
    /// True between Subscribe and Unsubscribe. It keeps a repeated Unsubscribe, or one before the
    /// first opening, from touching a Member that is not set.
    /// </summary>
    private bool isSubscribed;

    public required TeamsPage Owner { get; init; }

    public required MemberDetailsCard Card { get; init; }

    /// <summary>Set when the dialog opens.</summary>
    protected T Member { get; private set; } = null!;

    /// <summary>Opens the dialog for a member.</summary>
    public void InitializeBase(T member)
    {
        // Has to run before Member is replaced, because it detaches the handlers from whatever
        // Member holds.
        Unsubscribe();
        Member = member;
        Card.Frame.Open();
        Subscribe();
        OnNameChanged(member);
        OnRankChanged(member);
        OnSummaryDataChanged(member);
        AsyncUtil.FireAndForget(FetchAndDisplayPointsAsync(member));
    }

    protected override void OnDisabled() => Unsubscribe();

    protected virtual void SubscribeToAdditionalEvents() { }

    protected virtual void UnsubscribeFromAdditionalEvents() { }

    protected virtual void OnNameChanged(IPlayer player) => Card.MemberName.Text = Member.Name;

    protected virtual void OnRankChanged(IPlayer player)
    {
        Card.MemberRank.Text = $"{Member.MemberRank}";
        Card.MemberRank.Color = RankColors.Of(Member.MemberRank);
    }

    protected virtual void OnSummaryDataChanged(IPlayer player)
    {
        var summary = TeamMemberData.FromSummaryPlayerData(Member.SummaryPlayerData);
        Card.Portrait.SetAvatar(summary.AvatarSelection?.AvatarId);
        Card.JoinedTime.Text = Format(Member.JoinedTime);
        Card.FirstPlayedTime.Text = Format(summary.FirstPlayedTime);
    }

    /// <summary>
    /// Deactivating the object closes the dialog, and OnDisabled then drops the subscriptions.
    /// </summary>
    protected virtual void OnRemovedRemotely(IPlayer player) => SceneObject.IsActive = false;

    /// <summary>
    /// A date before 2025 gives "Unknown", and so does an unset DateTime, whose year is 1. A
    /// wall-clock date of 5 March 2025 gives "Mar 05, 2025"; the invariant culture keeps the month
    /// names English.
    /// </summary>
    private static string Format(DateTime date) =>
        date.Year < FirstKnownYear ? "Unknown" : TimeUtil.ToWallClock(date).ToString("MMM dd, yyyy", CultureInfo.InvariantCulture);

    private void Subscribe()
    {
        isSubscribed = true;
        Member.RankChanged += OnRankChanged;
        Member.NameChanged += OnNameChanged;
        Member.RemovedRemotely += OnRemovedRemotely;
        Member.SummaryDataChanged += OnSummaryDataChanged;
        SubscribeToAdditionalEvents();
    }

    private void Unsubscribe()
    {
        if (!isSubscribed)
            return;

        isSubscribed = false;
        Member.RankChanged -= OnRankChanged;
        Member.NameChanged -= OnNameChanged;
        Member.RemovedRemotely -= OnRemovedRemotely;
        Member.SummaryDataChanged -= OnSummaryDataChanged;
        UnsubscribeFromAdditionalEvents();
    }

    private async Task FetchAndDisplayPointsAsync(T member)
    {
        // Hidden first, so that the last member's points do not stand under a new name. It stays
        // hidden when there is no team, challenge or leaderboard, or when a request fails.
        Card.PointsContainer.Alpha = 0f;
        try
        {
            var challenge = member.Guild is { } team ? await team.LoadGuildChallengeAsync(forceNewFetch: false) : null;
            if (challenge is not { CurrentVersionLeaderboard: { } current, PreviousVersionLeaderboard: { } previous })
                return;

            var thisVersion = await current.FetchPlayerScoreAsync(member.AuthUserId);
            var lastVersion = await previous.FetchPlayerScoreAsync(member.AuthUserId);
            // During the requests the dialog can have moved on to another member or been
            // destroyed; a late answer is then dropped.
            if (member != Member || !this.IsAlive())
                return;

            // A member without a row has scored nothing.
            Card.PointsSubmittedThisVersion.Text = $"{Math.Max(thisVersion, 0):N0}";
            Card.PointsSubmittedLastVersion.Text = $"{Math.Max(lastVersion, 0):N0}";
            Card.PointsContainer.Alpha = 1f;
        }
        catch (Exception failure)
        {
            Log.D($"The points of a member are not available: {failure.Message}");
        }
    }
}
