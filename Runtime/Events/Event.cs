using Engine.Json;
using Lattix.Saving.Serialization;
using Lattix.Util.Device;

namespace Lattix.Events;

/// <summary>An offer or challenge that is shown as a tile for a limited time.</summary>
public class Event : ReflectionSerializable
{
    public static string CachedImageDirectory => Path.Combine(ApplicationUtils.PersistentDataPath, "PromoEventTileImages");

    public EventDisplayConditions? DisplayConditions { get; set; } = new();

    public EventDisplayInfo? DisplayInfo { get; set; }

    /// <summary>A kind that the game has not registered reads as null.</summary>
    [AllowNullEntries]
    public List<EventReward?>? Rewards { get; set; }

    [NeverNull]
    public string EventID { get; set; } = "";

    [TrivialValue(1)]
    public int MaxCompletions { get; set; } = 1;

    public bool AllowMultipleCompletionsPerDay { get; set; }

    [TrivialValue(true)]
    public bool ShowSubmitDialogAfterCompletion { get; set; } = true;

    /// <summary>The player's own progress; it survives a refresh of the event.</summary>
    public int CompletedCount { get; set; }

    public bool IsCompleted => CompletedCount >= MaxCompletions;

    /// <summary>Null for an ID that cannot be part of a file name. IDs come from a server, and must not lead out of the folder.</summary>
    public string? CachedImagePath =>
        EventID.IndexOfAny(['/', '\\', ':', .. Path.GetInvalidFileNameChars()]) < 0
            ? Path.Combine(CachedImageDirectory, $"PromoEventTileImage_{EventID}.png")
            : null;

    public void CopyLocalData(Event oldEvent) => CompletedCount = oldEvent.CompletedCount;

    /// <summary>Lets stored events and their parts be read as the kinds that they were written as.</summary>
    internal static void RegisterDeserializers()
    {
        ReflectionSerialization.SetDeserializer(static (_, value) => value is JsonMap stored ? Read(stored) : null);
        EventChallengeCondition.Factory.RegisterDeserializer();
        EventDisplayInfo.Factory.RegisterDeserializer();
        EventReward.Factory.RegisterDeserializer();
    }

    private static Event Read(JsonMap stored) =>
        StoredRecord.Fill(stored.ContainsKey(ChallengeEvent.ChallengeConditionsKey) ? new ChallengeEvent() : new Event(), stored);
}
