using Engine.Json;

namespace Lattix.Util.Json;

/// <summary>A setting that holds JSON text and exposes it parsed. The parsed value is shared and must not be changed.</summary>
public sealed class JSONField(string json)
{
    private string? lastParsed;
    private JsonMap cached = [];

    public JSONField()
        : this("{}") { }

    public string JSON { get; set; } = json;

    /// <summary>Empty when the text is not a JSON object.</summary>
    public JsonMap Object
    {
        get
        {
            if (JSON != lastParsed)
            {
                lastParsed = JSON;
                cached = JsonText.TryParseMap(JSON) ?? [];
            }

            return cached;
        }
    }

    /// <summary>The same map under the name that readers of plain values know.</summary>
    public JsonMap Dictionary => Object;

    public static implicit operator JSONField(string json) => new(json);
}
