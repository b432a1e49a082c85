/*
 * Builds a debug view that restarts the season, edits its points through the model and lists the
 * active seasonal missions as progress buttons. The season's start and end are read from the save
 * as fixed text when Build runs.
 */
namespace PDLX.DesignConsole.Career.Missions;

/// <summary>Restarts the season, sets its points and advances its missions.</summary>
public sealed class DesignConsoleSeasonalMissionsScreen() : MissionCheatScreen("Seasonal Missions")
{
    protected override void Build()
    {
        AddAction("Reinitialize Season", Model.ReinitializeSeason);
        AddSpace();
        AddIntTextField("Season Progress:", () => Model.SeasonProgress, points => Model.SeasonProgress = points);

        AddSection("=== ACTIVE MISSIONS ===");
        foreach (var (index, instance) in Save.ActiveSeasonalMissions.Index())
            AddProgressButton(index + 1, instance);

        AddSection("=== TIMING INFO ===");
        AddText($"Start of season: {Save.SeasonStart}");
        AddText($"End of season: {Save.SeasonEnd}");
    }
}
