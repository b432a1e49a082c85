/*
 * Checks the game's data as a whole and in a few places where an error would easily slip through.
 * The full check must find nothing, an unknown reward must be refused by name, and a new game must
 * start with valid currencies and items. The last test reads numbers out of the descriptions of
 * crew and sponsors and compares them with the computed stats.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Engine.Json;
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.VKS;
using PDLX.Content;
using PDLX.Content.Data;
using PDLX.Crates;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.Rewards;
using Tools.Trials;

namespace Tests.Content.Data;

public class CatalogueTests
{
    [Fact]
    public void Nothing_is_wrong_with_the_catalogue()
    {
        using var test = new TestWorld();
        GameContent.Register(test.World);

        var mistakes = CatalogueCheck.FindMistakes(test.World);

        // The mistakes are joined into the message, so a failing run shows them all at once.
        Assert.True(mistakes.Count == 0, string.Join('\n', mistakes));
    }

    [Fact]
    public void A_misspelt_reward_is_refused()
    {
        using var test = new TestWorld();
        PDLXRewardDataParser.Initialize();
        var settings = (JsonMap)JsonText.Parse("""{ "staticRewards": { "heat": 1, "cash": 5 } }""")!;

        var mistake = Assert.Throws<FormatException>(() => new SettingsReader(static (_, _) => null).Fill(new Crate(), settings));

        // The reader accepts "heat" and stops at "cash"; the message begins with the setting in
        // which the word stands.
        Assert.Equal("staticRewards: There is no kind of reward 'cash'.", mistake.Message);
    }

    [Fact]
    public void A_new_game_begins_with_every_currency_and_with_items_that_exist()
    {
        using var test = new TestWorld();
        GameContent.Register(test.World);
        var (start, catalogue) = (StaticConfiguration.Instance!, CatalogueLoader.Load());

        // The order counts as well: the currencies must be configured once each, in the order of
        // the enum's values.
        Assert.Equal(Enum.GetValues<CurrencyType>(), start.CurrencyConfigurations.Select(static currency => currency.CurrencyType));
        Assert.All(start.GetDefaultItems(), item => Assert.True(catalogue.DoesInventoryItemExist(item.Key), item.Key));
        Assert.Equal(
            ["1,500 Cash", "1 Wrench", "0 Dice"],
            [
                CurrencyType.Cash.ToString(1500, shortStr: false),
                CurrencyType.Wrenches.ToString(1, shortStr: false),
                CurrencyType.Dice.ToString(0, shortStr: false),
            ]
        );
    }

    [Fact]
    public void Crew_and_sponsors_do_what_they_promise()
    {
        using var test = new TestWorld();
        var catalogue = CatalogueLoader.Load();
        var parts = catalogue.VehiclePartsConfig.DefaultParts.ConvertAll(static part => new VehiclePartInstanceData(
            part,
            1,
            alreadySeen: true
        ));
        // These stats without any helper are the measure for the loop below, which uses the same
        // parts.
        var plain = VehiclePartStatsCalculator.CalculateStats(parts, vehicle: null, context: null);
        // Crew members and sponsorships are reduced to a text and a delegate, so one loop can test
        // both.
        var helpers = catalogue
            .Inventory.GetItems<CrewMember>()
            .Select(static member => (member.Description, (Action<EvaluatorVariables>)member.ApplyEffects))
            .Concat(
                catalogue
                    .Expirables.GetItems<Sponsorship>()
                    .Select(static sponsor => (sponsor.Description, (Action<EvaluatorVariables>)sponsor.ApplyEffects))
            );

        var promises = 0;
        foreach (var (description, applyEffects) in helpers)
        {
            // The groups hold the amount, the percent sign or nothing, and the name of the stat.
            // Descriptions that promise something else are passed over.
            if (
                Regex.Match(description, @"\+(\d+)(%?)</color> (Power|Torque|Endurance|Handling|Shine)")
                is not { Success: true, Groups: var words }
            )
                continue;

            // Each helper gets fresh variables, otherwise the effects of the earlier ones would
            // add up.
            var context = new EvaluatorVariables();
            applyEffects(context);
            var stats = VehiclePartStatsCalculator.CalculateStats(parts, vehicle: null, context);
            var (stat, amount) = (words[3].Value.ToLowerInvariant(), int.Parse(words[1].Value, CultureInfo.InvariantCulture));
            // With a plain value of 200, "+5%" must give 210 and "+5" must give 205.
            Assert.Equal(words[2].Length > 0 ? plain[stat] * (1.0 + (amount / 100.0)) : plain[stat] + amount, stats[stat], 0.001);
            promises++;
        }

        // Without this count the test would pass even if the pattern matched no description at
        // all.
        Assert.True(promises >= 8, $"Only {promises} descriptions were understood.");
    }
}
