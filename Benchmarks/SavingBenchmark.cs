using System.Text.Json;
using Lattix.Saving.Serialization;

namespace Benchmarks;

/// <summary>Turns the records of a long-played game into text and back, beside System.Text.Json.</summary>
public sealed class SavingBenchmark : IBenchmark
{
    public string Purpose => "save records: time of System.Text.Json / ours";

    public Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        var garage = new Garage { Cars = [.. Enumerable.Range(0, 60).Select(static car => new Car(car))] };
        var text = ReflectionSerializer.SerializeToJSON(garage);
        var theirText = JsonSerializer.Serialize(garage);

        figures["characters"] = text.Length;
        figures["serialise-us"] = Timing.Measure(() => ReflectionSerializer.SerializeToJSON(garage));
        figures["read-us"] = Timing.Measure(() => ReflectionDeserializer.DeserializeFromJSON<Garage>(text));
        figures["read-ratio"] = Timing.Measure(() => JsonSerializer.Deserialize<Garage>(theirText)) / figures["read-us"];
        figures["serialise-ratio"] = Timing.Measure(() => JsonSerializer.Serialize(garage)) / figures["serialise-us"];
        return Task.CompletedTask;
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
