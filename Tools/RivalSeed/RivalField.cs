/*
 * Creates the field of seeded rivals by driving simulated races. Race sends the cars of each
 * performance group through RaceGroup, which races many random entrants and keeps those whose
 * times lie evenly spread, then names the kept runs and times a beginner in every car. All chance
 * comes from the one random source, which the drivers share, so adding or reordering a draw
 * changes everything drawn after it.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Engine.Json;
using Engine.Maths;
using Lattix.Util.Collections;
using PDLX.AsyncMultiplayer;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.SaveData;
using PDLX.Server.Multiplayer;
using Tools.Trials;
using Tools.Trials.Career;

namespace Tools.RivalSeeding;

/// <summary>Lets drivers of every skill race cars in every state of tuning, and keeps a field that covers each group's times evenly.</summary>
internal sealed class RivalField(TrialStrip strip, AppConfiguration catalogue, SeededRandom random)
{
    private const int RivalsPerGroup = 120;
    private const int EntrantsPerGroup = 800;
    private const int HighestPlayerLevel = CareerRules.HighestLevel;
    private const int BeginnerRuns = 7;
    private const float BeginnerSkill = 0.25f;
    private const float ShareOfWornCars = 0.3f;

    /// <summary>The slowest of all entrants have had such a bad day that nobody needs them.</summary>
    private const float SlowestShareDropped = 0.005f;

    /// <summary>Readers take a missing value as the default.</summary>
    private static readonly JsonSerializerOptions Compact = new() { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault };

    public (RivalSeed Seed, List<string> Replays) Race()
    {
        var bodies = catalogue.Inventory.GetItems<VehicleBody>();
        var runs = bodies
            .GroupBy(static body => body.VehicleConfiguration!.PerformanceGroup)
            .SelectMany(group => RaceGroup([.. group]))
            .ToList();
        // The names never end, so the runs decide where Zip stops. ToList matters here: Name
        // writes the player's id into the run, which has to happen before the runs are serialized
        // below.
        var rivals = runs.Zip(RivalNames.Draw(random))
            .Select((entry, index) => Name(entry.First, $"rival-{index + 1}", entry.Second))
            .ToList();
        // Rivals refer to their car by this key, so it must match the car id in their replay.
        var vehicles = bodies.ToDictionary(
            static body => body.ShortId,
            body => new SeedVehicle(body.VehicleConfiguration!.PerformanceGroup.ToString(), TimeBeginner(body))
        );
        // Rivals and replays belong together by position, so both lists must keep the order of the
        // runs.
        return (new RivalSeed(vehicles, rivals), runs.ConvertAll(static run => JsonSerializer.Serialize(run, Compact)));
    }

    private static int ToMilliseconds(AsyncReplayV3 run) => (int)MathF.Round(run.Game.TotalTime * 1000f);

    /// <summary>
    /// Progress 0 leaves the starting level and 1 gives the highest. With 9 upgrade costs and
    /// starting level 3 there are 7 upgrades left, so progress 0.5 rounds 3.5 to 4 and gives level
    /// 7.
    /// </summary>
    private static VehiclePartInstanceData Tune(VehiclePart part, float progress)
    {
        var upgrades = part.Rarity!.PartsUpgradeCost.Length + 1 - part.StartingLevel;
        return new VehiclePartInstanceData(part, part.StartingLevel + (int)MathF.Round(progress * upgrades), alreadySeen: true);
    }

    private List<AsyncReplayV3> RaceGroup(VehicleBody[] bodies)
    {
        var entrants = Enumerable
            .Range(0, EntrantsPerGroup)
            .Select(_ => RaceEntrant(bodies))
            .OrderBy(static run => run.Game.TotalTime)
            .SkipLast((int)(SlowestShareDropped * EntrantsPerGroup))
            .ToList();
        // The entrants are sorted by time, so the ends of the list are the extremes.
        var (fastest, slowest) = (entrants[0].Game.TotalTime, entrants[^1].Game.TotalTime);
        var field = new List<AsyncReplayV3>();
        for (var place = 0; place < RivalsPerGroup; place++)
        {
            // Dividing by one less than the number of rivals makes place 0 want the fastest time
            // and place 119 the slowest.
            var wanted = float.Lerp(fastest, slowest, place / (RivalsPerGroup - 1f));
            // Runs already kept are left out, so none is chosen twice. This needs more entrants
            // than rivals per group.
            field.Add(entrants.Except(field).MinBy(run => Math.Abs(run.Game.TotalTime - wanted))!);
        }

        return field;
    }

    /// <summary>Players who are further on have rarer and better-tuned parts, and mostly more skill.</summary>
    private AsyncReplayV3 RaceEntrant(VehicleBody[] bodies)
    {
        // Overshooting both ends gives the slowest and the fastest times their share of the entrants.
        var progress = Math.Clamp(random.Between(-0.2f, 1.15f), 0f, 1f);
        var body = Pick(bodies, progress);
        // The body fills its own slot, so the car has the single body that Drive asks for. The
        // query runs only when it is spread below, after the draw for the condition; enumerating
        // it again would pick other parts.
        var parts = body.PartTypes.Select(type => type == body.PartType ? body : Pick(PartsOf(type), progress));
        var condition = random.NextSingle() < ShareOfWornCars ? random.NextSingle() : 1f;
        var run = Drive([.. parts.Select(part => Tune(part, Near(progress, 0.15f)))], skill: Near(progress, 0.5f), condition);
        // The cast rounds down, so the highest level comes only when the share is exactly 1.
        run.Player.Level = 1 + (int)(Near(progress, 0.08f) * (HighestPlayerLevel - 1));
        return run;
    }

    /// <summary>
    /// Takes the median of seven runs in the car with default parts at their starting levels, so
    /// that one missed shift does not distort the time.
    /// </summary>
    private int TimeBeginner(VehicleBody body)
    {
        var stock = body.PartTypes.Select(type =>
            type == body.PartType ? body : catalogue.VehiclePartsConfig.DefaultParts.First(part => part.PartType == type)
        );
        VehiclePartInstanceData[] parts = [.. stock.Select(static part => Tune(part, 0f))];
        return Enumerable
            .Range(0, BeginnerRuns)
            .Select(_ => ToMilliseconds(Drive(parts, BeginnerSkill, condition: 1f)))
            .Order()
            .ElementAt(BeginnerRuns / 2);
    }

    /// <param name="condition">The car's share of its full durability.</param>
    private AsyncReplayV3 Drive(VehiclePartInstanceData[] parts, float skill, float condition)
    {
        var car = new VehicleInstanceData(parts.Single(static part => part.Part is VehicleBody));
        var body = car.Vehicle;
        var worn = new VehicleInstanceSnapshot(car, (int)(condition * car.MaxDurability));
        // Abilities enter the stats before wear scales them, so a worn car loses part of their
        // effect as well.
        var context = VehiclePartStatsCalculator.CalculateStats(parts, worn, context: null);
        VehiclePartStatsCalculator.ApplyPartAbilities(parts, context);
        var stats = VehicleGameplayStats.FromContext(VehiclePartStatsCalculator.ApplyDurabilityScaling(context, worn));
        // A driver collects the frames of its race in its fields, so each race needs a new one.
        var game = new RivalDriver(strip, skill, random).Drive(strip.AddCar<PlayerCarController>(body.VehicleConfiguration!, stats));
        // The track is drawn after the race and has no influence on the time.
        game.Track.Id = catalogue.RaceTracks.GetItems<RaceTrack>().RandomElement(random)!.ID;
        return new AsyncReplayV3
        {
            MetaData = { ReplayVersion = AsyncReplayV3.VersionValue },
            Car = AsyncReplayV3.ReplayCarData.Of(body, parts),
            Game = game,
        };
    }

    private Rival Name(AsyncReplayV3 run, string id, string name)
    {
        var avatar = new AvatarSelection
        {
            AvatarId = catalogue.Inventory.GetItems<AvatarInventoryItem>().RandomElement(random)!.ID,
            BannerId = catalogue.Inventory.GetItems<BannerInventoryItem>().RandomElement(random)!.ID,
        };
        run.Player.Id = id;
        return new Rival(id, name, run.Player.Level, JsonRecord.Write(avatar), run.Car.Id!, run.Game.Track.Id!, ToMilliseconds(run));
    }

    private IEnumerable<VehiclePart> PartsOf(VehiclePartType type) =>
        catalogue.Inventory.GetItems<VehiclePart>().Where(part => part.PartType == type);

    /// <summary>
    /// Sorts by power plus torque and picks near the given progress. With 11 parts and progress 0.5
    /// the share lies between 0.2 and 0.8, which gives index 2 to 8. An empty choice throws.
    /// </summary>
    private T Pick<T>(IEnumerable<T> parts, float progress)
        where T : VehiclePart
    {
        var weakestFirst = parts.OrderBy(static part => part.BasePower + part.BaseTorque).ToArray();
        return weakestFirst[(int)MathF.Round(Near(progress, 0.3f) * (weakestFirst.Length - 1))];
    }

    /// <summary>
    /// Clamping makes the exact ends 0 and 1 more frequent when the share is close to them.
    /// </summary>
    private float Near(float share, float spread) => Math.Clamp(share + random.Between(-spread, spread), 0f, 1f);
}
