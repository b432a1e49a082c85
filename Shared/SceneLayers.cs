namespace PDLX.Shared;

/// <summary>The rendering layers of a race scene.</summary>
public static class SceneLayers
{
    /// <summary>Both cars of a race.</summary>
    public const int PlayerCar = 8;
}
