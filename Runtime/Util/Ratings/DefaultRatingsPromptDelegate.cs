namespace Lattix.Util.Ratings;

/// <summary>For a game that has no rules of its own.</summary>
public sealed class DefaultRatingsPromptDelegate : RatingsPromptManager.IRatingsPromptDelegate
{
    public string MessagePrompt => $"Do you enjoy {World.Current.Platform.ProductName}? Tell others in the store!";

    public void Initialize(RatingsPromptManager manager) { }

    public bool ShouldShowPrompt(out string? whyNot)
    {
        whyNot = null;
        return true;
    }
}
