using System.Globalization;

namespace PDLX.Server.Storage;

/// <summary>
/// Converts between values and columns. Texts, numbers and bytes are stored as they are, booleans and enumerations as integers, dates
/// as milliseconds since 1970 (UTC), and everything else as JSON, so a list also serves <c>IN (SELECT value FROM json_each({ids}))</c>.
/// </summary>
internal static class ColumnValue
{
    public static object Write(object? value) =>
        value switch
        {
            null => DBNull.Value,
            Enum => Convert.ToInt64(value, CultureInfo.InvariantCulture),
            DateTime date => (date.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerMillisecond,
            string or byte[] => value,
            _ when value.GetType().IsPrimitive => value,
            _ => ServiceJson.Write(value),
        };

    public static object? Read(object column, Type type)
    {
        if (column is DBNull)
            return type.IsValueType ? Activator.CreateInstance(type) : null;

        type = Nullable.GetUnderlyingType(type) ?? type;
        return column switch
        {
            _ when type.IsInstanceOfType(column) => column,
            long number when type.IsEnum => Enum.ToObject(type, number),
            long milliseconds when type == typeof(DateTime) => DateTime.UnixEpoch.AddTicks(milliseconds * TimeSpan.TicksPerMillisecond),
            string json when !type.IsPrimitive => ServiceJson.ReadStored(json, type),
            _ => Convert.ChangeType(column, type, CultureInfo.InvariantCulture),
        };
    }
}
