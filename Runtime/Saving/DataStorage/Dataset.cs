using Lattix.Saving.Serialization;

namespace Lattix.Saving.DataStorage;

/// <param name="text">Null while the dataset is only held as an object.</param>
public delegate void DatasetAction(string name, ref string? text);

/// <summary>One part of a main record, held as an object, as JSON text or as both. The missing form is made on first use and kept.</summary>
internal sealed class Dataset<T>(T? value, string? text)
    where T : class
{
    public T Value => Deserialize(allowInconsistentData: false);

    public string? Text => text = string.IsNullOrEmpty(text) && value is not null ? ReflectionSerializer.SerializeToJSON(value) : text;

    public bool HasValue => value is not null;

    public bool HasText => text is not null;

    public T Deserialize(bool allowInconsistentData) =>
        value ??= ReflectionDeserializer.DeserializeFromJSON<T>(text ?? "", allowInconsistentData)!;

    public void Visit(string name, DatasetAction action) => action(name, ref text);

    public void DropValue() => value = null;

    public void DropText() => text = null;
}
