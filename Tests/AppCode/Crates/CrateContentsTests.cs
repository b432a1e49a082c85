/*
 * Checks what crates give, both with the real catalogue and with small sets of draws made by hand.
 * Opening a whole crate goes through the helper Open, which uses the state of the test game;
 * single rules call CrateCalculator directly with draws from the helper Draw. The tests cover the
 * size of a crate, what happens when parts run out, swapping a card for another and the chance of
 * project parts. All draws of a test take their numbers from one seeded generator, so their order
 * affects the results.
 */
using Engine.Assets;
using Lattix.Util.Maths;
using PDLX.Crates;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.Rewards;
using PDLX.SaveData;

namespace Tests.AppCode.Crates;

public sealed class CrateContentsTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly AppConfiguration configuration;
    /// <summary>
    /// The fixed seed gives the same draws in each run.
    /// </summary>
    private readonly RandomNumberGenerator rng = new(7);

    public CrateContentsTests() => configuration = game.Catalogue;

    public void Dispose() => game.Dispose();

    [Fact]
    public void No_crate_can_hold_more_cards_than_the_dialog_has_places()
    {
        const int ProjectCards = 1;
        // Takes the largest milestone reward among the first 1000 crates, including counts at
        // which several milestones meet. A count without a reward adds 0.
        var milestoneCards = Enumerable.Range(1, 1000).Max(opened => configuration.CrateMilestones.GetMilestoneReward(opened)?.Count ?? 0);

        Assert.All(
            configuration.Inventory.GetItems<Crate>(),
            crate => Assert.InRange(crate.SlotConfigurations.Count + ProjectCards + crate.StaticRewards.Count + milestoneCards, 1, 9)
        );
    }

    [Fact]
    public void Every_crate_has_something_for_a_new_player_and_for_one_who_has_everything()
    {
        foreach (var crate in configuration.Inventory.GetItems<Crate>())
        {
            var first = Open(crate);

            Assert.InRange(first.Count, 4, 9);
            // Cards with a part must be as many as their distinct parts, so no part comes twice in
            // one crate.
            Assert.Equal(
                first.Count(static card => card.VehiclePart is not null),
                first.Select(static card => card.VehiclePart).OfType<VehiclePart>().Distinct().Count()
            );
        }

        // With this much material for each default part there is nothing left to draw, and a crate
        // gives its consolation rewards followed by its static ones. This has to come after the
        // first loop, which needs a new player.
        foreach (var part in configuration.VehiclePartsConfig.DefaultParts)
            game.Give(part.UpgradeMaterial!, 100_000);
        foreach (var crate in configuration.Inventory.GetItems<Crate>())
            Assert.Equal(crate.ConsolationRewards.Concat(crate.StaticRewards), Open(crate).Select(static card => card.RewardEntry));
    }

    /// <summary>
    /// The last argument lists the parts that can be drawn, by rarity. In row 1 no Mythical part
    /// exists, so the third draw falls back to Rare. In row 3 the only Rare is already taken, so it
    /// goes on to Common. Without cascading, as in row 2, the third draw gives nothing.
    /// </summary>
    [Theory]
    [InlineData("Common Rare Rare", true, "Common Common Rare Rare")]
    [InlineData("Common Rare", false, "Common Common Rare Rare")]
    [InlineData("Common Rare Common", true, "Common Common Rare")]
    [InlineData("Common", true, "Common")]
    [InlineData("", true, "Epic Legendary")]
    [InlineData("Common Rare Epic", false, "Common Rare Epic Epic")]
    public void A_draw_without_a_new_part_falls_back_to_the_draws_before_it(string expected, bool cascades, string owned)
    {
        // The third draw is Epic only when the expected text ends that way. Otherwise it is
        // Mythical, which no row has among its parts.
        CrateSlotConfiguration[] draws =
        [
            Draw("Common"),
            Draw("Rare"),
            Draw(expected.EndsWith("Epic", StringComparison.Ordinal) ? "Epic" : "Mythical"),
        ];
        draws[2].CascadeToNextSlot = cascades;
        var parts = owned
            .Split(' ')
            .GroupBy(static name => name)
            .SelectMany(rarity =>
                configuration.Inventory.GetItems<VehiclePart>().Where(part => part.Rarity!.AssetName == rarity.Key).Take(rarity.Count())
            )
            .ToArray();

        var drawn = CrateCalculator.CalculateContents(draws, parts, rng);

        Assert.Equal(expected, string.Join(' ', drawn.Select(static card => card.VehiclePart!.Rarity!.AssetName)));
        Assert.All(drawn, static card => Assert.InRange(card.RewardEntry.Amount, 3, 5));
    }

    [Fact]
    public void Zapped_material_never_comes_back_and_is_never_there_twice()
    {
        // Four parts for two cards: one stays with the second card, which leaves three for the
        // first to go through.
        var parts = configuration
            .Inventory.GetItems<VehiclePart>()
            .Where(static part => part.Rarity!.AssetName == "Common")
            .Take(4)
            .ToArray();
        var cards = CrateCalculator.CalculateContents([Draw("Common"), Draw("Common")], parts, rng);
        var (first, second, seen) = (cards[0], cards[1], new List<VehiclePart> { cards[0].VehiclePart! });

        while (first.CreateAlternate() is { } next)
        {
            Assert.Equal(first.RewardEntry.Amount, next.RewardEntry.Amount);
            Assert.NotSame(second.VehiclePart, next.VehiclePart);
            // The assignment moves on to the new card as its part is noted, so the next round
            // swaps that one.
            seen.Add((first = next).VehiclePart!);
        }

        Assert.Equal(3, seen.Distinct().Count());
        // The part held by the second card is still listed as an alternative, although it cannot
        // be taken while that card shows it.
        Assert.Equal([second.VehiclePart!.ID], first.GetAlternatePartIDs());

        // The other one makes way for it.
        Assert.NotNull(second.CreateAlternate());
        Assert.True(first.CanZap);
    }

    /// <summary>
    /// The chances of the two projects add up: 0.2 + 0.2 = 0.4, while 0.7 + 0.7 = 1.4 is capped at
    /// certainty.
    /// </summary>
    [Theory]
    [InlineData(0.2f, 0.4)]
    [InlineData(0.7f, 1.0)]
    public void Pieces_of_a_car_come_with_the_chances_of_all_projects_together(float chance, double expected)
    {
        var projects = new[] { "one", "two" }
            .Select(name =>
            {
                var project = DataAsset.Create<ProjectPart>(name);
                (project.BaseCrateRewardChance, project.BaseCrateRewardAmountMin, project.BaseCrateRewardAmountMax) = (chance, 2f, 3f);
                return project;
            })
            .ToArray();

        var found = Enumerable
            .Range(0, 2000)
            .Select(_ => CrateCalculator.CalculateProjectPartContents(new(), projects, rng))
            .OfType<CrateSlotResult>()
            .ToArray();

        // In 2000 rounds with a chance of 0.4 the share strays by about 0.01, so 0.05 leaves ample
        // room.
        Assert.Equal(expected, found.Length / 2000.0, 0.05);
        // A range of 2 to 3 pays 2 each time, so the upper end is not reached.
        Assert.All(found, static card => Assert.Equal(2, card.RewardEntry.Amount));
        Assert.Null(CrateCalculator.CalculateProjectPartContents(new(), [], rng));
    }

    /// <summary>
    /// The rarity is borrowed from the first part in the catalogue that has it, so First throws
    /// when there is none. The limits of 3 and 5 are the amounts that the tests above expect.
    /// </summary>
    private CrateSlotConfiguration Draw(string rarity) =>
        new()
        {
            RarityOptions =
            [
                new()
                {
                    Rarities = [configuration.Inventory.GetItems<VehiclePart>().First(part => part.Rarity!.AssetName == rarity).Rarity!],
                    MinParts = 3,
                    MaxParts = 5,
                },
            ],
        };

    /// <summary>
    /// Milestone rewards are left out, so the cards counted come from the crate itself and from
    /// projects.
    /// </summary>
    private List<CrateSlotResult> Open(Crate crate) =>
        crate.CalculateContents(
            game.Get<PDLXRewardDataContext>(),
            game.Get<GameDataManager>(),
            game.Save.Inventory,
            game.Get<CarRestorationModel>(),
            rng,
            milestoneRewards: null
        );
}
