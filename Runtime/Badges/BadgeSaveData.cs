using Lattix.Saving.Serialization;

namespace Lattix.Badges;

/// <summary>What a player has not yet looked at.</summary>
[NeverNull]
public sealed class BadgeSaveData : ReflectionSerializable
{
    /// <summary>Under the key of each location, in the order in which they came up. A location as such stands for the empty key.</summary>
    public Dictionary<string, List<string>> VisibleKeysByLocation { get; set; } = [];

    /// <summary>A location whose badges have all been seen is no progress.</summary>
    public override bool HasNontrivialData() => VisibleKeysByLocation.Values.Any(static keys => keys is { Count: > 0 });
}
