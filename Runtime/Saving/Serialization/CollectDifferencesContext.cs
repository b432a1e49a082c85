using Lattix.Util.Text;

namespace Lattix.Saving.Serialization;

/// <summary>Accompanies the search for differences between two save games.</summary>
public sealed class CollectDifferencesContext
{
    public ISaveGameBase? SaveGame { get; set; }

    /// <summary>How entries of collections read; null takes their own texts.</summary>
    public Func<object?, string>? EntryToString { get; init; }

    internal string ToText(object? value) => EntryToString?.Invoke(value) ?? value.SafeToString();
}
