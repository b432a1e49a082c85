using Lattix.Saving.Serialization;

namespace PDLX.Notifications;

public sealed class NotificationOptInPromptSaveData : ReflectionSerializable
{
    /// <summary>The prompts to turn notifications on that the player has already seen.</summary>
    public List<string> ShownPromptKeys { get; private set; } = [];
}
