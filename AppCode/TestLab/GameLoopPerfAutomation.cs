namespace PDLX.TestLab;

/// <summary>The scenario numbers of automated performance runs.</summary>
public static class GameLoopPerfAutomation
{
    public const int FirstRacePerfScenario = 1;
}
