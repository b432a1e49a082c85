using Engine.Json;
using Lattix.Saving.Serialization;

namespace Lattix.Events;

internal static class StoredRecord
{
    /// <summary>Reads the members of a record whose class has been chosen from the stored map.</summary>
    public static T Fill<T>(T record, JsonMap stored)
        where T : ReflectionSerializable
    {
        record.Deserialize(new ReflectionDeserializer(stored));
        return record;
    }
}
