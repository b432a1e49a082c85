/*
 * Applies add, insert, replace, remove and nested operations to parsed JSON. ModifyJSONCollection
 * checks both arguments, ModifyEach looks up a handler for each operation by name, and the
 * handlers read their members through the TryRead methods, which warn when something is missing or
 * of the wrong type. Modify leads back into ModifyJSONCollection for a child, so nesting may go to
 * any depth. Operations before a faulty one stay in effect, and those after it still run.
 */
using System.Collections.Frozen;
using Engine.Json;

namespace Lattix.Util.Json;

/// <summary>
/// Changes a JSON map or list in place as a list of operations says, such as
/// <c>{"op": "add", "key": "a", "value": 1}</c>. What does not fit is reported and skipped.
/// </summary>
public static class JSONCollectionModificationUtil
{
    public const string OperationKey = "op";
    public const string OpsKey = "ops";
    public const string KeyKey = "key";
    public const string IndexKey = "index";
    public const string ValueKey = "value";
    public const string WithKey = "with";

    public const string AddOp = "add";
    public const string InsertAtOp = "insertAt";
    public const string ReplaceOp = "replace";
    public const string ReplaceAtOp = "replaceAt";
    public const string RemoveOp = "remove";
    public const string RemoveAtOp = "removeAt";
    public const string ModOp = "mod";

    /// <summary>
    /// Handlers take the target as a plain object and cast it to a list once it is no map, or the
    /// reverse. That holds because ModifyJSONCollection lets only these two through.
    /// </summary>
    private static readonly FrozenDictionary<string, Action<object, JsonMap>> OpCodeImplementations = new Dictionary<
        string,
        Action<object, JsonMap>
    >
    {
        [AddOp] = Add,
        [InsertAtOp] = InsertAt,
        [ReplaceOp] = Replace,
        [ReplaceAtOp] = ReplaceAt,
        [RemoveOp] = Remove,
        [RemoveAtOp] = RemoveAt,
        [ModOp] = Modify,
    }.ToFrozenDictionary();

    /// <summary>One operation or a list of them; null when the text is neither.</summary>
    public static object? ParseJSONOperations(string text) =>
        text.StartsWith('{') ? JsonText.TryParseMap(text) : JsonText.TryParseList(text);

    /// <param name="target">A map or a list.</param>
    /// <param name="operations">One operation or a list of them.</param>
    public static void ModifyJSONCollection(object? target, object? operations)
    {
        // Wrapped in a list, so that one operation and many take the same path.
        if (operations is JsonMap single)
            operations = new List<object?> { single };

        if (operations is not List<object?> list)
            EngineLog.Warning("Invalid modification operations provided");
        else if (target is not (JsonMap or List<object?>))
            EngineLog.Warning("Attempting to modify non-collection value");
        else
            ModifyEach(target, list);
    }

    private static void ModifyEach(object target, List<object?> operations)
    {
        // Each operation sees the result of those before it, so indexes shift: removeAt 0 given
        // twice removes the first two elements.
        for (var i = 0; i < operations.Count; i++)
        {
            if (operations[i] is not JsonMap operation || NameOf(operation) is not { } name)
                EngineLog.Warning($"Entry {i} is not a modification");
            else if (OpCodeImplementations.TryGetValue(name, out var perform))
                perform(target, operation);
            else
                EngineLog.Warning($"Unknown operation \"{name}\"");
        }
    }

    private static string? NameOf(JsonMap operation)
    {
        // A name that is present but no text gives null, and the entry is reported even if it has
        // child operations.
        if (operation.TryGetValue(OperationKey, out var name))
            return name as string;
        // The name may be omitted for nested changes: an entry with "ops" and no "op" counts as
        // "mod".
        return operation.ContainsKey(OpsKey) ? ModOp : null;
    }

    private static void Add(object target, JsonMap operation)
    {
        if (!TryRead(operation, ValueKey, out var value))
            return;

        // A list takes the value at its end and needs no key. A map takes it only under a new key:
        // adding 2 as "a" to {"a": 1} silently leaves 1, since changing it is the task of
        // "replace".
        if (target is List<object?> list)
            list.Add(value);
        else if (TryReadKey(operation, out var key))
            ((JsonMap)target).TryAdd(key, value);
    }

    private static void InsertAt(object target, JsonMap operation)
    {
        // The index is clamped instead of refused. In a list of 3, index 10 appends and index -1
        // inserts at the front.
        if (target is not List<object?> list)
            EngineLog.Warning("Attempting to insert into a non-array value");
        else if (TryReadIndex(operation, out var index) && TryRead(operation, ValueKey, out var value))
            list.Insert((int)Math.Clamp(index, 0, list.Count), value);
    }

    private static void ReplaceAt(object target, JsonMap operation)
    {
        // An index outside the list changes nothing and gives no warning, unlike a missing or
        // mistyped member.
        if (target is not List<object?> list)
            EngineLog.Warning("Attempting to replace at an index from a non-array value");
        else if (TryReadIndex(operation, out var index) && TryRead(operation, WithKey, out var replacement) && IsInside(list, index))
            list[(int)index] = replacement;
    }

    private static void RemoveAt(object target, JsonMap operation)
    {
        if (target is not List<object?> list)
            EngineLog.Warning("Attempting to remove at an index from a non-array value");
        else if (TryReadIndex(operation, out var index) && IsInside(list, index))
            list.RemoveAt((int)index);
    }

    private static void Replace(object target, JsonMap operation)
    {
        if (!TryRead(operation, WithKey, out var replacement))
            return;

        // In a map, only an existing key is replaced, and an absent one is skipped without a
        // warning. In a list, the first element equal to "value" gives way to "with".
        if (target is JsonMap map)
        {
            if (TryReadKey(operation, out var key) && map.ContainsKey(key))
                map[key] = replacement;
        }
        else if (
            TryFind(
                (List<object?>)target,
                operation,
                out var index,
                "Replacing collections in arrays by value is not currently supported. Use \"replaceAt\" operation instead."
            )
        )
        {
            ((List<object?>)target)[index] = replacement;
        }
    }

    private static void Remove(object target, JsonMap operation)
    {
        // A map loses the entry under the key, whatever its value; a list loses only the first
        // element that equals "value".
        if (target is JsonMap map)
        {
            if (TryReadKey(operation, out var key))
                map.Remove(key);
        }
        else if (
            TryFind(
                (List<object?>)target,
                operation,
                out var index,
                "Removing collections from collections by value is not currently supported. Use \"removeAt\" operation instead."
            )
        )
        {
            ((List<object?>)target).RemoveAt(index);
        }
    }

    /// <summary>
    /// Reaches into a child collection. On {"a": [1, 2]}, the operation {"op": "mod", "key": "a",
    /// "ops": {"op": "add", "value": 3}} gives {"a": [1, 2, 3]}.
    /// </summary>
    private static void Modify(object target, JsonMap operation)
    {
        if (!TryRead(operation, OpsKey, out var operations))
            return;

        if (operations is not (JsonMap or List<object?>))
            WarnOfType(OpsKey);
        else if (target is JsonMap map)
            ModifyEntry(map, operation, operations);
        else
            ModifyElement((List<object?>)target, operation, operations);
    }

    private static void ModifyEntry(JsonMap map, JsonMap operation, object operations)
    {
        if (!TryReadKey(operation, out var key))
            return;

        // The child is changed in place, so nothing is written back to the map. A child that is
        // neither map nor list is reported by the inner call.
        if (map.TryGetValue(key, out var child))
            ModifyJSONCollection(child, operations);
        else
            EngineLog.Warning($"Key \"{key}\" not present when executing child ops");
    }

    private static void ModifyElement(List<object?> list, JsonMap operation, object operations)
    {
        if (!TryReadIndex(operation, out var index))
            return;

        // The warning quotes the index as the operation gave it, because TryReadIndex may have
        // truncated or capped the number.
        if (IsInside(list, index))
            ModifyJSONCollection(list[(int)index], operations);
        else
            EngineLog.Warning($"Index {JsonText.Write(operation[IndexKey])} out of range when executing child ops");
    }

    /// <summary>Texts, booleans and numbers match by value, and numbers only those of the same form: 1 is not 1.0.</summary>
    private static bool TryFind(List<object?> list, JsonMap operation, out int index, string warningForCollections)
    {
        index = -1;
        if (!TryRead(operation, ValueKey, out var value))
            return false;

        // Lists compare by reference, so one read from an operation would not match an element
        // with the same content. Collections are therefore refused with a hint to the operation
        // that works by index.
        if (value is JsonMap or List<object?>)
        {
            EngineLog.Warning(warningForCollections);
            return false;
        }

        // Finds the first match only. A null value is allowed and finds a null element.
        index = list.IndexOf(value);
        return index >= 0;
    }

    private static bool TryRead(JsonMap operation, string name, out object? value)
    {
        // Tests for presence, not for content: a JSON null counts as specified, so null can be
        // added or serve as a replacement.
        if (operation.TryGetValue(name, out value))
            return true;

        EngineLog.Warning($"\"{name}\" not specified");
        return false;
    }

    private static bool TryReadKey(JsonMap operation, [NotNullWhen(true)] out string? key)
    {
        key = null;
        if (!TryRead(operation, KeyKey, out var value))
            return false;

        // A null or a number as key ends up as null here and is reported as a wrong type.
        key = value as string;
        if (key is null)
            WarnOfType(KeyKey);
        return key is not null;
    }

    private static bool TryReadIndex(JsonMap operation, out long index)
    {
        index = 0;
        if (!TryRead(operation, IndexKey, out var value))
            return false;

        switch (value)
        {
            case long number:
                index = number;
                return true;
            case double number:
                // The fraction is cut off toward zero: 2.9 becomes 2, and -0.5 becomes 0.
                index = (long)number;
                return true;
            case ulong:
                // Taken as past the end of any list, whatever the number. An insertion then
                // appends, and the other operations find no element.
                index = long.MaxValue;
                return true;
            default:
                WarnOfType(IndexKey);
                return false;
        }
    }

    /// <summary>
    /// Count is an int, so an index that passes also fits the callers' casts from long to int.
    /// </summary>
    private static bool IsInside(List<object?> list, long index) => index >= 0 && index < list.Count;

    private static void WarnOfType(string name) => EngineLog.Warning($"\"{name}\" is incorrect type");
}
