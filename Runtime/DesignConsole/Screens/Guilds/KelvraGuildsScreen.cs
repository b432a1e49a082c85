/*
 * Reports the state of the guild service and offers two ways to influence it: an override kept in
 * the game's constants, and a maintenance state set on the running service. The override grid
 * works with positions, which the two conversion methods translate to and from a nullable status.
 */
using Engine.Injection;
using Lattix.GameData;
using Lattix.Kelvra.Guilds;

namespace Lattix.DesignConsole.Screens.Guilds;

/// <summary>Shows the guild service's status, stores an override for it, and forces maintenance.</summary>
public sealed class KelvraGuildsScreen : DesignConsoleScreen
{
    [InjectedProperty]
    private IGuildService GuildService { get; set; } = null!;

    [InjectedProperty]
    private GameplayConfigurationConstantsManager ConstantsManager { get; set; } = null!;

    public override void OnPush()
    {
        AddText($"Current status: {GuildService.ServiceState}");
        AddSelectionGrid(
            "Current server status override:",
            () => GuildStateToInt(ConstantsManager.Constants.GuildServiceStateOverride),
            ["No override", .. Enum.GetNames<GuildStatus>()],
            index => ConstantsManager.Constants.GuildServiceStateOverride = IntToGuildState(index)
        );
        AddText(
            "Any changes to the override value will probably not take effect until you restart the app. Make sure to save to a design console save slot before restarting."
        );
        AddSpace();
        AddEnumSelectionGrid("Force maintenance state right now", GuildService.SessionMaintenanceState, SwitchMaintenanceMode);
    }

    /// <summary>
    /// Position 0 means no override, so each status sits one higher: value 0 is at position 1. This
    /// relies on the enum's values running from 0 without gaps, in the order of the names in the
    /// grid.
    /// </summary>
    private static int GuildStateToInt(GuildStatus? status) => status is { } value ? (int)value + 1 : 0;

    private static GuildStatus? IntToGuildState(int index) => index == 0 ? null : (GuildStatus)(index - 1);

    /// <summary>
    /// Returns before the service has finished switching.
    /// </summary>
    private void SwitchMaintenanceMode(SessionMaintenanceState state) => AsyncUtil.FireAndForget(GuildService.SetMaintenanceState(state));
}
