using Engine.Injection;
using Lattix.Saving;
using Lattix.Saving.DataStorage;

namespace Lattix.Startup;

/// <summary>Fills the containers with the services of the application and of its save games.</summary>
public interface ILattixInstaller
{
    /// <summary>Once, before anybody asks the container for a service.</summary>
    void Install(Container container);

    /// <summary>Makes the container of a save game, in which its own services live beside those of the application.</summary>
    Container InstallSaveGame<TMainData, TGameData>(SaveGameBase<TMainData, TGameData> saveGame)
        where TMainData : MainDataBase<TGameData>
        where TGameData : GameDataBase;

    /// <summary>Makes a save game current.</summary>
    /// <param name="saveGameContainer">Its own, a child of the application's.</param>
    void InstallSaveGameRuntime(Container saveGameContainer);

    /// <summary>Lets a save game go that was current, and with it the services of its container.</summary>
    void UninstallSaveGameRuntime(Container saveGameContainer);
}
