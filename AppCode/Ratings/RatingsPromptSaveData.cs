using Lattix.Saving.Serialization;

namespace PDLX.Ratings;

/// <summary>What a player has answered to the game's own question whether they like it.</summary>
public sealed class RatingsPromptSaveData : ReflectionSerializable
{
    /// <summary>Save games store the numbers.</summary>
    public enum PromptResponse
    {
        NoResponse = 0,
        Positive = 1,
        Negative = 2,

        /// <summary>Nobody asks a third time.</summary>
        DoubleNegative = 3,
    }

    public PromptResponse ResponseToPreRatingsPrompt { get; set; }

    /// <summary>Occasions that have passed since the answer.</summary>
    public int PromptSkipsAfterPreRatingsPromptResponse { get; set; }
}
