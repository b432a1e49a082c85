using Lattix.Saving.Serialization;

namespace Lattix.Events;

/// <summary>What completing an event gives. A game derives its kinds and registers them with <see cref="Factory"/>.</summary>
/// <param name="identifier">The name under which the kind is registered.</param>
public abstract class EventReward(string identifier) : ReflectionSerializable
{
    [Serialize]
    private string _identifier = identifier;

    public static EventTypeFactory<EventReward> Factory { get; } = new(nameof(_identifier));

    public string Identifier => _identifier;
}
