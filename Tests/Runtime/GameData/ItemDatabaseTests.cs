/*
 * Tests lookup, order and insertion in InventoryItemDatabase. Each test starts from the same five
 * loaded entries, which include a second "Hood", a null and a Wheel, a subclass that lets the
 * tests ask for items by type.
 */
using Engine.Assets;
using Lattix.GameData;

namespace Tests.Runtime.GameData;

public sealed class ItemDatabaseTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly InventoryItemDatabase items = new();

    public ItemDatabaseTests() => items.Load([Create("Hood"), Create("Big Block, V8"), Create("Hood"), null, Create<Wheel>("Slick")]);

    public void Dispose() => test.Dispose();

    [Fact]
    public void The_first_of_two_items_with_one_ID_counts()
    {
        Assert.Equal(["Hood", "Big Block, V8", "Slick"], items.Select(static item => item.ID));
        Assert.Same(items.First(), items.Get("Hood"));
        // Count covers the five loaded entries, including the duplicate and the null, while
        // enumeration yields three items.
        Assert.Equal(5, items.Count);
        Assert.Null(items.Get<Wheel>("Hood"));
        Assert.False(items.ContainsAllItems(["Roof", "Hood", "Door"], out var missing));
        Assert.Equal(["Roof", "Door"], missing);
    }

    /// <summary>
    /// A run of characters that a key cannot hold becomes one underscore, so the comma and space in
    /// "Big Block, V8" match "_" but not "__".
    /// </summary>
    [Theory]
    [InlineData("Big_Block_V8", "Big Block, V8")]
    [InlineData("Slick", "Slick")]
    [InlineData("Big_Block__V8", null)]
    public void Remote_keys_find_IDs_that_they_cannot_write(string key, string? id) => Assert.Equal(id, items.GetIDFromSanitizedID(key));

    [Fact]
    public void New_items_go_behind_the_one_they_name_and_are_found_by_their_kind()
    {
        // Asking before the inserts fills the cached array. If Insert did not drop it, the last
        // assertions would still see Slick alone.
        var wheels = items.GetItems<Wheel>();
        Assert.Same(wheels, items.GetItems<Wheel>());

        items.Insert(Create<Wheel>("First"), "Hood");
        items.Insert(Create<Wheel>("Second"), "First");
        // An unknown name puts the item at the end, and the text inserted next is ignored because
        // it is no item.
        items.Insert(Create<Wheel>("Last"), "Nothing");
        items.Insert("no item", null);

        Assert.Equal(["Hood", "First", "Second", "Big Block, V8", "Slick", "Last"], items.Select(static item => item.ID));
        Assert.Equal(["First", "Second", "Slick", "Last"], items.GetItems<Wheel>().Select(static item => item.ID));
        Assert.Equal(items.GetItems<Wheel>(), Assert.IsType<Wheel[]>(items.GetItems(typeof(Wheel))));
    }

    private static InventoryItem Create(string id) => Create<InventoryItem>(id);

    private static T Create<T>(string id)
        where T : DataAsset, new() => DataAsset.Create<T>(id);

    private sealed class Wheel : InventoryItem;
}
