/*
 * Tries the design console's cheats for crates, zaps, the shop and ads, with an eye on the edges:
 * full slots, an empty loop, extreme numbers and a shop without sections. The catalogue objects
 * are shared with the running game, so a test can change the crate loop or the shop in place and
 * see the screens follow. Restarts check that the odd values can be saved and loaded.
 */
using Engine.Gui;
using Lattix.Saving;
using PDLX.Crates;
using PDLX.Crates.Opening;
using PDLX.DesignConsole.Economy.Shop;
using PDLX.GameData;

namespace Tests.Play.DesignConsole.Cheats;

public sealed class EconomyCheatTests : IDisposable
{
    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    private CrateLoop Loop => game.Resolve<AppConfiguration>().CrateLoop;

    /// <summary>
    /// The position in the loop is the number of loop tokens ever spent, so opening a crate from a
    /// token moves it by one.
    /// </summary>
    private int LoopIndex => game.Resolve<InventoryManager>().GetTotalSpent(Loop.LoopToken!.ID);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Crates_fill_the_slots_in_the_order_of_the_loop_and_no_further()
    {
        var console = game.OpenConsole("Crate Sequence");
        var slots = game.Data.CrateSlots.Slots;

        // The loop presses once more than there are slots. With 4 slots the fifth press must bring
        // the notice and leave the loop's position at 4.
        for (var press = 0; press <= slots.Count; press++)
            console.Press(console.Buttons.Single(static title => title.StartsWith("Add Next Crate", StringComparison.Ordinal)));

        Assert.True(console.Shows("No empty slots!"));
        Assert.Equal(slots.Count, LoopIndex);
        Assert.Equal(
            Enumerable.Range(0, slots.Count).Select(index => game.Resolve<CrateService>().GetCrateInLoopAtIndex(index)!.ID),
            slots.Select(static slot => slot.ItemID)
        );
    }

    [Fact]
    public void A_token_opens_its_crate()
    {
        game.OpenConsole("Crate Sequence", "Add Token to Inventory", "Process Next Token in Inventory");

        game.Test.AdvanceUntil(() => game.Test.World.Scenes.Find<CrateDialog>() is not null, "the crate");
        Assert.Equal((1, 1), (LoopIndex, game.Data.TotalCratesOpened));
    }

    [Fact]
    public void The_preview_gives_up_its_last_crate_for_the_loop_marker()
    {
        var crate = Loop.LoopingCrates[0];
        Loop.InitialCrates = [crate, crate];
        Loop.LoopingCrates = [crate, crate, crate, crate, crate];

        // The preview runs from [-5] up to the first blank line. Five past entries and the two
        // initial crates make seven lines, so the marker has index 7; [2] to [4] complete the
        // eleven.
        var lines = game.OpenConsole("Crate Sequence")
            .Texts.SkipWhile(static text => !text.Contains("[-5]", StringComparison.Ordinal))
            .TakeWhile(static text => text != "")
            .ToArray();

        Assert.Equal(11, lines.Length);
        Assert.Equal("Loop Start (0)", lines[7]);
        Assert.Contains("[4]", lines[^1], StringComparison.Ordinal);
    }

    [Fact]
    public void The_loop_takes_any_position_and_may_be_empty()
    {
        // Ten more than the largest int must stop at that limit instead of wrapping round to a
        // negative number.
        var console = game.OpenConsole("Crate Sequence").Type("Target Index:", "2147483647").Press("+10");
        Assert.Equal(int.MaxValue, LoopIndex);

        Loop.LoopingCrates = [];
        // 3 less 10 gives -7. Neither a negative position nor a loop without crates may break the
        // screen or the later restart.
        console.Type("Target Index:", "3").Press("-10");
        Assert.True(console.Shows("[-7] <null>"));

        game.Restart();
        Assert.Equal(-7, LoopIndex);
    }

    [Theory]
    [InlineData("2147483647")]
    [InlineData("-2147483648")]
    public void The_save_loads_again_after_an_extreme_number_in_every_field(string number)
    {
        foreach (var screen in (string[])["Crate Sequence", "Ladder", "Seasonal Missions", "Shop", "Teams", "Ratings Prompt"])
        {
            var console = game.OpenConsole(screen);
            // Fields are picked by kind and not by name, so a field added to one of these screens
            // is covered as well.
            foreach (var field in console.Controls.Where(static control => control.Kind == GuiControlKind.TextField))
                console.Type(field.Title, number);
            console.Close();
        }

        game.Restart();
        game.Test.Advance(3);

        // One of the fields is the player's name, which takes the number as text. Finding it after
        // the restart proves that the typed values were saved.
        Assert.Equal(number, game.Data.Player.PlayerName);
    }

    [Fact]
    public void An_observed_zap_leaves_its_window_by_itself()
    {
        var console = game.OpenConsole("Zaps", "Listen for 5-second expiration", "Add 1 Zap", "Spend 1 Zap");
        Assert.True(console.Shows("last 5 seconds: 1"));

        // Six seconds carry the zap out of the five-second window but leave it inside the
        // ten-second one.
        game.Test.Advance(6);

        Assert.True(console.Shows("last 5 seconds: 0\n\tlast 10 seconds: 1"));
    }

    [Fact]
    public void The_shop_rolls_from_its_edited_sections_even_when_none_is_left()
    {
        var sections = game.Resolve<AppConfiguration>().Shop.ShopItems;
        // Both are held as objects from the start, so they can still be checked while the list
        // around them is edited.
        var (first, offer) = (sections[0], sections[0].Offers[0]);
        var console = game.OpenConsole("Shop", "Shop Items", "Add");
        // Titles read index, number to choose and count of offers. The list already includes the
        // added section, so the new one stands at Count - 1 with 1 to choose and no offers.
        Assert.True(console.Shows($"{sections.Count - 1}:1:0"));

        console.Press($"0:{first.NumberToChoose}:{first.Offers.Count + first.FinalSlotOffers.Count}").Type("Number To Choose", "");
        Assert.True(console.Shows($"offer: {offer.ID}"));
        Assert.Equal(0, first.NumberToChoose);

        console.Push(new ShopOfferScreen(offer)).Type("available", "").Type("weight", "2");
        Assert.Equal(1f, console.ValueOf("can select"));
        // "2 *" is an unfinished expression, so the offer can no longer be selected, whereas the
        // plain "2" allowed it.
        console.Type("weight", "2 *");
        Assert.Equal(0f, console.ValueOf("can select"));

        // The number of presses is fixed before the first removal, because the list gets shorter
        // with the removals.
        console.Press("Back").Press([.. Enumerable.Repeat("Remove", sections.Count + 1)]).Press("Back", "Refresh");
        Assert.Empty(game.Data.Shop.Items);
    }

    [Fact]
    public void The_result_of_a_rewarded_video_is_listed()
    {
        var console = game.OpenConsole("Ads", "Show Mediated Rewarded Video");
        // The video plays in the game, so the console is closed meanwhile; opened again, it is
        // still on the same screen and lists the result.
        console.Close();
        game.Test.Advance(7);
        game.Player.Press("Continue");
        game.Test.Advance(1);

        Assert.True(console.Open().Shows("Rewarded ad result: Completed"));
        console.Press("AdNetwork Ad Inspector (test suite)");
        game.Test.AdvanceUntil(() => game.Player.Shows("Adapter: LocalAdapter"), "the inspector");
    }
}
