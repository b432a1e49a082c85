using Lattix.Saving.Serialization;

namespace PDLX.Tips;

/// <summary>What has been explained to a player.</summary>
public sealed class TipsSaveData : ReflectionSerializable
{
    public List<string> SeenTipIds { get; private set; } = [];

    /// <summary>How often he has edited a car without knowing that parts can be dragged.</summary>
    public int EditPartsOpenCount { get; set; }
}
