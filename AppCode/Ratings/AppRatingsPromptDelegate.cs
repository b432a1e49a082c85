/*
 * Decides whether the store's rating prompt, and the game's own question before it, may appear.
 * SetGameEndedParameters stores the outcome of a race, the checks weigh it against the
 * configuration and the save data, and FinishedTestingRatingsPrompt clears it, so that an outcome
 * serves one round of checks. Initialize must run before ShouldShowPrompt and MessagePrompt, which
 * read the manager's counts. The checks return a bool and, if given a StringBuilder, add their
 * reasons; those joined by & all run so that the explanation is complete, while || and && stop
 * early.
 */
using System.Text;
using Lattix.Saving;
using Lattix.Util.Ratings;
using Lattix.Util.Time;
using PDLX.GameData;
using static PDLX.Ratings.RatingsPromptSaveData;

namespace PDLX.Ratings;

/// <summary>
/// The game's rules for the rating prompt: only after a victory, and only for a player of some level or engagement. Each check
/// that fails adds a line to the explanation, which the developer console shows.
/// </summary>
public sealed class AppRatingsPromptDelegate(Lazy<ISaveGameSource> saveGameSource, AppConfiguration configuration)
    : RatingsPromptManager.IRatingsPromptDelegate
{
    private const string LevelColor = "#80e0ff";
    private const string EngagementColor = "#ffe080";
    private const string PostNegativeResponseColor = "#800000";
    /// <summary>
    /// Doubles as the mark for no tournament result: IsVictoriousReturn takes just values below 1
    /// as a placement.
    /// </summary>
    private const float NoPlacement = 1f;

    private RatingsPromptManager manager = null!;

    /// <summary>Vetoes every prompt while true.</summary>
    public bool SuppressRatingsPrompt { get; set; }

    public bool WonChallenge { get; private set; }

    public int RecentConsecutiveVersusWins { get; private set; }

    /// <summary>Lower is better; 1 without a placement.</summary>
    public float RecentTournamentSubmissionPlacementPercentile { get; private set; } = NoPlacement;

    public string MessagePrompt =>
        (manager.TimesRespondedOK < 1 ? Config.RatingsPromptMessageText : Config.RatingsPromptRateAgainMessageText) ?? "";

    private AppRatingsPromptConfiguration Config => configuration.RatingsPromptConfig;

    /// <summary>
    /// Looked up anew at each access, and fails if no save game is loaded.
    /// </summary>
    private SaveData.GameData Data => (SaveData.GameData)saveGameSource.Value.CurrentSaveGameBase!.GameDataBase;

    private PromptResponse Response => Data.RatingsPrompt.ResponseToPreRatingsPrompt;

    public void Initialize(RatingsPromptManager manager) => this.manager = manager;

    /// <summary>
    /// Both halves run even if the first fails, so whyNot lists the reasons of both. It is never
    /// null, as it starts with an empty line even when the prompt may show, and suppression adds no
    /// reason to it.
    /// </summary>
    public bool ShouldShowPrompt(out string? whyNot)
    {
        var explanation = new StringBuilder().AppendLine();
        var isDue =
            ShouldShowPromptIfEnoughTimeElapsedSincePreRatingsPrompt(manager.TotalTimesShown, explanation)
            & EnoughTimeElapsedSincePreRatingsPrompt(explanation);
        whyNot = explanation.ToString();
        return isDue && !SuppressRatingsPrompt;
    }

    public void SetGameEndedParameters(
        bool wonChallenge,
        int fromVersusGamesConsecutiveWins,
        float fromTournamentPlacementPercentile,
        int tournamentLeaderboardSize
    )
    {
        WonChallenge = wonChallenge;
        RecentConsecutiveVersusWins = fromVersusGamesConsecutiveWins;
        // A leaderboard below the minimum, 3 by default, leaves the percentile as it was.
        if (tournamentLeaderboardSize >= Config.MinPlayersInTournamentToTrigger)
            RecentTournamentSubmissionPlacementPercentile = fromTournamentPlacementPercentile;
    }

    /// <summary>Counts an occasion that was let pass after the game's own question, and forgets the last race.</summary>
    public void FinishedTestingRatingsPrompt()
    {
        // Asks with 0 times shown, hence the first thresholds, and counts only if the skips alone
        // hold the prompt back. With 2 skips required, a Positive answer sees the counter go from
        // 0 to 1 to 2 over two such calls, after which EnoughTimeElapsedSincePreRatingsPrompt
        // passes. This must run before the resets below, which would make the victory check fail.
        if (
            ShouldShowPromptIfEnoughTimeElapsedSincePreRatingsPrompt(0)
            && !EnoughTimeElapsedSincePreRatingsPrompt()
            && Response != PromptResponse.NoResponse
        )
            Data.RatingsPrompt.PromptSkipsAfterPreRatingsPromptResponse++;

        WonChallenge = false;
        RecentConsecutiveVersusWins = 0;
        RecentTournamentSubmissionPlacementPercentile = NoPlacement;
    }

    /// <summary>The more often the prompt has been shown, the greater the victory must be.</summary>
    public bool IsVictoriousReturn(int timesShown, StringBuilder? explanation = null)
    {
        // The first kind of result present decides alone: a won challenge that fails here is not
        // rescued by a winning streak or a tournament placement.
        if (WonChallenge)
            return Check(
                manager is { TimesRespondedLater: 0, TimesRespondedOK: 0 },
                explanation,
                "Victorious challenge only works on first display"
            );

        if (RecentConsecutiveVersusWins is >= 1 and var wins)
        {
            // With the default 1, 2, 3, 4, a prompt shown 2 times before asks for 3 wins, and one
            // shown 7 times still for 4.
            var needed = Threshold(Config.MinConsecutiveVersusWinsToTrigger, timesShown);
            return Check(wins >= needed, explanation, $"Insufficient consecutive games won: {wins} < {needed}. Times shown: {timesShown}");
        }

        if (RecentTournamentSubmissionPlacementPercentile is < NoPlacement and var percentile)
        {
            var allowed = Threshold(Config.MaxTournamentPercentileToTrigger, timesShown);
            return Check(
                percentile <= allowed,
                explanation,
                $"Insufficient Tournament Placement Percentile: {percentile} > {allowed}. Times shown: {timesShown}"
            );
        }

        return Check(false, explanation, "Not in a winning game condition.");
    }

    public bool IsHighEnoughLevelToShow(StringBuilder? explanation = null)
    {
        var (level, minimum) = (Data.Player.Level, Config.RatingsPromptMinPlayerLevel);
        return Check(level >= minimum, explanation, $"<color={LevelColor}><b>Level</b>:Not high enough level. {minimum} > {level}</color>");
    }

    public bool HasPutInEnoughTimeToShowEvenIfUnderLeveled(StringBuilder? explanation = null) =>
        HasPlayedFor(
            Config.EngagementAlternativeMinUniqueDays,
            Config.EngagementAlternativeMinConsecutiveDays,
            Config.EngagementAlternativeMinSeconds,
            explanation,
            "Engagement",
            EngagementColor
        );

    public bool HasPutInEnoughTimeToShowAfterNegativeResponse(StringBuilder? explanation = null) =>
        HasPlayedFor(
            Config.NegativePreRatePromptRetryMinUniqueDays,
            Config.NegativePreRatePromptMinConsecutiveDays,
            Config.NegativePreRatePromptRetryMinSeconds,
            explanation,
            "Post Negative Response",
            PostNegativeResponseColor
        );

    /// <summary>
    /// Looks at victory, answer and experience, not at time or skips, which
    /// EnoughTimeElapsedSincePreRatingsPrompt covers.
    /// </summary>
    public bool ShouldShowPromptIfEnoughTimeElapsedSincePreRatingsPrompt(int timesShown, StringBuilder? explanation = null) =>
        IsVictoriousReturn(timesShown, explanation)
        & Check(
            Response is not (PromptResponse.Negative or PromptResponse.DoubleNegative),
            explanation,
            $"Pre-rating prompt response was {Response}"
        )
        & IsExperienced(explanation);

    /// <summary>
    /// Passes at once if the game's own question is switched off; otherwise it compares counted
    /// skips, not time.
    /// </summary>
    public bool EnoughTimeElapsedSincePreRatingsPrompt(StringBuilder? explanation = null)
    {
        var (skips, required) = (Data.RatingsPrompt.PromptSkipsAfterPreRatingsPromptResponse, Config.PromptSkipsAfterPreRatingsResponse);
        var reason =
            Response == PromptResponse.NoResponse
                ? "User has not yet responded to the pre-ratings prompt."
                : $"Not enough prompt skips after pre-ratings prompt response. {skips} < {required}";
        return Check(!Config.UsePreRatingsPrompt || skips >= required, explanation, reason);
    }

    public bool CanShowInitialPreRatingsPrompt(StringBuilder? explanation = null) =>
        IsVictoriousReturn(0, explanation) && IsExperienced(explanation) && !SuppressRatingsPrompt;

    public bool ShouldRetryPreRatePromptIfPreviousResponseWasNegative(StringBuilder? explanation = null) =>
        IsVictoriousReturn(0, explanation) && HasPutInEnoughTimeToShowAfterNegativeResponse(explanation);

    /// <summary>
    /// Times beyond the end use the last entry. The array must hold at least one, since with none
    /// Math.Clamp gets a maximum of -1 and throws.
    /// </summary>
    private static T Threshold<T>(T[] byTimesShown, int timesShown) => byTimesShown[Math.Clamp(timesShown, 0, byTimesShown.Length - 1)];

    private static bool Check(bool passes, StringBuilder? explanation, string reason)
    {
        if (!passes)
            explanation?.AppendLine(reason);
        return passes;
    }

    /// <summary>
    /// Engagement is tried just when the level is too low, and the level's line then stays in the
    /// explanation even if engagement suffices.
    /// </summary>
    private bool IsExperienced(StringBuilder? explanation) =>
        IsHighEnoughLevelToShow(explanation) || HasPutInEnoughTimeToShowEvenIfUnderLeveled(explanation);

    private bool HasPlayedFor(int uniqueDays, int consecutiveDays, int seconds, StringBuilder? explanation, string heading, string color)
    {
        // All three minimums must be met, and & lets every shortfall be reported. Session time is
        // divided by 1000 to match a minimum in seconds: 18,000,000 gives 18000, or five hours,
        // which just meets the default for engagement.
        return Reaches(Data.DateData.TotalUniqueLaunchDays, uniqueDays, "unique launch days")
            & Reaches(Data.DateData.ConsecutiveLaunchDays, consecutiveDays, "consecutive launch days")
            & Reaches(TimeUtil.AppTotalSessionTime / 1000, seconds, "app session time");

        bool Reaches(long value, int minimum, string what) =>
            Check(value >= minimum, explanation, $"<color={color}><b>{heading}</b>:Not enough {what}. {value} < {minimum}</color>");
    }
}
