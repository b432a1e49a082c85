using System.Collections;
using System.Globalization;
using System.Reflection;
using Engine.Assets;
using Engine.Json;
using Lattix.Saving.Serialization;
using Lattix.Util.Collections;

namespace Lattix.GameData;

/// <summary>
/// Applies remote values to settings by field name, descending into lists, databases and referenced assets. Applied values are removed from
/// the map. Unknown names are ignored, because every configuration receives all values, and so are nulls.
/// </summary>
internal static class ConfigOverrides
{
    private const int LongestIndex = 4;

    public static void Apply(object? target, JsonMap? values)
    {
        if (target is null || values is null)
            return;

        foreach (var key in values.Keys.ToArray())
            ApplyEntry(target, values, key);
        foreach (var name in JsonRecord.Overwrite(target, values))
            Log.E($"{target.GetType().Name}.{name} cannot be {JsonText.Write(values[name])}.");
    }

    /// <summary>Makes the nested assets that the values describe and the target does not have yet.</summary>
    public static void CreateNewAssets(DataAsset root, JsonMap values)
    {
        foreach (var (key, value) in values)
        {
            if (
                value is not JsonMap nested
                || SerializedField.Find(root.GetType(), key) is not { IsPublic: true } field
                || !typeof(DataAsset).IsAssignableFrom(field.Type)
            )
                continue;

            if (CanCreate(field.Type) && !field.GetValue(root).IsAlive())
                field.SetValue(root, Create(field.Type));
            if (field.GetValue(root) is DataAsset { IsDestroyed: false } asset)
                CreateNewAssets(asset, nested);
        }
    }

    /// <returns>False when the entry found no place; it is still in the map then.</returns>
    private static bool ApplyEntry(object target, JsonMap values, string key)
    {
        var field = target is IList ? null : FindField(target.GetType(), key);
        if (field is not null && field.Name != key)
            key = Rename(values, key, field.Name);

        var value = values[key];
        if (value is null)
            return values.Remove(key);

        if (field is not null && value is List<object?> list && TryMakeRoom(target, field, list))
            value = ToIndexMap(list);
        if (value is JsonMap map ? !ApplyMap(target, field, key, map) : !ApplyPlain(target, field, key, value))
            return false;

        values.Remove(key);
        return true;
    }

    /// <summary>
    /// A public field by its exact name; one that is only marked as a setting in any letter case and without the underscores
    /// at its ends.
    /// </summary>
    private static SerializedField? FindField(Type type, string key)
    {
        var fields = SerializedField.Of(type);
        return fields.LastOrDefault(field => field.IsPublic && field.Name == key)
            ?? fields.LastOrDefault(field =>
                !field.IsPublic && field.Name.AsSpan().Trim('_').Equals(key, StringComparison.OrdinalIgnoreCase)
            );
    }

    private static string Rename(JsonMap values, string key, string name)
    {
        if (values.ContainsKey(name))
        {
            Log.E($"Unable to rewrite dictionary replacing {key} with {name} because {name} already exists as a key.");
            return key;
        }

        values[name] = values[key];
        values.Remove(key);
        return name;
    }

    /// <summary>Prepares a list of objects for new contents. One whose elements do not fit is left as it is.</summary>
    private static bool TryMakeRoom(object target, SerializedField field, List<object?> values)
    {
        if (
            SerializedField.ElementOf(field.Type) is not { IsValueType: false } element
            || element == typeof(string)
            || !values.TrueForAll(value =>
                value is JsonMap ? CanCreate(element) : value is string name && FindAsset(element, name) is not null
            )
        )
            return false;

        if (field.GetValue(target) is IList { IsFixedSize: false } list)
            list.Clear();
        else if (field.Type.IsArray && (field.GetValue(target) as Array)?.Length != values.Count)
            field.SetValue(target, Array.CreateInstance(element, values.Count));
        return true;
    }

    private static object? FindAsset(Type kind, string name) =>
        name.Length > 0 && IsEngineObject(kind) ? World.Current.Assets.Find(kind, name) : null;

    private static JsonMap ToIndexMap(List<object?> list) =>
        new(list.Select((value, index) => KeyValuePair.Create(index.ToString(CultureInfo.InvariantCulture), value)));

    private static bool ApplyPlain(object target, SerializedField? field, string key, object? value)
    {
        if (field is { Type.IsEnum: true } && value is string name && Enum.TryParse(field.Type, name, out var member))
        {
            field.SetValue(target, member);
            return true;
        }

        var kind = field?.Type ?? (IsIndex(key) ? SerializedField.ElementOf(target.GetType()) : null);
        if (kind is null || !IsEngineObject(kind))
            return TryDeserialize(target, field, value);

        var wanted = Convert.ToString(value, CultureInfo.InvariantCulture)!;
        if (FindAsset(kind, wanted) is { } found)
            SetValue(target, field, key, found);
        else
            Log.W($"{target.GetType().Name}.{key} stays as it is: there is no {kind.Name} '{wanted}'.");
        return true;
    }

    private static bool ApplyMap(object target, SerializedField? field, string key, JsonMap map)
    {
        if (field is not null && !IsEngineObject(field.Type) && !IsRecord(field.Type))
            return ApplyToCollection(target, field, map);

        var inner = field is null ? FindInside(target, key) : field.GetValue(target);
        if (inner is null)
            return TryDeserialize(target, field, map);

        Apply(inner, map);
        if (inner is ValueType)
            SetValue(target, field, key, inner);
        return true;
    }

    private static bool ApplyToCollection(object target, SerializedField field, JsonMap map)
    {
        if (field.Type.IsAssignableFrom(typeof(JsonMap)))
        {
            field.SetValue(target, map);
        }
        else if (field.Type == typeof(string))
        {
            field.SetValue(target, map.ToString());
        }
        else if (SerializedField.ElementOf(field.Type) is { } element && map.Keys.All(IsIndex))
        {
            if (field.GetValue(target) is not IList list)
                field.SetValue(target, list = field.Type.IsArray ? Array.CreateInstance(element, map.Count) : (IList)Create(field.Type));
            ApplyToList(list, element, map);
        }
        else
        {
            return TryDeserialize(target, field, map);
        }

        return true;
    }

    private static void ApplyToList(IList list, Type element, JsonMap map)
    {
        foreach (var key in map.Keys.ToArray())
        {
            var index = int.Parse(key, CultureInfo.InvariantCulture);
            if (!TryMakePlace(list, element, index, map[key]))
            {
                map.Remove(key);
                continue;
            }

            if (!ApplyEntry(list, map, key) && map.Get<string, object?>(element, key) is { } plain)
                list[index] = plain;
            map.Remove(key);
        }
    }

    /// <summary>Grows a list to include an index. An array cannot grow, but an empty element of it is filled with a new object.</summary>
    private static bool TryMakePlace(IList list, Type element, int index, object? value)
    {
        if (list.IsFixedSize)
        {
            if (index >= list.Count)
            {
                Log.W($"Removing element that is outside the bounds of a fixed-sized collection! {index}:{JsonText.Write(value)}");
                return false;
            }

            if (list[index] is null && value is JsonMap && element != typeof(string) && !IsEngineObject(element))
                list[index] = Create(element);
            return true;
        }

        try
        {
            while (index >= list.Count)
                list.Add(element == typeof(string) || (IsEngineObject(element) && value is string) ? null : Create(element));
            return true;
        }
        catch (Exception failure)
        {
            Log.E($"Exception trying to add elements to the list, discarding instead! {index}:{JsonText.Write(value)} : {failure}");
            return false;
        }
    }

    /// <summary>Resolves a name that is not a field: an element of a list or an item of a database.</summary>
    private static object? FindInside(object target, string key) =>
        target switch
        {
            IList list when IsIndex(key) && int.Parse(key, CultureInfo.InvariantCulture) is var index && index < list.Count => list[index],
            IEngineItemDatabase database => database.Get(database.GetIDFromSanitizedID(key)),
            _ => null,
        };

    private static bool TryDeserialize(object target, SerializedField? field, object? value)
    {
        if (field is null || ReflectionSerialization.GetDeserializer(field.Type) is not { } deserialize)
            return false;

        try
        {
            if (deserialize(field.Type, value) is { } made)
                field.SetValue(target, made);
            return true;
        }
        catch (Exception failure)
        {
            Log.Ex(
                new InvalidOperationException($"Error while applying change ({JsonText.Write(value)}) to field {field.Name}", failure),
                logToCrashReport: true
            );
            return false;
        }
    }

    private static void SetValue(object target, SerializedField? field, string key, object value)
    {
        if (field is not null)
            field.SetValue(target, value);
        else if (target is IList list && int.Parse(key, CultureInfo.InvariantCulture) is var index && index < list.Count)
            list[index] = value;
    }

    private static bool CanCreate(Type type) =>
        !type.IsAbstract
        && type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes) is not null;

    private static object Create(Type type)
    {
        var made = Activator.CreateInstance(type, nonPublic: true)!;
        (made as DataAsset)?.FinishLoading();
        return made;
    }

    private static bool IsIndex(string key) => key.Length is > 0 and <= LongestIndex && key.All(char.IsAsciiDigit);

    private static bool IsEngineObject(Type type) => type.IsClass && typeof(INamedObject).IsAssignableFrom(type);

    /// <summary>A class of plain settings that are changed one by one.</summary>
    private static bool IsRecord(Type type) =>
        !type.IsValueType
        && type != typeof(string)
        && SerializedField.ElementOf(type) is null
        && !type.IsAssignableFrom(typeof(JsonMap))
        && ReflectionSerialization.GetDeserializer(type) is null;
}
