using Engine.Assets;
using Lattix.Util.VKS;

namespace Lattix.Kelvra.TimedUnlockables;

/// <summary>How many items can wait at once, and how fast they get ready.</summary>
public sealed class TimedUnlockSlotSystemConfiguration : DataAsset
{
    public int MaxSlots { get; set; } = 4;

    /// <summary>How much faster slots unlock, evaluated for a moment in time. Values of 0 or less count as 1.</summary>
    public SerializableExpression UnlockSpeedMultiplier { get; set; } = "1.0";

    /// <summary>Hours that a watched advertisement is worth for the slot with the number "slot".</summary>
    public SerializableExpression WatchVideoSkipTimeHours { get; set; } = "1.0";
}
