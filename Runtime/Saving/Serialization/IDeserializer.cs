namespace Lattix.Saving.Serialization;

/// <summary>Gives the values of a record by their names.</summary>
public interface IDeserializer
{
    /// <summary>Null for a name that is not there.</summary>
    object? Deserialize(string key, Type type);

    /// <summary>Records keep their own values for what is missing.</summary>
    bool AllowsInconsistentData { get; }

    ReflectionInclusionStrategy Strategy { get; }

    IEnumerable<string> Keys { get; }

    /// <summary>The plain value as it is.</summary>
    object? GetRaw(string key);
}
