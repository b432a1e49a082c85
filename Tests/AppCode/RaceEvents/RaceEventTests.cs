/*
 * Checks the rules that one RaceEvent applies by itself: whether a series is won or lost for good,
 * how a raw result becomes a final one, what a win pays, how often the event is offered and which
 * cars may enter. The events are built by hand, without a TestGame, and hold just the properties a
 * test is about. Formulas read their variables, such as power, from the EvaluatorVariables passed
 * to the call.
 */
using Engine.Assets;
using Lattix.Saving;
using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace Tests.AppCode.RaceEvents;

public class RaceEventTests
{
    /// <summary>
    /// A series can still be won while wins plus the races left reach the requirement. With 2
    /// required and 2 of 3 raced, 1 win can grow to 2, but 0 wins can only grow to 1. A requirement
    /// of 0 means all three, so one race without a win already ends it.
    /// </summary>
    [Theory]
    [InlineData("every race counts unless told otherwise", 0, 1, 0, false, false)]
    [InlineData("a loss can be made good", 2, 2, 1, true, false)]
    [InlineData("two losses cannot", 2, 2, 0, false, false)]
    [InlineData("two wins are enough", 2, 2, 2, true, true)]
    public void Three_races_are_won_together(string rule, int required, int raced, int wins, bool canWin, bool hasWon)
    {
        var series = new RaceEvent { MinimumWinsRequired = required, RaceSetup = [new(), new(), new()] };
        var progress = new RaceEventProgress { CurrentRaceIndex = raced, Wins = wins };

        // Both answers are checked in one assertion, and the rule text is its message, so a
        // failing row names the broken rule in words.
        Assert.True(canWin == series.CanStillWinSeries(progress) && hasWon == series.HasWonSeries(progress), rule);
    }

    /// <summary>
    /// The time limit is inclusive: 10.5 seconds still wins and 10.51 turns a raw win into a loss.
    /// A disqualification stands even at 9 seconds, inside the limit.
    /// </summary>
    [Theory]
    [InlineData(RaceResult.PlayerWon, 10.5f, RaceResult.PlayerWon)]
    [InlineData(RaceResult.PlayerWon, 10.51f, RaceResult.PlayerLost)]
    [InlineData(RaceResult.PlayerDisqualified, 9f, RaceResult.PlayerDisqualified)]
    public void The_clock_decides_a_race_without_an_opponent(RaceResult raw, float seconds, RaceResult expected)
    {
        var clock = new RaceEventOpponentModifier { Type = RaceEventOpponentModifier.OpponentType.NoOpponent, OpponentTime = 10.5f };

        Assert.Equal(expected, new RaceEvent { RaceSetup = [new() { OpponentModifier = clock }] }.GetRaceResult(raw, seconds, null));
    }

    [Fact]
    public void A_victory_pays_what_event_colour_and_rarity_promise()
    {
        // Gold comes from the rarity of the event linked as FirstEvent, because raceEvent sets no
        // rarity of its own.
        var first = new RaceEvent { Rarity = new RaceEventRarity { Rewards = new RewardData().AddCurrency(CurrencyType.Gold, 1) } };
        var raceEvent = new RaceEvent
        {
            FirstEvent = first,
            Rewards = new RewardData().AddCurrency(CurrencyType.Cash, 100),
            SpeculativeRewards = [new() { Condition = "power > 5", Rewards = new RewardData().AddCurrency(CurrencyType.Cash, 20) }],
            Color = new RaceEventColor
            {
                SpeculativeRewards = [new() { Condition = "power > 50", Rewards = new RewardData().AddCurrency(CurrencyType.Cash, 3) }],
            },
        };

        // With power at 10 the event's own condition (10 > 5) adds 20 to the 100 cash, while the
        // colour's condition (10 > 50) fails and its 3 is left out.
        Assert.Equal("""{"Cash":120,"Gold":1}""", raceEvent.CalculateRewards(new EvaluatorVariables { ["power"] = 10.0 }).ToString());
        // The calculation must not add the extras to the event's own Rewards, or every further
        // call would pay more.
        Assert.Equal("""{"Cash":100}""", raceEvent.Rewards.ToString());
    }

    /// <summary>
    /// The offer formula multiplies the weight: 5 / 10 * 0.5 gives 0.25, and a false condition
    /// counts as 0. The colour formula replaces it instead, reading the old value as weight: 0.5 *
    /// 4 gives 2. Empty formulas leave 0.5 unchanged.
    /// </summary>
    [Theory]
    [InlineData("", "", 0.5f)]
    [InlineData("power / 10", "", 0.25f)]
    [InlineData("power > 50", "", 0f)]
    [InlineData("", "weight * 4", 2f)]
    public void Formulas_decide_how_often_an_event_is_offered(string conditions, string colour, float expected)
    {
        var raceEvent = new RaceEvent
        {
            OfferConditions = conditions,
            Color = new() { OfferConditionModifier = colour },
            Rarity = new() { Weight = 0.5f },
        };

        Assert.Equal(expected, raceEvent.GetOfferWeight(new EvaluatorVariables { ["power"] = 5.0 }));
    }

    /// <summary>
    /// Tags must match in case, whereas a vehicle ID matches on a part of it in any case, as "hob"
    /// does in Vehicle_Hobnail. The minimum level is inclusive: the level 3 car passes 3 and fails
    /// 4.
    /// </summary>
    [Theory]
    [InlineData(RaceVehicleRequirementType.Tag, "Gasser", 0, true)]
    [InlineData(RaceVehicleRequirementType.Tag, "gasser", 0, false)]
    [InlineData(RaceVehicleRequirementType.VehicleId, "hob", 0, true)]
    [InlineData(RaceVehicleRequirementType.MinVehicleLevel, "", 3, true)]
    [InlineData(RaceVehicleRequirementType.MinVehicleLevel, "", 4, false)]
    [InlineData(RaceVehicleRequirementType.Program, "power > 4 && power < 6", 0, true)]
    public void Some_events_are_for_some_cars(RaceVehicleRequirementType type, string value, int level, bool expected)
    {
        var body = DataAsset.Create<VehicleBody>("Vehicle_Hobnail");
        (body.Tags, body.PartType) = (["Gasser"], DataAsset.Create<VehiclePartType>("VehicleBody"));
        var car = new VehicleInstanceSnapshot(new VehicleInstanceData(new VehiclePartInstanceData(body, 3, alreadySeen: true)), 50);
        var raceEvent = new RaceEvent
        {
            VehicleRequirements =
            [
                new()
                {
                    Type = type,
                    Value = value,
                    IntValue = level,
                },
            ],
        };

        Assert.Equal(expected, raceEvent.IsValidForVehicle(car, new EvaluatorVariables { ["power"] = 5.0 }));
    }
}
