using Lattix.Startup;
using Lattix.Util.Net;
using PDLX.GameData;
using PDLX.Gameplay.Race;
using PDLX.Menu.SignIn.Email;
using PDLX.Shared;

namespace PDLX.Startup;

/// <summary>What the game does before its first scene and after its last one, a line each.</summary>
public static class GameLoadHooks
{
    /// <summary>The game's statics, which must not reach the next world in this process.</summary>
    public static LoadHook[] Resets =>
        [
            new(Reset: static () => RacingGameManager.CheatOverrideRaceSecondsDifference = null),
            new(Reset: IntroSequenceSelector.ResetSelection),
            new(Reset: EmailSignInPanel.Reset),
        ];

    public static LoadHook[] All =>
        [
            // In the order in which they run.
            .. Resets,
            new(BuildInfoSource.Initialize),
            new(FormulaTypes.Register),
            new(LowMemoryResponder.Initialize),
            new(AppInitialization.RegisterAppLaunchParameters),
            // The save game waits for the answer, which tells the time.
            new(static () => ReachabilityChecker.Instance.CheckNow(callback: null)),
        ];
}
