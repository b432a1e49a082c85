using Engine.UI.Graphics;
using Lattix.Kelvra.Guilds;

namespace PDLX.Menu.Teams;

/// <summary>Covers the team list while the guild service does not work, and says why.</summary>
public sealed class ServiceNotice : Component
{
    public required SceneObject Spinner { get; init; }

    public required SceneObject MaintenanceSign { get; init; }

    public required Label Text { get; init; }

    public void Show(IGuildService service)
    {
        var isConnecting =
            service is { SessionMaintenanceState: SessionMaintenanceState.NotInMaintenance, ServiceState: not GuildStatus.Maintenance };
        Spinner.IsActive = isConnecting;
        MaintenanceSign.IsActive = !isConnecting;
        Text.Text =
            isConnecting ? "Connecting to the team service…"
            : service.SessionMaintenanceState == SessionMaintenanceState.InMaintenance
                ? "Teams are closed for maintenance. Your wins are kept and count later."
            : "The maintenance is over. Restart the game to get back to teams.";
    }
}
