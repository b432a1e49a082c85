using Lattix.GameData;
using Lattix.Saving.Serialization;
using Lattix.Util.Json;

namespace Lattix.Saving.DataStorage;

/// <summary>Until when a save game has each expirable item.</summary>
[NeverNull]
public sealed class ExpirableData : ReflectionSerializable
{
    private Dictionary<string, DateTime> ExpirationDates { get; set; } = [];

    /// <summary>The first of all dates for an item that was never there.</summary>
    public DateTime GetExpirationDate(string id) => ExpirationDates.GetValueOrDefault(id);

    /// <summary>The item tells others before and after.</summary>
    public void SetExpirationDate(IExpirableItem item, DateTime date)
    {
        // What a save brings back then equals what was put in.
        date = PropertyList.NearestPListDateTime(date);
        item.WillUpdateExpirationDate(date);
        ExpirationDates[item.ID] = date;
        item.DidUpdateExpirationDate(date);
    }

    public override string ToString() =>
        $"[ExpirableData: {{{string.Join(", ", ExpirationDates.Select(static entry => $"{entry.Key}={entry.Value}"))}}}]";
}
