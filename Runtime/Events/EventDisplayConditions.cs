using Lattix.Saving.Serialization;
using Lattix.Util.VKS;

namespace Lattix.Events;

/// <summary>When an event is shown, and when it can be forgotten.</summary>
public sealed class EventDisplayConditions : ReflectionSerializable
{
    private static readonly TimeSpan KeptAfterEnd = TimeSpan.FromDays(1);

    public enum EventDisplayType
    {
        /// <summary>The duration is a lead time before the start.</summary>
        Calendar = 0,

        /// <summary>The duration is an extension after the end.</summary>
        Duration = 1,

        /// <summary>Never shown.</summary>
        None = 2,
    }

    public SerializableExpression? UnlockConditions { get; set; }

    [DoNotSerialize]
    public EventDisplayType Type { get; set; }

    public DateTime StartDate { get; set; }

    public DateTime EndDate { get; set; }

    [NeverNull]
    public string UnlockConditionsTileSubtext { get; set; } = "Locked!";

    [DoNotSerialize]
    public TimeSpan Duration { get; set; }

    private TimeSpan LeadTime => Type == EventDisplayType.Calendar ? Duration : TimeSpan.Zero;

    private TimeSpan Extension => Type == EventDisplayType.Duration ? Duration : TimeSpan.Zero;

    // Differences are compared, because adding to a date that is unset or the largest would overflow.

    public bool CanShow(DateTime now) => StartDate - now < LeadTime && !IsOver(now);

    public bool IsOver(DateTime now) => Type == EventDisplayType.None || now - EndDate > Extension;

    public bool CanDelete(DateTime now) => Type == EventDisplayType.None || now - EndDate > Extension + KeptAfterEnd;

    public override void Serialize(ISerializer serializer)
    {
        base.Serialize(serializer);
        serializer.AddObject(nameof(Type), Type.ToString());
        serializer.AddObject(nameof(Duration), (float)Duration.TotalSeconds);
    }

    public override void Deserialize(IDeserializer deserializer)
    {
        base.Deserialize(deserializer);
        if (deserializer.Deserialize(nameof(Duration), typeof(float)) is float seconds)
            Duration = TimeSpan.FromSeconds(seconds);
        if (deserializer.Deserialize(nameof(Type), typeof(string)) is string name)
            Type =
                Enum.TryParse<EventDisplayType>(name, ignoreCase: true, out var type) && Enum.IsDefined(type)
                    ? type
                    : EventDisplayType.None;
    }

    public override IEnumerable<string> GetKnownKeys() => [.. base.GetKnownKeys(), nameof(Type), nameof(Duration)];
}
