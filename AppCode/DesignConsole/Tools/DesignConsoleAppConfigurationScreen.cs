using Lattix.DesignConsole.Inspection;
using PDLX.GameData;

namespace PDLX.DesignConsole.Tools;

/// <summary>Adds the game's own databases to the framework's configuration browser.</summary>
public sealed class DesignConsoleAppConfigurationScreen() : DesignConsoleConfigurationScreen<AppConfiguration>("App Configuration")
{
    public override void OnPush()
    {
        base.OnPush();
        AddBrowseDatabaseButton("Browse Race Events", Config.RaceEvents);
        AddBrowseDatabaseButton("Browse Missions", Config.Missions);
    }
}
