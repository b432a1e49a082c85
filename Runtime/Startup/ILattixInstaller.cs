using Engine.Injection;
using Lattix.Saving;
using Lattix.Saving.DataStorage;

namespace Lattix.Startup;

/// <summary>Fills the containers with the services of the application and of its save games.</summary>
public interface ILattixInstaller
{
    /// <summary>Registers the application's services. Called once, before anything is resolved.</summary>
    void Install(Container container);

    /// <summary>Makes the container of a save game, in which its own services live beside those of the application.</summary>
    Container InstallSaveGame<TMainData, TGameData>(SaveGameBase<TMainData, TGameData> saveGame)
        where TMainData : MainDataBase<TGameData>
        where TGameData : GameDataBase;

    /// <summary>Makes a save game current.</summary>
    /// <param name="saveGameContainer">Its own, a child of the application's.</param>
    void InstallSaveGameRuntime(Container saveGameContainer);

    /// <summary>Uninstalls the save game that was current, and disposes the services of its container.</summary>
    void UninstallSaveGameRuntime(Container saveGameContainer);
}
