using Engine.Injection;
using PDLX.Gameplay.Race;

namespace PDLX.DesignConsole.Multiplayer;

/// <summary>Describes the opponent of the current race, or of the last one, and how it was chosen.</summary>
internal sealed class RaceOpponentScreen : SaveGameCheatScreen
{
    [InjectedProperty]
    private RaceSetupOpponentService Opponents { get; set; } = null!;

    protected override void Build()
    {
        AddCopyButton(() => Opponents.DebugString);
        AddSpace();
        AddText(() => Opponents.DebugString);
    }
}
