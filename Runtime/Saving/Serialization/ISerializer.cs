namespace Lattix.Saving.Serialization;

/// <summary>Takes the values of a record by their names. A name can be used once.</summary>
public interface ISerializer
{
    /// <summary>Turns the value into a plain one.</summary>
    void AddObject(string key, object? value);

    /// <summary>Records may lack what they normally need.</summary>
    bool AllDataOptional { get; }

    ReflectionInclusionStrategy Strategy { get; }

    /// <summary>Takes a plain value as it is.</summary>
    void AddRaw(string key, object? value);
}
