namespace Engine.Json;

/// <summary>
/// A JSON object: texts to values, in their order. A value is null, a <see cref="bool"/>, <see cref="string"/>,
/// <see cref="long"/>, <see cref="ulong"/> (only above the signed range), <see cref="double"/>, a map, or a list of such
/// values (<see cref="List{T}"/> of <see cref="object"/>).
/// </summary>
public sealed class JsonMap : OrderedDictionary<string, object?>
{
    public JsonMap() { }

    public JsonMap(IEnumerable<KeyValuePair<string, object?>> entries)
        : base(entries) { }

    public override string ToString() => JsonText.Write(this);
}
