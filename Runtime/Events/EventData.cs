using Lattix.Saving.Serialization;
using Lattix.Util.Time;

namespace Lattix.Events;

/// <summary>The promotional events that a player has received. Those whose time is over are removed whenever the record is validated.</summary>
public sealed class EventData : ReflectionSerializable
{
    public EventData() => Event.RegisterDeserializers();

    /// <summary>By their IDs.</summary>
    [NeverNull]
    public Dictionary<string, Event> Events { get; private set; } = [];

    /// <summary>The featured event; null for none.</summary>
    public string? CurrentEventID { get; set; }

    public static void DeleteCachedImage(Event? evt)
    {
        if (evt?.CachedImagePath is { } path && File.Exists(path))
            File.Delete(path);
    }

    public override bool Validate()
    {
        DeleteOldEvents();
        return base.Validate();
    }

    public void DeleteOldEvents()
    {
        var now = GameTime.Now;
        foreach (var (id, _) in Events.Where(entry => entry.Value?.DisplayConditions?.CanDelete(now) != false).ToArray())
            DeleteEvent(id);
    }

    public void ClearAllEvents() => Events.Clear();

    /// <summary>Replaces an event with the same ID, but keeps the player's progress in it.</summary>
    public void AddEvent(Event evt)
    {
        if (Events.GetValueOrDefault(evt.EventID) is { } old)
            evt.CopyLocalData(old);
        Events[evt.EventID] = evt;
    }

    public void Complete(string eventID) => Events.GetValueOrDefault(eventID)?.CompletedCount += 1;

    /// <summary>-1 when there is no such event.</summary>
    public int GetCompletedCount(string eventID) => Events.GetValueOrDefault(eventID)?.CompletedCount ?? -1;

    public void DeleteEvent(string eventID)
    {
        if (Events.Remove(eventID, out var removed))
            DeleteCachedImage(removed);
        if (CurrentEventID == eventID)
            CurrentEventID = null;
    }
}
