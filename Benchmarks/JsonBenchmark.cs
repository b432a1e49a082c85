/*
 * Compares our JSON writer and parser with System.Text.Json on one generated save. CreateSave
 * builds the tree, which is written to text and parsed back, and both libraries then work on that
 * same tree and text. Ratios above 1 mean that ours is faster.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine.Json;

namespace Benchmarks;

/// <summary>Writes and reads a tree of the size of a long-played save, beside System.Text.Json.</summary>
public sealed class JsonBenchmark : IBenchmark
{
    public string Purpose => "JSON trees of a save's size: time of System.Text.Json / ours";

    public Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        var text = JsonText.Write(CreateSave());
        var tree = JsonText.Parse(text);

        figures["characters"] = text.Length;
        figures["write-us"] = Timing.Measure(() => JsonText.Write(tree));
        // Divides by the figure stored just before, so write-us has to be set first; parse-ratio
        // depends on parse-us likewise.
        figures["write-ratio"] = Timing.Measure(() => JsonSerializer.Serialize(tree)) / figures["write-us"];
        figures["parse-us"] = Timing.Measure(() => JsonText.Parse(text));
        // ReadAll belongs to the timed work, or values that were never converted would count as
        // parsed.
        figures["parse-ratio"] = Timing.Measure(() => ReadAll(JsonNode.Parse(text))) / figures["parse-us"];
        return Task.CompletedTask;
    }

    /// <summary>
    /// Makes 400 cars with 8 parts each, 3,200 parts in all. The values include hard cases: quotes
    /// to escape, letters beyond ASCII, long fractions such as 1/7, and integers above 2^53, which
    /// a double cannot hold exactly.
    /// </summary>
    private static JsonMap CreateSave() =>
        new()
        {
            ["cars"] = Enumerable
                .Range(0, 400)
                .Select(car => new JsonMap
                {
                    ["id"] = $"vehicle-{car}",
                    ["story"] = "Built in a barn near Küstrin, sold \"as seen\" — twice.",
                    ["parts"] = Enumerable
                        .Range(0, 8)
                        .Select(part => new JsonMap
                        {
                            ["partId"] = $"part-{part}",
                            ["level"] = part,
                            ["wear"] = part / 7.0,
                            ["acquired"] = 638_000_000_000_000_000L + part,
                            ["isEquipped"] = part % 2 == 0,
                        })
                        .ToList<object?>(),
                })
                .ToList<object?>(),
        };

    /// <summary>Their tree reads its values only when they are asked for.</summary>
    private static int ReadAll(JsonNode? node) =>
        node switch
        {
            JsonObject map => map.Sum(entry => ReadAll(entry.Value)),
            JsonArray list => list.Sum(ReadAll),
            JsonValue value when value.GetValueKind() == JsonValueKind.Number => value.GetValue<double>() > 0 ? 1 : 0,
            JsonValue value when value.GetValueKind() == JsonValueKind.String => value.GetValue<string>().Length,
            _ => 0,
        };
}
