/*
 * Checks the order in which ConvertibleItemLoopService turns loop tokens, here wheels from the
 * inventory, into items: the initial list once, then the looping list over and over.
 */
using Lattix.GameData;
using Lattix.Kelvra.ConvertibleItemLoop;
using Tests.Runtime.Saving;

namespace Tests.Runtime.Kelvra.ConvertibleItemLoop;

public sealed class ConvertibleItemLoopTests : IDisposable
{
    private readonly TestEconomy economy = new();

    public void Dispose() => economy.Dispose();

    [Theory]
    [InlineData("A B", "C D E", "B C D E C D")]
    [InlineData("", "C D", "D C D C D C")]
    [InlineData("A B", "", "B - - - - -")]
    public void Tokens_take_the_initial_items_once_and_the_looping_ones_for_ever(string initial, string looping, string expected)
    {
        var data = new Sequence(economy.Catalogue.Inventory.Get<InventoryItem>("wheel"), Split(initial), Split(looping));
        var loop = new ConvertibleItemLoopService<string>(data, economy.Game.Inventory);
        var items = new List<string>();

        // Moves one place on without handing out an item. With "A B" and "C D E" this skips A, so
        // the six wheels give B, C, D, E, C, D.
        loop.AdvanceLoop();
        economy.Game.Inventory.AwardInGame("wheel", 6);
        loop.ConvertItemsFromLoopTokens(item => items.Add(item ?? "-"));

        // With no looping items the callback gets null once the initial ones run out, shown as
        // "-", and the tokens are spent all the same.
        Assert.Equal(Split(expected), items);
        Assert.Equal(0, economy.Game.Inventory["wheel"]);
    }

    private static string[] Split(string items) => items.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private sealed record Sequence(InventoryItem? LoopToken, string[] InitialItems, string[] LoopingItems)
        : IConvertibleItemLoopData<string>;
}
