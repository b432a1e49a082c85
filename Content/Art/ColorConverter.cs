/*
 * Parses a JSON string into a Color while content is read, and cannot write one back.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace PDLX.Content.Art;

/// <summary>Reads colours of six or eight hexadecimal digits.</summary>
internal sealed class ColorConverter : JsonConverter<Color>
{
    /// <summary>
    /// Text that does not parse stops the whole read with a JsonException that quotes it.
    /// </summary>
    public override Color Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        Color.TryParseHex(reader.GetString(), out var color) ? color : throw new JsonException($"'{reader.GetString()}' is no colour.");

    public override void Write(Utf8JsonWriter writer, Color value, JsonSerializerOptions options) => throw new NotSupportedException();
}
