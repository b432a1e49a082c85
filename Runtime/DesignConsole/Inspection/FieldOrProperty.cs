/*
 * Gives fields, properties and dictionary entries one shape, so that an editor can read and write
 * a value without knowing where it is stored. MembersOf and EntriesOf make the wrappers, each
 * bound to its owner. Reads and writes of Value go straight through to the owner, and no wrapper
 * keeps a copy.
 */
using System.Reflection;

namespace Lattix.DesignConsole.Inspection;

/// <summary>A named value of a live object: a field, a property or an entry of a dictionary.</summary>
public abstract class FieldOrProperty(string name)
{
    public string Name => name;

    public abstract Type Type { get; }

    public abstract object? Value { get; set; }

    public virtual bool Settable => true;

    /// <summary>The fields that are public or marked as serialised, then the public properties; static ones included.</summary>
    public static IEnumerable<FieldOrProperty> MembersOf(object owner)
    {
        var type = owner.GetType();
        var fields = type.GetFields(BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
            .Where(static field => field.IsPublic || field.IsDefined(typeof(SerializedAttribute)));
        return
        [
            .. fields.Select(field => new ActuallyField(owner, field)),
            .. type.GetProperties().Select(property => new ActuallyProperty(owner, property)),
        ];
    }

    /// <summary>
    /// Evaluated lazily: each enumeration walks the keys afresh and makes new wrappers.
    /// </summary>
    public static IEnumerable<FieldOrProperty> EntriesOf(IDictionary<string, object?> dictionary) =>
        dictionary.Keys.Select(key => new DictionaryEntry(dictionary, key));

    /// <summary>
    /// When the owner is a struct, a write changes the boxed object held here, not the variable it
    /// was boxed from.
    /// </summary>
    private sealed class ActuallyField(object owner, FieldInfo info) : FieldOrProperty(info.Name)
    {
        public override Type Type => info.FieldType;

        public override object? Value
        {
            get => info.GetValue(owner);
            set => info.SetValue(owner, value);
        }
    }

    private sealed class ActuallyProperty(object owner, PropertyInfo info) : FieldOrProperty(info.Name)
    {
        public override Type Type => info.PropertyType;

        public override object? Value
        {
            // Without this flag reflection would wrap an accessor's exception in a
            // TargetInvocationException, and its own message would be hidden.
            get => info.GetValue(owner, BindingFlags.DoNotWrapExceptions, null, null, null);
            set => info.SetValue(owner, value, BindingFlags.DoNotWrapExceptions, null, null, null);
        }

        /// <summary>
        /// A property with a private setter counts as read-only here, though reflection could call
        /// it.
        /// </summary>
        public override bool Settable => info.SetMethod is { IsPublic: true };
    }

    private sealed class DictionaryEntry(IDictionary<string, object?> dictionary, string key) : FieldOrProperty(key)
    {
        /// <summary>
        /// An entry has no declared type, so the type of its present value is used, and it can
        /// change with a write.
        /// </summary>
        public override Type Type =>
            Value?.GetType() ?? throw new InvalidOperationException($"The entry '{Name}' is null and has no type.");

        public override object? Value
        {
            get => dictionary[Name];
            set => dictionary[Name] = value;
        }
    }
}
