/*
 * Checks how RewardProcessingService turns items that stand for something else, such as project
 * tokens or parts for the selected car, into what the player really receives. Convert is the way
 * in for every test. The outcome depends on the state of the save: owned cars, started projects
 * and the current loadout. Several tests also make sure that converting leaves the reward passed
 * in, or the catalogue, unchanged.
 */
using Engine.Assets;
using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.Rewards;
using PDLX.SaveData;

namespace Tests.AppCode.Rewards;

public sealed class RewardFinalizerTests : IDisposable
{
    private readonly TestGame game = new();

    private ProjectPart Hobnail => game.Catalogue.Inventory.Get<ProjectPart>("Project_Hobnail")!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_reward_without_tokens_stays_the_same_object()
    {
        var reward = new RewardData().AddCurrency(CurrencyType.Cash, 5).AddInventory("TripleHat", 1);

        // Compares references and not contents: with nothing to replace, no copy may be made.
        Assert.Same(reward, Convert(reward, []));
    }

    /// <summary>
    /// Of 5 parts, only as many as are still missing are kept and the rest is exchanged: with 2
    /// missing, 2 stay and 3 are sold. Owning the car leaves no need at all, so all 5 are sold
    /// although 20 are missing.
    /// </summary>
    [Theory]
    [InlineData(2, false, 2, 3)]
    [InlineData(5, false, 5, 0)]
    [InlineData(20, true, 0, 5)]
    public void Parts_that_a_project_no_longer_needs_are_exchanged(int missing, bool ownsCar, int kept, int exchanged)
    {
        game.Give(Hobnail, Hobnail.QuantityNeeded - missing);
        if (ownsCar)
            game.Give(Hobnail.UnlockedVehicleBody!);
        var rate = Hobnail.ExchangeRate[0].Amount;

        var reward = Convert(new RewardData().AddInventory(Hobnail.ID, 5));

        // An entry that would be zero is absent from the reward, hence the fallback to 0.
        Assert.Equal(
            (kept, exchanged * rate),
            (reward.GetInventory(Hobnail.ID)?.Amount ?? 0, reward.GetCurrency(CurrencyType.Cash)?.Amount ?? 0)
        );
        // The payout is a multiple of the catalogue's rate, which must not itself be multiplied,
        // since later exchanges read it again.
        Assert.Equal(rate, Hobnail.ExchangeRate[0].Amount);
    }

    [Fact]
    public void A_token_for_any_project_is_drawn_once_for_its_whole_amount()
    {
        // Three tokens must give one entry of 3 for the same project, not three separate draws.
        var entry = Assert.Single(Convert(new RewardData().AddInventory("AnyProject", 3)).GetInventory());

        Assert.IsType<ProjectPart>(game.Catalogue.Inventory.Get(entry.ItemID));
        Assert.Equal(3, entry.Amount);
    }

    [Fact]
    public void A_barn_find_starts_a_new_project_until_there_is_none_left()
    {
        var projects = game.Get<CarRestorationModel>();
        var find = new RewardData().AddInventory("NewProject", 1);
        // Runs once per project in the catalogue, and each find must start exactly one that was
        // not yet in progress. The same reward object serves all rounds, so converting must not
        // use it up.
        for (var started = 1; started <= projects.GetAllParts().Count; started++)
        {
            game.Data.Player.Level = 99;
            Convert(find).Apply(game.Get<RewardDataContext>(), "test");
            Assert.Equal(started, projects.GetInProgressProjects().Count);
        }

        // Once every project is started, the pool has nothing to draw from and its substitute
        // reward is given.
        Assert.Equal(game.Catalogue.Inventory.Get<ProjectPartRandomPool>("NewProject")!.NoLegalCarsReward, Convert(find));
        Assert.Equal(1, game.Get<MessageQueueManager>().GameMessages.NumberOfMessages());
    }

    [Fact]
    public void Parts_for_your_car_join_the_material_of_the_selected_car()
    {
        var material = game.Get<GameDataManager>().GetCurrentLoadout().VehicleBody.UpgradeMaterial!.ID;

        // After conversion both entries name the same material, so 4 and 1 have to merge into a
        // single entry of 5.
        var reward = Convert(new RewardData().AddInventory("SelectedCarParts", 4).AddInventory(material, 1));

        Assert.Equal(new RewardData().AddInventory(material, 5), reward);
    }

    /// <summary>
    /// Shine is rounded to the nearest whole number, with 2.5 going to 2 and 0.5 to 0. So 2.6 pays
    /// 3 * 20 on top of 100, which is 160. The 3 tokens do not multiply this.
    /// </summary>
    [Theory]
    [InlineData(2.6, 160)]
    [InlineData(2.5, 140)]
    [InlineData(0.5, 100)]
    public void Shine_pays_for_each_whole_point(double shine, int cash)
    {
        var token = DataAsset.Create<RewardPerShine>("Glitter");
        token.RewardData.AddCurrency(CurrencyType.Cash, 20);
        game.Catalogue.Inventory.Load([.. game.Catalogue.Inventory.GetItems<InventoryItem>(), token]);
        var reward = new RewardData().AddCurrency(CurrencyType.Cash, 100).AddInventory("Glitter", 3);

        // The second round must pay the same as the first, which fails if the bonus is written
        // into the reward or into the token's own data.
        for (var race = 0; race < 2; race++)
            Assert.Equal(cash, Assert.Single(Convert(reward, new EvaluatorVariables { ["shine"] = shine })).Amount);
    }

    private RewardData Convert(RewardData reward, EvaluatorVariables? stats = null) =>
        game.Get<RewardProcessingService>().FinalizeRewardData(reward, stats);
}
