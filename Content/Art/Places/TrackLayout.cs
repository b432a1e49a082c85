namespace PDLX.Content.Art.Places;

/// <summary>Where things stand on every strip, in metres. The starting line lies at z 0 and the cars drive towards +z.</summary>
public static class TrackLayout
{
    public const float LaneX = 2.75f;

    public const float WallX = 7.25f;

    public const float WallHeight = 0.9f;

    public const float MastX = 12.4f;

    public const float MastHeight = 13.4f;

    public const float MastSpacing = 40f;

    /// <summary>None of them stands beside the starting line, where it would cross the cars.</summary>
    public const float FirstMastZ = -182f;

    public const float StandX = 13.6f;

    /// <summary>Stands reach behind the line, or shots from the front would look empty.</summary>
    public const float FirstStandZ = -52f;

    public const float StandSpacing = 104f;

    /// <summary>Where the strip begins: so far back that shots from the front look along it, too.</summary>
    public const float NearEndZ = -200f;

    public const float FinishZ = 304.8f;

    /// <summary>Room to roll out behind the finish.</summary>
    public const float ExtraLength = 262f;

    public const float FarEndZ = FinishZ + ExtraLength;

    /// <summary>Of the starting tree.</summary>
    public const float TreeZ = 6f;
}
