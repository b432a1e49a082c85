namespace Lattix.DesignConsole.Slots;

/// <summary>The preference that names which of five numbered files is written and loaded automatically.</summary>
public sealed class ActiveSlot(string preference)
{
    private const int None = -1;

    public static IEnumerable<int> Choices => Enumerable.Range(0, 5);

    /// <summary>Null while autosave is off.</summary>
    public int? Number
    {
        get => World.Current.Preferences.GetInt(preference, None) is var slot and >= 0 ? slot : null;
        set => World.Current.Preferences.Set(preference, value ?? None);
    }
}
