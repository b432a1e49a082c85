namespace PDLX.Shared;

/// <summary>What cameras can tell apart.</summary>
public static class SceneLayers
{
    /// <summary>Both cars of a race.</summary>
    public const int PlayerCar = 8;
}
