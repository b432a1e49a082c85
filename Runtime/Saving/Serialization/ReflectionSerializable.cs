using Engine.Json;

namespace Lattix.Saving.Serialization;

/// <summary>
/// The base of every stored record. It is written and read member by member. What a newer version of the game or a hosted configuration
/// has brought into it, and this game does not know, survives a load and a save.
/// </summary>
public abstract class ReflectionSerializable
{
    [DoNotSerialize]
    private JsonMap? unknownData;

    /// <summary>Why records were found invalid or different since the last <see cref="ClearValidationLog"/>.</summary>
    public static string ValidationLog => World.State<State>().Log;

    /// <summary>By member; null when everything is known.</summary>
    [DoNotSerialize]
    internal Dictionary<string, UnknownEntries>? UnknownEntries { get; private set; }

    private OrderedDictionary<string, SerializedMember> Members => ReflectionInclusionStrategy.Instance.GetMembers(GetType());

    public static void AddValidationLog(string message)
    {
        Log.D(message);
        World.State<State>().Log = ValidationLog.Length == 0 ? message : $"{ValidationLog}; {message}";
    }

    public static void ClearValidationLog() => World.State<State>().Log = "";

    /// <summary>Names the first difference in the validation log.</summary>
    public virtual bool DiffersFrom(ReflectionSerializable? other)
    {
        if (other is null || other.GetType() != GetType())
            return true;

        foreach (var member in Members.Values)
        {
            var (mine, theirs) = (member.GetValue(this), member.GetValue(other));
            if (!member.DiffersFrom(mine, theirs))
                continue;

            AddValidationLog($"Member '{member.Key}' has different value. Mine: {mine}, Theirs: {theirs}");
            return true;
        }

        return false;
    }

    /// <summary>False when the catalogue lacks the item that the record is about. The record is then of no use to the game.</summary>
    public virtual bool IsValidInCollection() => true;

    /// <summary>Whether it would be a loss to drop the record.</summary>
    public virtual bool HasNontrivialData() => Members.Values.Any(member => !member.IsTrivial(member.GetValue(this)));

    /// <summary>Names the first invalid member in the validation log.</summary>
    public virtual bool Validate()
    {
        var invalid = Members.Values.FirstOrDefault(member => !member.Validate(member.GetValue(this)));
        if (invalid is not null)
            AddValidationLog($"Validation failed for member {invalid.Key} of {GetType().Name}");
        return invalid is null;
    }

    /// <param name="original">A record of the same type.</param>
    public virtual void CollectDifferences(
        ReflectionSerializable original,
        List<Difference> differences,
        string? prefix,
        CollectDifferencesContext context
    )
    {
        foreach (var member in Members.Values)
            member.CollectDifferences(member.GetValue(this), member.GetValue(original), differences, prefix, context);
    }

    public virtual void Serialize(ISerializer serializer)
    {
        ReflectionSerialization.Serialize(this, serializer);
        if (unknownData is null)
            return;

        foreach (var (key, value) in unknownData)
            serializer.AddRaw(key, value);
    }

    public virtual void Deserialize(IDeserializer deserializer)
    {
        ReflectionSerialization.Deserialize(this, deserializer);
        var known = GetKnownKeys();
        foreach (var key in deserializer.Keys)
        {
            if (!known.Contains(key))
                (unknownData ??= [])[key] = deserializer.GetRaw(key);
        }
    }

    /// <summary>All names that the record reads itself.</summary>
    public virtual IEnumerable<string> GetKnownKeys() => Members.Keys;

    internal void KeepUnknownEntries(string member, UnknownEntries unknown) => (UnknownEntries ??= [])[member] = unknown;

    private sealed class State
    {
        public string Log { get; set; } = "";
    }
}
