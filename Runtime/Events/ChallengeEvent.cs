using Lattix.Saving.Serialization;

namespace Lattix.Events;

/// <summary>An event that is completed by meeting conditions. It needs at least one.</summary>
public sealed class ChallengeEvent : Event
{
    public const string ChallengeConditionsKey = nameof(ChallengeConditions);

    /// <summary>A kind that the game has not registered reads as null.</summary>
    [AllowNullEntries]
    public List<EventChallengeCondition?>? ChallengeConditions { get; set; }

    public override bool Validate() => base.Validate() && ChallengeConditions is { Count: > 0 };
}
