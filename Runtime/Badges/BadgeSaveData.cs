using Lattix.Saving.Serialization;

namespace Lattix.Badges;

/// <summary>What a player has not yet looked at.</summary>
[NeverNull]
public sealed class BadgeSaveData : ReflectionSerializable
{
    /// <summary>Under the key of each location, in the order in which they came up. A location as such stands for the empty key.</summary>
    public Dictionary<string, List<string>> VisibleKeysByLocation { get; set; } = [];
}
