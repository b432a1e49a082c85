using System.Globalization;
using Engine.Frames;
using Engine.Maths;
using PDLX.Content.Data;
using Tools.RivalSeeding;
using Tools.Trials;

// Drives the races of the seeded rivals. Run it whenever cars, parts or their tuning have changed.
const string SeedPath = "Services/Multiplayer/Rivals.br";

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
using var world = new World();
SeededRandom.Shared.State = 1;

var (seed, replays) = new RivalField(new TrialStrip(world), CatalogueLoader.Load(), SeededRandom.Shared).Race();
seed.Write(File.Create(SeedPath), replays);

foreach (var group in seed.Rivals.GroupBy(rival => seed.Vehicles[rival.Vehicle].PerformanceGroup, static rival => rival.TotalMs / 1000.0))
    Console.WriteLine($"{group.Key}: {group.Count()} rivals from {group.Min():0.00} s to {group.Max():0.00} s");
Console.WriteLine($"{SeedPath}: {new FileInfo(SeedPath).Length / 1024} KB");
