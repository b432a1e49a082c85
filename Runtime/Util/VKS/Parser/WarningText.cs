/*
 * Lets an interpolated warning skip its formatting: the constructor reports through isNeeded
 * whether the parts are to be evaluated and appended.
 */
using System.Runtime.CompilerServices;

namespace Lattix.Util.VKS.Parser;

/// <summary>The text of a warning, put together only when the warning is wanted.</summary>
[InterpolatedStringHandler]
internal ref struct WarningText
{
    private DefaultInterpolatedStringHandler text;

    public WarningText(int literalLength, int formattedCount, bool isWanted, out bool isNeeded)
    {
        isNeeded = isWanted;
        // When unwanted, text stays at its default and rents no buffer.
        if (isWanted)
            text = new DefaultInterpolatedStringHandler(literalLength, formattedCount);
    }

    public void AppendLiteral(string value) => text.AppendLiteral(value);

    public void AppendFormatted<T>(T value) => text.AppendFormatted(value);

    public void AppendFormatted(ReadOnlySpan<char> value) => text.AppendFormatted(value);

    /// <summary>
    /// Call it last, as it gives the buffer back.
    /// </summary>
    public string ToStringAndClear() => text.ToStringAndClear();
}
