/*
 * Registers race services for dependency injection in two groups, which differ in lifetime. Add
 * covers input, async multiplayer and general audio, while AddPerSave covers race control and
 * setup, opponents, replays and the post-play UI.
 */
using Engine.Injection;
using PDLX.AsyncMultiplayer;
using PDLX.Gameplay.Opponents;
using PDLX.Gameplay.PostPlayUI;
using PDLX.Gameplay.PostPlayUI.Replay;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Sounds;
using PDLX.RaceEvents;
using PDLX.Services;

namespace PDLX.Gameplay;

/// <summary>The race services that live outside the race scenes.</summary>
public static class RaceServices
{
    public static void Add(Container container)
    {
        container.AddShared<InputService>();
        container.AddShared<AsyncReplayHandler>();
        container.AddShared<AsyncMultiplayerAPIService>();
        container.AddShared<LocalAsyncMultiplayerAPIServiceBacking>();
        container.AddShared<RemoteAsyncMultiplayerAPIServiceBacking>();
        // The audio controllers register themselves in this manager and callers reach them through
        // it, so both sides must get the same instance.
        container.AddShared<GeneralAudioManager>();
    }

    public static void AddPerSave(Container container)
    {
        container.AddShared<RaceControlService>();
        container.AddShared<RaceUIService>();
        container.AddShared<GameResultDisplayer>();
        container.AddShared<RaceSetupService>();
        container.AddShared<RaceSetupOpponentService>();
        // These two are built from a RaceSetupData and a RaceEventColor given by the caller, so
        // they can't be shared instances.
        container.AddParameterFactory<RaceSetupData, RaceEventColor, OpponentSetup>();
        container.AddParameterFactory<RaceSetupData, RaceEventColor, OpponentSearch>();
        container.AddShared<AsyncReplayRecorder>();
        container.AddShared<PostPlayUIModel>();
        container.AddShared<PostPlayReplayController>();
    }
}
