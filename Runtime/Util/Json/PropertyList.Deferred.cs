/*
 * Keeps the values of a map unread until their keys are asked for. A loader that defers puts a
 * DeferredLoadObject into a DeferredLoadDictionary for each value it has not built yet. The first
 * read by key makes the placeholder call back into its loader, and the result takes its place in
 * the map. A placeholder holds the loader, and with it the bytes of the list, so both stay in
 * memory as long as it does.
 */
using System.Collections;
using Engine.Json;

namespace Lattix.Util.Json;

public sealed partial class PropertyList
{
    /// <summary>A placeholder for an object of the file that has not been read yet.</summary>
    private sealed class DeferredLoadObject(int id, Loader owner)
    {
        private object? actualObject;

        /// <summary>Null when the file is damaged there.</summary>
        public object? Realize()
        {
            try
            {
                // Forced, since the loader's slot for this number may still hold this placeholder
                // and would otherwise hand it back.
                return actualObject ??= owner.Load(id, force: true);
            }
            catch (Exception)
            {
                return null;
            }
        }
    }

    /// <summary>Reads a value on first access by its key. Enumeration yields placeholders for the unread ones.</summary>
    private sealed class DeferredLoadDictionary : IDictionary<string, object?>
    {
        private readonly JsonMap wrapped = [];

        public ICollection<string> Keys => wrapped.Keys;

        public ICollection<object?> Values => wrapped.Values;

        public int Count => wrapped.Count;

        public bool IsReadOnly => false;

        public object? this[string key]
        {
            get => TryGetValue(key, out var value) ? value : throw new KeyNotFoundException($"There is no entry '{key}'.");
            set => wrapped[key] = value;
        }

        public bool TryGetValue(string key, out object? value)
        {
            if (!wrapped.TryGetValue(key, out value))
                return false;

            // Overwrites the placeholder, so a read can change the map; a failed load leaves null
            // as the value.
            if (value is DeferredLoadObject placeholder)
                wrapped[key] = value = placeholder.Realize();
            return true;
        }

        public void Add(string key, object? value) => wrapped.Add(key, value);

        public void Add(KeyValuePair<string, object?> item) => wrapped.Add(item.Key, item.Value);

        public bool ContainsKey(string key) => wrapped.ContainsKey(key);

        /// <summary>
        /// Builds nothing: a pair with a placeholder, as the enumeration yields it, matches until
        /// its key is read.
        /// </summary>
        public bool Contains(KeyValuePair<string, object?> item) =>
            wrapped.TryGetValue(item.Key, out var value) && ReferenceEquals(value, item.Value);

        public bool Remove(string key) => wrapped.Remove(key);

        public bool Remove(KeyValuePair<string, object?> item) => Contains(item) && wrapped.Remove(item.Key);

        public void Clear() => wrapped.Clear();

        public void CopyTo(KeyValuePair<string, object?>[] array, int arrayIndex) => throw new NotImplementedException();

        public IEnumerator<KeyValuePair<string, object?>> GetEnumerator() => wrapped.GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
