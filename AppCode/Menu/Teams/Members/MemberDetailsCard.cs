using System.Globalization;
using Engine.UI;
using Engine.UI.Graphics;
using Lattix.Kelvra.Guilds.Players;
using Lattix.Util.Time;
using PDLX.Kit.Controls;
using PDLX.Teams;

namespace PDLX.Menu.Teams.Members;

/// <summary>The dialog with a member's name, rank, dates and challenge points.</summary>
public sealed class MemberDetailsCard : Component
{
    /// <summary>Earlier dates are placeholders of the service.</summary>
    private const int FirstKnownYear = 2025;

    private IPlayer? member;

    public required DialogFrame Frame { get; init; }

    public required Label MemberRank { get; init; }

    public required Label JoinedTime { get; init; }

    public required Label FirstPlayedTime { get; init; }

    /// <summary>Stays transparent until the points have loaded, so that the dialog keeps its height.</summary>
    public required CanvasGroup PointsContainer { get; init; }

    public required Label PointsSubmittedThisVersion { get; init; }

    public required Label PointsSubmittedLastVersion { get; init; }

    /// <summary>Raised when the member is first shown, and when their name, rank or summary has changed.</summary>
    public UiEvent Changed { get; init; } = new();

    public void Open(IPlayer shown)
    {
        Unsubscribe();
        member = shown;
        member.RankChanged += Show;
        member.NameChanged += Show;
        member.SummaryDataChanged += Show;
        member.RemovedRemotely += OnRemoved;
        member.Kicked += OnRemoved;
        Show(shown);
        Frame.Open();
        AsyncUtil.FireAndForget(FetchAndDisplayPointsAsync(shown));
    }

    protected override void OnDisabled() => Unsubscribe();

    private static string Format(DateTime date) =>
        date.Year < FirstKnownYear
            ? "Unknown"
            : TimeZoneInfo
                .ConvertTimeFromUtc(date.ToUniversalTime(), TimeUtil.CurrentTimeZone)
                .ToString("MMM dd, yyyy", CultureInfo.InvariantCulture);

    private void Show(IPlayer shown)
    {
        Frame.Title.Text = shown.Name;
        MemberRank.Text = $"{shown.MemberRank}";
        MemberRank.Color = TeamMemberTile.ColorOf(shown.MemberRank);
        JoinedTime.Text = Format(shown.JoinedTime);
        FirstPlayedTime.Text = Format(TeamMemberData.FromSummaryPlayerData(shown.SummaryPlayerData).FirstPlayedTime);
        Changed.Invoke();
    }

    private void OnRemoved(IPlayer removed) => SceneObject.IsActive = false;

    private async Task FetchAndDisplayPointsAsync(IPlayer shown)
    {
        PointsContainer.Alpha = 0f;
        try
        {
            if (
                shown.Guild is null
                || await shown.Guild.LoadGuildChallengeAsync(forceNewFetch: false)
                    is not { CurrentVersionLeaderboard: { } current, PreviousVersionLeaderboard: { } previous }
            )
                return;

            var thisVersion = await current.FetchPlayerScoreAsync(shown.AuthUserId);
            var lastVersion = await previous.FetchPlayerScoreAsync(shown.AuthUserId);
            if (member != shown)
                return;

            // A member without a row has scored nothing.
            PointsSubmittedThisVersion.Text = $"{Math.Max(thisVersion, 0):N0}";
            PointsSubmittedLastVersion.Text = $"{Math.Max(lastVersion, 0):N0}";
            PointsContainer.Alpha = 1f;
        }
        catch (Exception failure)
        {
            Log.D($"The points of a member are not available: {failure.Message}");
        }
    }

    private void Unsubscribe()
    {
        if (member is null)
            return;

        member.RankChanged -= Show;
        member.NameChanged -= Show;
        member.SummaryDataChanged -= Show;
        member.RemovedRemotely -= OnRemoved;
        member.Kicked -= OnRemoved;
        member = null;
    }
}
