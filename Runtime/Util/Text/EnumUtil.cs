using System.Globalization;

namespace Lattix.Util.Text;

public enum Case
{
    Sensitive = 0,
    Insensitive = 1,
}

/// <summary>Lists and reads the members of enumerations.</summary>
public static class EnumUtil
{
    /// <param name="signedOrder">Negative values first; otherwise they come last.</param>
    public static Array GetValues(Type t, bool signedOrder = true)
    {
        var values = Enum.GetValues(t);
        if (signedOrder)
            Array.Sort(
                values,
                Comparer<object>.Create(
                    (a, b) => Convert.ToInt64(a, CultureInfo.InvariantCulture).CompareTo(Convert.ToInt64(b, CultureInfo.InvariantCulture))
                )
            );
        return values;
    }

    /// <inheritdoc cref="GetValues(Type, bool)"/>
    public static T[] GetValues<T>(bool signedOrder = true)
        where T : struct, Enum => (T[])GetValues(typeof(T), signedOrder);

    /// <summary>The names in the order of their values.</summary>
    /// <param name="signedOrder">Negative values first; otherwise they come last.</param>
    public static string[] GetNames(Type t, bool signedOrder = true)
    {
        var names = Enum.GetNames(t);
        return signedOrder ? [.. names.OrderBy(name => Convert.ToInt64(Enum.Parse(t, name), CultureInfo.InvariantCulture))] : names;
    }

    /// <inheritdoc cref="GetNames(Type, bool)"/>
    public static string[] GetNames<T>(bool signedOrder = true)
        where T : struct, Enum => GetNames(typeof(T), signedOrder);

    /// <summary>Reads a name, several names between commas, or a number, which need not be the value of a member.</summary>
    public static bool TryParse<T>(string? value, Case sensitivity, out T result)
        where T : struct, Enum => Enum.TryParse(value, ignoreCase: sensitivity == Case.Insensitive, out result);
}
