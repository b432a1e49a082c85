/*
 * Builds the program's services on two levels: one container for the whole program and one for
 * each save game. Install fills the first, and InstallSaveGame adds to the container that the
 * framework creates for a save game. The two runtime methods then start and stop the services in
 * that second container through SaveGameServices. Each override calls its base method first, so
 * the framework's part is done before the game's part begins.
 */
using Engine.Injection;
using Lattix.DesignConsole;
using Lattix.Saving;
using Lattix.Startup;
using Lattix.Util.Net.Services.Update;
using PDLX.DesignConsole;
using PDLX.Gameplay;
using PDLX.Menu;
using PDLX.SaveData;
using PDLX.Services;
using PDLX.StateMachine;
using PDLX.Teams;
using PDLX.UserData;

namespace PDLX.Startup;

/// <summary>Adds the game's services to those of the framework.</summary>
public sealed class AppInstaller : LattixInstaller
{
    protected override Type PromoCodeRedeemerType => typeof(PDLXPromoCodeRedeemer);

    public override void Install(Container container)
    {
        base.Install(container);
        SaveServices.Add(container);
        // The source is registered once under its own type, and the forward leads the interface to
        // that same registration instead of a second instance.
        container.AddShared<LumiskUpdateManagerSource>();
        container.AddForward<IUpdateManagerSource, LumiskUpdateManagerSource>();
        FlowServices.Add(container);
        EngagementServices.Add(container);
        MenuServices.Add(container);
        RaceServices.Add(container);
        TeamServices.Add(container);
        TextToSpeechInstaller.Install(container);
        container.AddPerRequest<IDesignConsoleMainScreen, AppMainScreen>();
    }

    public override Container InstallSaveGame<TMainData, TGameData>(SaveGameBase<TMainData, TGameData> saveGame)
    {
        var container = base.InstallSaveGame(saveGame);
        SaveGameServices.Add(container);
        return container;
    }

    public override void InstallSaveGameRuntime(Container saveGameContainer)
    {
        base.InstallSaveGameRuntime(saveGameContainer);
        SaveGameServices.BecomeCurrentGame(saveGameContainer);
    }

    public override void UninstallSaveGameRuntime(Container saveGameContainer)
    {
        // The services are resolved from the container again in order to stop, so it must still be
        // usable after the base call.
        base.UninstallSaveGameRuntime(saveGameContainer);
        SaveGameServices.ResignCurrentGame(saveGameContainer);
    }
}
