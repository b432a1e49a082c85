using System.Diagnostics;
using System.Text.Json;
using Lattix.Saving.Serialization;
using PDLX.GameData;
using PDLX.SaveData;

namespace Benchmarks;

/// <summary>Saves and uploads a long-played game, and compares the serialiser with System.Text.Json.</summary>
public sealed class SavingBenchmark : IBenchmark
{
    private const int Rounds = 41;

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
        PlayForAYear(saves.CurrentSaveGame);
        game.RunUntil(() => game.LoadingScreen is { SceneObject.IsActive: false });
        saves.EnsureUserExists();
        game.RunUntil(() => saves.Backing.CanSync(out _));

        var writes = new List<double>();
        var frames = new List<double>();
        for (var round = 0; round < Rounds; round++)
        {
            saves.CurrentSaveGame.GameData.TotalCratesOpened++;
            var start = Stopwatch.GetTimestamp();
            var saving = saves.SaveDataAsync(synchronize: true, force: false);
            writes.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            frames.Add(game.RunUntil(() => saving.IsCompleted));
        }

        figures["save-characters"] = saves.Backing.GetData()!.Length;
        figures["write-ms"] = writes.Order().ElementAt(Rounds / 2);
        figures["upload-frame-ms"] = frames.Order().ElementAt(Rounds / 2);
    }

    /// <summary>Every part and car, and a purchase for each day.</summary>
    private static void PlayForAYear(SaveGame save)
    {
        foreach (var part in save.Resolve<AppConfiguration>().Inventory.OfType<VehiclePart>())
        {
            save.Inventory.AwardInGame(part.ID, 1);
            save.Inventory.AwardInGame(part.UpgradeMaterial!.ID, 100);
        }

        for (var day = 0; day < 365; day++)
            save.Transactions.AddInventoryAsTransaction("Gold", 100, Guid.NewGuid().ToString(), generic: true);
    }

    private static void CompareSerialiser(Figures figures)
    {
        var garage = new Garage { Cars = [.. Enumerable.Range(0, 60).Select(static car => new Car(car))] };
        var text = ReflectionSerializer.SerializeToJSON(garage);
        var theirText = JsonSerializer.Serialize(garage);

        figures["characters"] = text.Length;
        figures["serialise-us"] = Timing.Measure(() => ReflectionSerializer.SerializeToJSON(garage));
        figures["read-us"] = Timing.Measure(() => ReflectionDeserializer.DeserializeFromJSON<Garage>(text));
        figures["read-ratio"] = Timing.Measure(() => JsonSerializer.Deserialize<Garage>(theirText)) / figures["read-us"];
        figures["serialise-ratio"] = Timing.Measure(() => JsonSerializer.Serialize(garage)) / figures["serialise-us"];
    }

    public sealed class Garage : ReflectionSerializable
    {
        public List<Car> Cars { get; set; } = [];
    }

    public sealed class Car : ReflectionSerializable
    {
        public Car() { }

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
