using Engine.Assets;

namespace Lattix.GameData;

/// <summary>A list of hosted keys with the values that stand in for them. Entries can be switched off without being lost.</summary>
public sealed class RemoteConfigDefaultsEntries : DataAsset
{
    public ToggleableKeyValuePair[] EditorOnlyEntries { get; set; } = [];

    public IEnumerable<RemoteConfigDefaults.KeyValuePair> GetEntries() =>
        EditorOnlyEntries.Where(static entry => !entry.Disabled).Select(static entry => entry.ToKeyValuePair());

    public sealed class ToggleableKeyValuePair
    {
        public bool Disabled { get; set; }

        public string Key { get; set; } = "";

        public string Value { get; set; } = "";

        public RemoteConfigDefaults.KeyValuePair ToKeyValuePair() => new(Key, Value);
    }
}
