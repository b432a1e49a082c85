/*
 * Builds a save with fourteen vehicle parts, five units of upgrade material booked under an order,
 * one replay in the opponent history and earned cash, prints the cash and copies the save over the
 * fixture; it asserts nothing.
 */
namespace Tests.Play.Saving;

public class GenFixture
{
    [Fact]
    public void Gen()
    {
        using var game = SavingDriver.StartSynchronized();
        var save = game.Saves.CurrentSaveGame;
        var c = game.Resolve<AppConfiguration>();
        foreach (var part in c.Inventory.OfType<VehiclePart>().Take(14))
            save.Inventory.AwardInGame(part.ID, 1);
        save.Transactions.AddInventoryAsTransaction(
            c.Inventory.OfType<VehiclePart>().First().UpgradeMaterial!.ID,
            5,
            "order-1",
            generic: false
        );
        game.Resolve<MultiplayerDataManager>().AddOpponentGameToHistory("replay-1");
        game.Earn(4321);
        game.SettleAtHome();
        Console.WriteLine("CASH=" + game.Cash);
        // Closed first, so the copy is taken from a game that is no longer running.
        game.Close();
        File.Copy(game.SaveFile, "/tmp/wt/saving/Tests/Play/Saving/Fixtures/Main-1.0.0.txt", true);
    }
}
