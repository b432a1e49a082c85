using PDLX.Crates;

namespace PDLX.DesignConsole.Economy;

/// <summary>The crates around a position of the loop, as coloured lines of text.</summary>
internal static class CrateLoopPreview
{
    /// <summary>By the first word of a crate's name.</summary>
    private static readonly Dictionary<string, uint> Colors = new(StringComparer.OrdinalIgnoreCase)
    {
        ["ruby"] = 0x8B0000,
        ["sapphire"] = 0x00BFFF,
        ["legendary"] = 0xFFA500,
        ["black"] = 0x000000,
        ["bronze"] = 0xBC8F8F,
        ["epic"] = 0x8B008B,
        ["fordite"] = 0x3CB371,
        ["diamond"] = 0xFFA07A,
        ["silver"] = 0xC0C0C0,
        ["emerald"] = 0x32CD32,
        ["gold"] = 0xFFD700,
    };

    public static string NameOf(Crate? crate) => crate?.Name ?? "<null>";

    /// <summary>A marker for the start of a loop takes the place of a crate at the end, so the number of lines stays the same.</summary>
    public static IEnumerable<(string Text, Color Color)> Describe(CrateLoop loop, CrateService crates, int current, int range) =>
        DescribeFrom(Math.Max((long)current - range, -int.MaxValue), loop, crates, current).Take((2 * range) + 1);

    private static IEnumerable<(string Text, Color Color)> DescribeFrom(long first, CrateLoop loop, CrateService crates, int current)
    {
        var length = loop.LoopingCrates.Length;
        for (var position = first; position <= int.MaxValue; position++)
        {
            if (length > 0 && position % length == loop.InitialCrates.Length)
                yield return ($"Loop Start ({position / length})", Color.White);

            var crate = crates.GetCrateInLoopAtIndex((int)position);
            var line = $"[{position}] {NameOf(crate)}";
            yield return (
                position == current ? $"<color=yellow>>>></color> {line} <color=yellow><<<</color>" : $"        {line}",
                GetColorForCrate(crate)
            );
        }
    }

    private static Color GetColorForCrate(Crate? crate) =>
        Colors.TryGetValue(NameOf(crate).Split(' ')[0], out var rgb) ? Color.FromHex(rgb) : Color.White;
}
