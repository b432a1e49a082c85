using Lattix.Saving.Serialization;

namespace PDLX.Tips;

/// <summary>What has been explained to a player.</summary>
public sealed class TipsSaveData : ReflectionSerializable
{
    public List<string> SeenTipIds { get; private set; } = [];

    /// <summary>How often the part list was opened before the tip about dragging was shown.</summary>
    public int EditPartsOpenCount { get; set; }
}
