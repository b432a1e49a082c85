using Engine.Json;
using Lattix.Analytics.Hosted;

namespace Tests.Play.Engagement;

/// <summary>Reads what the analytics back ends have written on a device.</summary>
public static class AnalyticsRecords
{
    public static List<JsonMap> ReadAnalytics(this HeadlessGame game, string fileName = LocalHostedAnalytics.FileName)
    {
        var path = Path.Combine(game.Device.PersistentDataPath, fileName);
        return File.Exists(path) ? [.. File.ReadLines(path).Select(static line => (JsonMap)JsonText.Parse(line)!)] : [];
    }

    public static List<string> EventNames(this List<JsonMap> records) =>
        [.. records.Select(static record => record.GetValueOrDefault("event")).OfType<string>()];

    /// <summary>The parameters of each event of this name.</summary>
    public static List<JsonMap> Events(this List<JsonMap> records, string name) =>
        [
            .. records
                .Where(record => Equals(record.GetValueOrDefault("event"), name))
                .Select(static record => (JsonMap)record["parameters"]!),
        ];

    /// <summary>Asserts that the events occur in this order, whatever stands between them.</summary>
    public static void AssertOrder(this List<JsonMap> records, params string[] expected)
    {
        var (names, position) = (records.EventNames(), -1);
        foreach (var name in expected)
        {
            position = names.IndexOf(name, position + 1);
            Assert.True(position >= 0, $"{name} is missing or too early in: {string.Join(", ", names)}");
        }
    }
}
