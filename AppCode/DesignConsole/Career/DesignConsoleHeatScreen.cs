/*
 * Leaves each change to HeatManager and writes nothing to the save data itself, so the manager's
 * own rules hold here too.
 */
using Engine.Injection;
using PDLX.SaveData;

namespace PDLX.DesignConsole.Career;

/// <summary>Changes the heat as races would.</summary>
public sealed class DesignConsoleHeatScreen : SaveGameCheatScreen
{
    [InjectedProperty]
    private HeatManager Heat { get; set; } = null!;

    protected override void Build()
    {
        AddText("Current Heat: ", () => $"{Heat.CurrentHeat}");
        // The c format looks alike in every culture: ninety minutes print as 01:30:00.
        AddText("Heat Expiration: ", () => $"{Heat.HeatExpirationTimeRemaining:c}");
        AddButton("Increment Heat by 1 (Win Race)", () => Heat.IncrementHeat(1));
        AddButton("Refresh Heat Expiration (Enter Race)", Heat.RefreshHeatExpiration);
        AddButton("Reset Heat (Lose Race)", Heat.ResetHeat);
    }
}
