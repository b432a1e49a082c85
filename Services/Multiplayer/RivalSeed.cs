using System.IO.Compression;
using System.Text.Json;

namespace PDLX.Server.Multiplayer;

/// <summary>A computer-made player with one recorded race.</summary>
/// <param name="Avatar">The avatar selection as JSON text, as replays hold it.</param>
/// <param name="TotalMs">From green to the finish.</param>
public sealed record Rival(string Id, string Name, int Level, string Avatar, string Vehicle, string Track, int TotalMs)
{
    public string GameId => $"{Id}-run";
}

/// <param name="BeginnerMs">What a player is expected to need in this car before any race is known.</param>
public sealed record SeedVehicle(string PerformanceGroup, int BeginnerMs);

/// <summary>
/// The rivals that every server has, so that a player alone meets opponents. They ship as one Brotli file of JSON lines: this index, then
/// each rival's replay. Nothing is unpacked before it is asked for. <c>dotnet run --project Tools/RivalSeed</c> makes the file again.
/// </summary>
/// <param name="Vehicles">By the car ID that replays use.</param>
public sealed record RivalSeed(IReadOnlyDictionary<string, SeedVehicle> Vehicles, IReadOnlyList<Rival> Rivals)
{
    private const string ResourceName = "rivals";

    private static readonly Lazy<RivalSeed> Index = new(static () => JsonSerializer.Deserialize<RivalSeed>(ReadLine(0))!);

    public static RivalSeed Shipped => Index.Value;

    /// <returns>Null when no shipped rival has driven this game.</returns>
    public static (Rival Rival, string Replay)? FindGame(string gameId) =>
        Shipped.Rivals.Index().FirstOrDefault(entry => entry.Item.GameId == gameId) is (var index, { } rival)
            ? (rival, ReadLine(index + 1))
            : null;

    /// <param name="replays">One line of JSON for each rival, in their order.</param>
    public void Write(Stream target, IEnumerable<string> replays)
    {
        using var writer = new StreamWriter(new BrotliStream(target, CompressionLevel.SmallestSize)) { NewLine = "\n" };
        foreach (var line in replays.Prepend(JsonSerializer.Serialize(this)))
            writer.WriteLine(line);
    }

    private static string ReadLine(int index)
    {
        using var reader = new StreamReader(
            new BrotliStream(typeof(RivalSeed).Assembly.GetManifestResourceStream(ResourceName)!, CompressionMode.Decompress)
        );
        for (var skipped = 0; skipped < index; skipped++)
            reader.ReadLine();
        return reader.ReadLine()!;
    }
}
