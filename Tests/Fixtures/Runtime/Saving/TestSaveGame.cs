using Engine.Injection;
using Lattix.Saving;
using Lattix.Saving.DataStorage;
using Lattix.Startup;
using Lattix.Util.Time;

namespace Tests.Runtime.Saving;

/// <summary>A save game of a game that remembers nothing of its own.</summary>
public sealed class TestSaveGame(
    Container container,
    ILattixInstaller installer,
    GameDataBase? gameData = null,
    MergedTransactionData? transactions = null
)
    : SaveGameBase<MainDataBase<GameDataBase>, GameDataBase>(
        gameData ?? new(),
        new(),
        transactions ?? new(),
        container.Resolve<ITimeSource>(),
        installer
    );
