using Lattix.Saving.Serialization;

namespace Lattix.Events;

/// <summary>What the player has to do in a challenge. A game derives its kinds and registers them with <see cref="Factory"/>.</summary>
/// <param name="identifier">The name under which the kind is registered.</param>
public abstract class EventChallengeCondition(string identifier) : ReflectionSerializable
{
    [Serialize]
    private string _identifier = identifier;

    public static EventTypeFactory<EventChallengeCondition> Factory { get; } = new(nameof(_identifier));

    public string Identifier => _identifier;
}
