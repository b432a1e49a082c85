using Lattix.Saving.Serialization;

namespace PDLX.Menu.News;

/// <summary>Which news a player has read.</summary>
public sealed class NewsSeenSaveData : ReflectionSerializable
{
    public List<string> SeenPopupIds { get; private set; } = [];
}
