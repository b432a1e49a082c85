/*
 * Measures how long a late save takes to write, how much saving and uploading holds up a frame,
 * and how the serialiser compares with System.Text.Json. The first part starts a game without a
 * window, fills its save and waits until it can synchronise before it times anything. Both of its
 * measurements run in several series, of which the best counts. The second part needs no game: it
 * sends a made-up garage through both serialisers with Timing.Compare.
 */
using System.Diagnostics;
using System.Text.Json;
using Lattix.Saving.Serialization;
using Lattix.Util.Threading;
using PDLX.GameData;
using PDLX.SaveData;

namespace Benchmarks;

/// <summary>Saves and uploads a long-played game, and compares the serialiser with System.Text.Json.</summary>
public sealed class SavingBenchmark : IBenchmark
{
    private const int SavesInASeries = 15;
    private const int Series = 5;

    private static readonly TimeSpan FramePause = TimeSpan.FromMilliseconds(2);

    public string Purpose => "time to save a late game; serialiser: time of System.Text.Json / ours";

    public Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        MeasureLateGame(figures);
        CompareSerialiser(figures);
        return Task.CompletedTask;
    }

    private static void MeasureLateGame(Figures figures)
    {
        using var game = new MeasuredGame(window: null, intoFirstRace: false);
        var saves = game.WaitForSave();
        // The save is filled while the game is still starting; the waits below then let loading
        // end and synchronising become possible, so neither falls into the timings.
        PlayForAYear(saves.CurrentSaveGame);
        // A loading screen that does not exist yet does not match the pattern either, so the wait
        // goes on.
        game.RunUntil(() => game.LoadingScreen is { SceneObject.IsActive: false });
        saves.EnsureUserExists();
        game.RunUntil(() => saves.Backing.CanSync(out _));

        // ToArray runs all the writes here, before the first background save; a lazy query would
        // run them only when the figures are read.
        var writes = Enumerable.Range(0, Series).Select(_ => Repeat(() => TimeWrite(saves))).ToArray();
        var frames = Enumerable.Range(0, Series).Select(_ => Repeat(() => TimeLongestFrame(game, saves))).ToArray();

        // The best series is the one that the machine's other work has disturbed least.
        figures["save-characters"] = saves.Backing.GetData()!.Length;
        // Index 7 of 15 sorted times is the true median. The smallest of the five medians is kept.
        figures["write-ms"] = writes.Min(static series => series.Order().ElementAt(SavesInASeries / 2));
        // A pause that strikes one series is dropped by the minimum, while a slow frame that
        // saving causes in each series remains.
        figures["longest-frame-ms"] = frames.Min(static series => series.Max());
    }

    private static double[] Repeat(Func<double> measure) => [.. Enumerable.Range(0, SavesInASeries).Select(_ => measure())];

    /// <summary>A save that waits until the disk has it.</summary>
    private static double TimeWrite(PDLXSaveManager saves)
    {
        // Changes the data ahead of the clock, so that no save repeats the one before.
        saves.CurrentSaveGame.GameData.TotalCratesOpened++;
        var start = Stopwatch.GetTimestamp();
        saves.SaveData();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>The longest frame of the main thread, from a save as the game makes it during play to the end of its upload.</summary>
    private static double TimeLongestFrame(MeasuredGame game, PDLXSaveManager saves)
    {
        saves.CurrentSaveGame.GameData.TotalCratesOpened++;
        Task? saving = null;
        // The save starts from the queued action, so the variable stays null until that has run.
        ThreadingUtil.Instance.RunLater(() => saving = saves.SaveInBackgroundAsync(synchronize: true));
        var longest = 0.0;
        // A null task counts as unfinished, so frames go on until the save has begun and ended.
        // The pause comes between frames, outside the measured time, and leaves room for the
        // background work.
        for (; saving is not { IsCompleted: true }; Thread.Sleep(FramePause))
        {
            game.RunFrame();
            longest = Math.Max(longest, game.GameMilliseconds);
        }

        return longest;
    }

    /// <summary>Every part and car, and a purchase for each day.</summary>
    private static void PlayForAYear(SaveGame save)
    {
        foreach (var part in save.Resolve<AppConfiguration>().Inventory.OfType<VehiclePart>())
        {
            save.Inventory.AwardInGame(part.ID, 1);
            // Each part must have an upgrade material. One that several parts share is awarded
            // once for each of them.
            save.Inventory.AwardInGame(part.UpgradeMaterial!.ID, 100);
        }

        // Makes 365 transactions, and the new Guid gives each a text of its own.
        for (var day = 0; day < 365; day++)
            save.Transactions.AddInventoryAsTransaction("Gold", 100, Guid.NewGuid().ToString(), generic: true);
    }

    private static void CompareSerialiser(Figures figures)
    {
        // 60 cars with 12 parts each make 720 parts.
        var garage = new Garage { Cars = [.. Enumerable.Range(0, 60).Select(static car => new Car(car))] };
        var text = ReflectionSerializer.SerializeToJSON(garage);
        // Each reader later gets the text of its own writer, so the two formats need not match.
        var theirText = JsonSerializer.Serialize(garage);

        figures["characters"] = text.Length;
        var reading = Timing.Compare(
            () => ReflectionDeserializer.DeserializeFromJSON<Garage>(text),
            () => JsonSerializer.Deserialize<Garage>(theirText)
        );
        var writing = Timing.Compare(() => ReflectionSerializer.SerializeToJSON(garage), () => JsonSerializer.Serialize(garage));
        figures["read-us"] = reading.First;
        // Their time over ours: 15 µs against 10 µs gives 1.5, and above 1 ours is faster.
        figures["read-ratio"] = reading.Second / reading.First;
        figures["serialise-us"] = writing.First;
        figures["serialise-ratio"] = writing.Second / writing.First;
    }

    public sealed class Garage : ReflectionSerializable
    {
        public List<Car> Cars { get; set; } = [];
    }

    public sealed class Car : ReflectionSerializable
    {
        /// <summary>
        /// System.Text.Json creates cars through this constructor. With only the other one it would
        /// throw, as no property matches the parameter "number".
        /// </summary>
        public Car() { }

        /// <summary>
        /// Everything follows from the number, so each run serialises the same data. Car 3 gets a
        /// durability of 3 / 7, a fraction with many digits, and was bought at 12:03.
        /// </summary>
        public Car(int number)
        {
            (Name, Durability, BoughtAt) = (
                $"Vehicle_{number}",
                number / 7f,
                new DateTime(2026, 1, 1, 12, 0, 0, DateTimeKind.Utc).AddMinutes(number)
            );
            Parts =
            [
                .. Enumerable
                    .Range(0, 12)
                    .Select(part => new Part
                    {
                        Id = $"part {number}.{part}",
                        Level = part,
                        HasSeen = part % 2 == 0,
                    }),
            ];
            Results = new() { ["won"] = number, ["lost"] = 3 };
        }

        public string Name { get; set; } = "";

        public float Durability { get; set; }

        public DateTime BoughtAt { get; set; }

        public List<Part> Parts { get; set; } = [];

        public Dictionary<string, int> Results { get; set; } = [];
    }

    public sealed class Part : ReflectionSerializable
    {
        public string Id { get; set; } = "";

        public int Level { get; set; }

        public bool HasSeen { get; set; }
    }
}
