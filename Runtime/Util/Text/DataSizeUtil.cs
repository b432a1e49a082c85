using System.Globalization;

namespace Lattix.Util.Text;

/// <summary>Writes sizes of downloads as people read them.</summary>
public static class DataSizeUtil
{
    private static readonly string[] Units = ["B", "KB", "MB", "GB", "TB", "PB", "EB"];

    /// <returns>The largest unit of which there is at least one.</returns>
    public static string GetDataUnit(long bytes, out long unitSize)
    {
        var unit = 0;
        for (unitSize = 1; unit < Units.Length - 1 && bytes / 1024 >= unitSize; unitSize *= 1024)
            unit++;
        return Units[unit];
    }

    /// <param name="format">Puts the number, {0}, and the unit, {1}, together.</param>
    /// <param name="byteFormat">The same for what is less than a kilobyte.</param>
    public static string FormatDataSize(long bytes, string format, string byteFormat)
    {
        var unit = GetDataUnit(bytes, out var unitSize);
        return unitSize == 1
            ? string.Format(CultureInfo.InvariantCulture, byteFormat, bytes, unit)
            : string.Format(CultureInfo.InvariantCulture, format, (double)bytes / unitSize, unit);
    }
}
