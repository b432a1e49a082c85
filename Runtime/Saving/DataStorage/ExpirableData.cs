using Lattix.GameData;
using Lattix.Saving.Serialization;
using Lattix.Util.Json;

namespace Lattix.Saving.DataStorage;

/// <summary>Until when a save game has each expirable item.</summary>
[NeverNull]
public sealed class ExpirableData : ReflectionSerializable
{
    private Dictionary<string, DateTime> ExpirationDates { get; set; } = [];

    /// <summary>The expiry date; the minimum date for an item that was never owned.</summary>
    public DateTime GetExpirationDate(string id) => ExpirationDates.GetValueOrDefault(id);

    /// <summary>Sets the date, with notifications before and after the change.</summary>
    public void SetExpirationDate(IExpirableItem item, DateTime date)
    {
        // Round to the stored precision, so that the date survives a save and load unchanged.
        date = PropertyList.NearestPListDateTime(date);
        item.WillUpdateExpirationDate(date);
        ExpirationDates[item.ID] = date;
        item.DidUpdateExpirationDate(date);
    }

    public override string ToString() =>
        $"[ExpirableData: {{{string.Join(", ", ExpirationDates.Select(static entry => $"{entry.Key}={entry.Value}"))}}}]";
}
