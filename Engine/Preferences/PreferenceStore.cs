using System.Globalization;

namespace Engine.Preferences;

/// <summary>Small settings of this device by key: whole numbers, numbers and texts. This one keeps them in memory only.</summary>
public class PreferenceStore
{
    protected Dictionary<string, string> Values { get; } = [];

    public bool Has(string key) => Values.ContainsKey(key);

    /// <summary>The stored number, or the default when the key is missing or holds something else.</summary>
    public int GetInt(string key, int defaultValue = 0) =>
        int.TryParse(Values.GetValueOrDefault(key), CultureInfo.InvariantCulture, out var value) ? value : defaultValue;

    public float GetFloat(string key, float defaultValue = 0f) =>
        float.TryParse(Values.GetValueOrDefault(key), CultureInfo.InvariantCulture, out var value) && float.IsFinite(value)
            ? value
            : defaultValue;

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public string? GetString(string key, string? defaultValue = "") => Values.GetValueOrDefault(key, defaultValue!);

    public void Set(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public void Set(string key, float value) => SetString(key, value.ToString("R", CultureInfo.InvariantCulture));

    /// <summary>Stores a text; null removes the key.</summary>
    public void Set(string key, string? value)
    {
        if (value is null)
            Delete(key);
        else
            SetString(key, value);
    }

    public virtual void Delete(string key) => Values.Remove(key);

    public virtual void DeleteAll() => Values.Clear();

    /// <summary>Writes the changes to the backing store, if there is one.</summary>
    public virtual void Save() { }

    protected virtual void SetString(string key, string value) => Values[key] = value;
}
