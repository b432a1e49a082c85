namespace PDLX.Menu;

/// <summary>How much the picture may cost. Each is the engine's quality level of that number.</summary>
public enum AppGraphicsQualityTier
{
    Low = 0,
    Performance = 1,
    High = 2,
}
