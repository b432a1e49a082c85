namespace PDLX.GameData;

/// <summary>A number for each level, such as what an upgrade costs. Beyond its ends the nearest one holds; an empty table reads 0.</summary>
public sealed class LeveledInteger
{
    public LeveledInteger() { }

    public LeveledInteger(int size) => Values = new int[size];

    public LeveledInteger(int[] values) => Values = values;

    public int[] Values { get; set; } = [];

    public int Length => Values.Length;

    public int this[int level]
    {
        get => Length == 0 ? 0 : Values[ClampIndex(level)];
        set
        {
            if (Length > 0)
                Values[ClampIndex(level)] = value;
        }
    }

    public List<int> ToList() => [.. Values];

    private int ClampIndex(int level) => Math.Clamp(level, 0, Length - 1);
}
