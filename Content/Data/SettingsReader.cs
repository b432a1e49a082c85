using System.Globalization;
using Engine.Assets;
using Engine.Json;
using Lattix.Saving;
using Lattix.Saving.Serialization;
using Lattix.Util.VKS;

namespace PDLX.Content.Data;

/// <summary>
/// Fills objects with the settings that data files have for them. Names may begin with a small letter. A text stands for an item of
/// the catalogue by its ID, for content by its address, for a formula or for an enumeration value; a colour is written in hexadecimal
/// digits, a vector as a list, and a curve as a list of points. Whatever does not fit is a mistake.
/// </summary>
/// <param name="find">Gives the item of a kind and ID; null when there is none.</param>
public sealed class SettingsReader(Func<Type, string, DataAsset?> find)
{
    /// <summary>What the settings don't name stays as it is.</summary>
    /// <exception cref="FormatException">A setting is unknown or has the wrong value.</exception>
    public void Fill(object target, JsonMap settings)
    {
        foreach (var (name, value) in settings)
        {
            try
            {
                var field = FindField(target.GetType(), name) ?? throw new FormatException($"{target.GetType().Name} has no such setting.");
                field.SetValue(target, Read(field.Type, value, field.GetValue(target)));
            }
            catch (FormatException mistake)
            {
                throw new FormatException($"{name}: {mistake.Message}");
            }
        }
    }

    private static SerializedField? FindField(Type type, string name) =>
        SerializedField
            .Of(type)
            .FirstOrDefault(field => field.Name.AsSpan().TrimStart('_').Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <param name="present">An object that is there already keeps what the value does not name.</param>
    private object? Read(Type type, object? value, object? present = null)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (value is null)
            return type.IsValueType ? throw Unfit(type, value) : null;
        if (typeof(DataAsset).IsAssignableFrom(type) && value is string id)
            return find(type, id) ?? throw new FormatException($"There is no {type.Name} '{id}'.");
        if (SerializedField.ElementOf(type) is { } element)
            return ReadList(type, element, value as List<object?> ?? throw Unfit(type, value));
        if (type == typeof(SerializableProgram) && value is List<object?> lines)
            return new SerializableProgram(string.Join('\n', lines));

        return ReadValue(type, value)
            ?? (value is JsonMap map ? ReadObject(present ?? Activator.CreateInstance(type)!, map) : throw Unfit(type, value));
    }

    /// <returns>Null for what is no plain value.</returns>
    private static object? ReadValue(Type type, object value)
    {
        if (type.IsInstanceOfType(value))
            return value;
        if (type.IsEnum)
            return value is string name && Enum.IsDefined(type, name) ? Enum.Parse(type, name) : throw Unfit(type, value);
        if (type.IsPrimitive)
            return value is long or double ? ReadNumber(type, value) : throw Unfit(type, value);
        if (type == typeof(RewardData) && value is JsonMap reward)
            RefuseUnknownKeys(reward);
        if (ReflectionSerialization.GetDeserializer(type) is { } deserialize)
            return deserialize(type, value) ?? throw Unfit(type, value);
        if (type == typeof(Color))
            return Color.TryParseHex(value as string, out var color) ? color : throw Unfit(type, value);
        if (type == typeof(SerializableProgram))
            return new SerializableProgram(value as string ?? throw Unfit(type, value));
        if (type == typeof(Vector3))
            return value is List<object?> { Count: 3 } parts
                ? new Vector3(Single(parts[0]), Single(parts[1]), Single(parts[2]))
                : throw Unfit(type, value);
        if (type == typeof(AnimationCurve))
            return ReadCurve(value as List<object?> ?? throw Unfit(type, value));
        return null;
    }

    private static void RefuseUnknownKeys(JsonMap reward)
    {
        if (reward.Keys.FirstOrDefault(static key => !RewardDataParser.Instance.IsKnownKey(key)) is { } unknown)
            throw new FormatException($"There is no kind of reward '{unknown}'.");
    }

    private static object ReadNumber(Type type, object value)
    {
        try
        {
            var number = Convert.ChangeType(value, type, CultureInfo.InvariantCulture);
            return value is double && number is int ? throw Unfit(type, value) : number;
        }
        catch (OverflowException)
        {
            throw Unfit(type, value);
        }
    }

    private static AnimationCurve ReadCurve(List<object?> points) =>
        AnimationCurve.Smooth([
            .. points.Select(static point =>
                point is List<object?> { Count: 2 } pair
                    ? (Single(pair[0]), Single(pair[1]))
                    : throw new FormatException("A point of a curve has a time and a value.")
            ),
        ]);

    private static float Single(object? value) =>
        (float)ReadNumber(typeof(float), value as IConvertible ?? throw Unfit(typeof(float), value));

    private object ReadList(Type type, Type element, List<object?> values)
    {
        var array = Array.CreateInstance(element, values.Count);
        for (var i = 0; i < array.Length; i++)
            array.SetValue(Read(element, values[i]), i);
        return type.IsArray ? array : Activator.CreateInstance(type, array)!;
    }

    private object ReadObject(object target, JsonMap settings)
    {
        Fill(target, settings);
        (target as DataAsset)?.FinishLoading();
        return target;
    }

    private static FormatException Unfit(Type type, object? value) => new($"{JsonText.Write(value)} is no {type.Name}.");
}
