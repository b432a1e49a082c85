using Engine.Assets;

namespace PDLX.Ratings;

/// <summary>Which players the game asks for a rating, after which successes, and in which words.</summary>
public sealed class AppRatingsPromptConfiguration : DataAsset
{
    public int RatingsPromptMinPlayerLevel { get; set; } = 4;

    // Below that level, players who like the game show it by all of these.

    public int EngagementAlternativeMinUniqueDays { get; set; } = 10;

    public int EngagementAlternativeMinSeconds { get; set; } = 18000;

    public int EngagementAlternativeMinConsecutiveDays { get; set; } = 5;

    /// <summary>How many occasions pass after the game's own question.</summary>
    public int PromptSkipsAfterPreRatingsResponse { get; set; } = 2;

    // Who has answered it with no is asked again after all of these.

    public int NegativePreRatePromptRetryMinSeconds { get; set; } = 54000;

    public int NegativePreRatePromptRetryMinUniqueDays { get; set; } = 20;

    public int NegativePreRatePromptMinConsecutiveDays { get; set; } = 5;

    // By how often the player has been asked; the last one holds for all further times.

    public int[] MinConsecutiveVersusWinsToTrigger { get; set; } = [1, 2, 3, 4];

    /// <summary>The share of players who did as well or better.</summary>
    public float[] MaxTournamentPercentileToTrigger { get; set; } = [0.35f, 0.25f, 0.2f, 0.15f];

    public int MinPlayersInTournamentToTrigger { get; set; } = 3;

    /// <summary>The game first asks by itself whether the player likes it.</summary>
    public bool UsePreRatingsPrompt { get; set; }

    public string? PreRatingsDialogTitle { get; set; }

    public string? PreRatingsDialogMessage { get; set; }

    public string? PreRatingsDialogYesText { get; set; }

    public string? PreRatingsDialogNoText { get; set; }

    /// <summary>Thanks the player, whatever the answer was.</summary>
    public string? PreRatingsToastText { get; set; }

    public string? RatingsPromptMessageText { get; set; }

    /// <summary>For whoever has rated the game before.</summary>
    public string? RatingsPromptRateAgainMessageText { get; set; }
}
