namespace PDLX.DesignConsole.Cars;

/// <summary>Makes every started restoration project count as new again.</summary>
public sealed class DesignConsoleCarRestorationScreen : SaveGameCheatScreen
{
    protected override void Build() => AddButton("Clear Known Started Projects", Data.CarRestoration.LastKnownStartedProjectIds.Clear);
}
