namespace PDLX.Notifications;

/// <summary>Chooses which offer of notifications suits a crate. Save games store the keys.</summary>
public static class CrateNotificationOptInPromptSelector
{
    public const string SilverOrAbovePromptKey = "silver_or_above";
    public const string EmeraldPromptKey = "emerald";
    public const string BlackDiamondPromptKey = "black_diamond";

    /// <returns>Null when every suitable prompt has been shown.</returns>
    public static string? SelectPromptKey(
        int crateRarity,
        int silverRarity,
        int emeraldRarity,
        int blackDiamondRarity,
        ICollection<string> shownKeys
    )
    {
        (string Key, bool Suits)[] prompts =
        [
            (SilverOrAbovePromptKey, crateRarity >= silverRarity),
            (EmeraldPromptKey, crateRarity == emeraldRarity),
            (BlackDiamondPromptKey, crateRarity == blackDiamondRarity),
        ];
        return Array.Find(prompts, prompt => prompt.Suits && !shownKeys.Contains(prompt.Key)).Key;
    }
}
