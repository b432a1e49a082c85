using Lattix.Saving.Serialization;

namespace PDLX.Menu.News;

/// <summary>The news that the player has read.</summary>
public sealed class NewsSeenSaveData : ReflectionSerializable
{
    public List<string> SeenPopupIds { get; private set; } = [];
}
