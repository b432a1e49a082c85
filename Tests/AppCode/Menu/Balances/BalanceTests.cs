/*
 * Checks two displays of the menu by the texts and pictures the player would see: the counter of a
 * currency and the row of rewards. Show builds either one on a canvas of its own; the tests then
 * change balances or rewards, let frames pass and read the screen through Player.
 */
using Engine.UI;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.Saving;
using Lattix.Util.Notifications;
using PDLX.Crates;
using PDLX.Currencies;
using PDLX.GameData;
using PDLX.Kit;
using PDLX.Menu.Balances;
using Tests.Play;

namespace Tests.AppCode.Menu.Balances;

public sealed class BalanceTests : IDisposable
{
    private readonly TestGame game = new();

    private UiDriver Player => new(game.Test);

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_counter_leaves_out_coins_in_flight_and_reacts_only_to_its_own_currency()
    {
        game.SetBalance(CurrencyType.Cash, 1_500);
        var currencies = game.Get<CurrencyManager>();
        var displayer = Show<CurrencyBalanceDisplayer>(place => place.AddBalance(CurrencyType.Cash));
        var refusals = 0;
        displayer.ItemUnaffordable.Add(() => refusals++);
        Assert.Equal(["1,500"], Player.ShownTexts);

        // The offset stands for coins still on their way and is added to the balance for display:
        // 1,500 - 400 shows 1,100.
        currencies.GetCurrency(CurrencyType.Cash).Offset = -400;
        game.Test.Advance(0.5);
        Assert.Equal(["1,100"], Player.ShownTexts);

        // Both notices go through the same centre. The one for gold must pass the cash counter by,
        // so a single refusal is counted.
        foreach (var lacking in (CurrencyType[])[CurrencyType.Gold, CurrencyType.Cash])
            game.Get<NotificationCenter>()
                .PostNotification(new ItemUnaffordableNotification(this, [currencies.GetSpendable(lacking, 9_999, null)]));
        Assert.Equal(1, refusals);
    }

    [Fact]
    public void A_row_of_rewards_shows_the_pictures_of_items_and_reuses_its_places()
    {
        var crate = game.Catalogue.Inventory.GetItems<Crate>()[0];
        // The picture has to be registered under the item's address before the row asks for it.
        game.Test.World.Content.Register(crate.Thumbnail!.Address, () => (global::Engine.Drawing.Sprite)PDLX.Kit.Pictures.CrateSprite.Gold);
        var row = Show<DisplayedRewardContainer>(place => place.AddRewards());

        row.RefreshRewards(new RewardData().AddCurrency(CurrencyType.Cash, 1_200).AddInventory(crate.ID, 1));
        game.Test.AdvanceFrames(3);
        Assert.EndsWith("1,200", Assert.Single(Player.ShownTexts), StringComparison.Ordinal);
        // Two rewards but one picture and one text: cash is written as an amount, and the crate is
        // shown by its image alone.
        Assert.Single(row.SceneObject.GetComponentsInChildren<Image>());

        var member = game.Catalogue.Inventory.GetItems<CrewMember>()[0];
        game.Test.World.Content.Register(member.Icon!.Address, () => (global::Engine.Drawing.Sprite)PDLX.Kit.Pictures.CrateSprite.Gold);
        row.RefreshRewards(new RewardData().AddInventory(member.ID, 1));
        game.Test.AdvanceFrames(3);
        Assert.Equal($"{member.Name} x1", Assert.Single(Player.ShownTexts));
        // The row now holds a different item, and still one image: the picture of the crate must
        // not linger beside the new one.
        Assert.Single(row.SceneObject.GetComponentsInChildren<Image>());

        // A reward of currency alone needs no picture, so the image used before has to go at once,
        // without a frame in between.
        row.RefreshRewards(new RewardData().AddCurrency(CurrencyType.Gold, 5));
        Assert.Empty(row.SceneObject.GetComponentsInChildren<Image>());

        // Null is allowed and empties the row.
        row.RefreshRewards(null);
        Assert.Empty(Player.ShownTexts);
    }

    /// <summary>
    /// Puts the control on a canvas, has the instantiator create it with its services and returns
    /// the component found in the result, not the one on the canvas it was built from. The frame in
    /// between lets the control fill itself before the test reads it.
    /// </summary>
    private T Show<T>(Action<SceneObject> add)
        where T : Component
    {
        var canvas = SceneObject.CreateUi("Canvas");
        canvas.AddComponent<Canvas>();
        add(canvas.Inside(Edge.Center, 300f, 40f));
        var shown = game.Get<IInstantiator>().Instantiate(canvas)!;
        game.Test.AdvanceFrames(1);
        return shown.GetComponentInChildren<T>()!;
    }
}
