using System.Globalization;

namespace Lattix.Util.VKS.Expressions;

/// <summary>How the script language turns values into texts and into other types.</summary>
internal static class ValueConversion
{
    /// <summary>Numbers have as many digits as their type can be trusted with, so that 0.1 + 0.2 reads 0.3.</summary>
    public static string ToText(object? value) =>
        value switch
        {
            null => "",
            string text => text,
            double number => number.ToString("G15", CultureInfo.CurrentCulture),
            float number => number.ToString("G7", CultureInfo.CurrentCulture),
            _ => Convert.ToString(value, CultureInfo.CurrentCulture) ?? "",
        };

    /// <summary>Fails when the value has no meaning as a T, and when it is missing and T cannot be.</summary>
    public static T? To<T>(object? value) => value is T typed ? typed : (T?)To(value, typeof(T));

    /// <inheritdoc cref="To{T}"/>
    public static object? To(object? value, Type type)
    {
        if (type.IsInstanceOfType(value) || (value is null && !type.IsValueType))
            return value;
        if (type.IsEnum)
            return Enum.ToObject(type, value is null ? 0 : Convert.ToInt32(value, CultureInfo.CurrentCulture));

        return type == typeof(string) ? ToText(value) : Convert.ChangeType(value, type, CultureInfo.CurrentCulture);
    }
}
