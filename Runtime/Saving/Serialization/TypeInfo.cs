/*
 * Answers, for values of one type, whether two differ, whether one is trivial, whether one is
 * valid, and which differences to report. Callers get a handler from Of, which builds it through
 * Create on first use and keeps it in a shared concurrent cache. By default the base class settles
 * null and hands present values to the subclass for records, lists, maps, plain values or other
 * classes. Lists and maps go back to Of for their entries, by the runtime type of the entry, so
 * nested data is walked recursively.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using Engine.Json;

namespace Lattix.Saving.Serialization;

/// <summary>
/// Compares and validates the values of one type, and decides whether they are trivial (not worth keeping). Records do so themselves,
/// collections by their entries; anything else counts as one value.
/// </summary>
internal abstract class TypeInfo(Type type)
{
    private static readonly ConcurrentDictionary<Type, TypeInfo> Types = new();

    /// <summary>The type's default value.</summary>
    public object? Default { get; } = type.IsValueType && !ReflectionUtils.IsNullableType(type) ? Activator.CreateInstance(type) : null;

    /// <summary>Of keys and values; null for a type that is no map.</summary>
    public Type[]? DictionaryTypes { get; } = ReflectionUtils.GetDictionaryTypes(type);

    /// <summary>Null for a type that is no collection.</summary>
    public Type? ElementType { get; } = ReflectionUtils.GetGenericCollectionElementType(type);

    /// <summary>What is made when a map or a list is read: a standard class for maps, and for collections that cannot be made themselves.</summary>
    public Type CreatedType =>
        field ??=
            DictionaryTypes is { } pair ? typeof(Dictionary<,>).MakeGenericType(pair)
            : ElementType is { } element && ReflectionUtils.GetConstructorInfo(type) is null ? typeof(List<>).MakeGenericType(element)
            : type;

    protected Type Type => type;

    /// <summary>
    /// Create is called before GetOrAdd, so two threads asking for a new type at once may both
    /// build a handler; the one stored first is returned to both.
    /// </summary>
    public static TypeInfo Of(Type type) => Types.TryGetValue(type, out var info) ? info : Types.GetOrAdd(type, Create(type));

    public static TypeInfo Of(object value) => Of(value.GetType());

    public virtual bool DiffersFrom(object? a, object? b) => a is null || b is null ? a != b : PresentDiffers(a, b);

    public virtual bool IsTrivial(object? value, object? trivialValue) =>
        value is null || value.Equals(trivialValue) || IsPresentTrivial(value);

    public virtual bool Validate(object? value, bool nullAllowed, bool nullEntriesAllowed) =>
        value is null ? nullAllowed : ValidatePresent(value, nullEntriesAllowed);

    /// <exception cref="MissingMethodException">The type has no public constructor without parameters.</exception>
    public virtual object CreateDefaultValue() => type == typeof(string) ? "" : Activator.CreateInstance(type)!;

    /// <summary>
    /// Takes the updated value before the original one, while the Difference helpers and their
    /// adders take the original first. Both are plain objects, so a swap would compile and report
    /// the change backwards.
    /// </summary>
    public abstract void CollectDifferences(
        object? updated,
        object? original,
        List<Difference> differences,
        string? prefix,
        string name,
        CollectDifferencesContext context
    );

    protected abstract bool PresentDiffers(object a, object b);

    protected abstract bool IsPresentTrivial(object value);

    protected abstract bool ValidatePresent(object value, bool nullEntriesAllowed);

    private static TypeInfo Create(Type type)
    {
        // A type may say at its first use how it is stored.
        RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        // The first match wins, so a record that is also a list stays a record. Arrays implement
        // IList and become lists. A HashSet, or a member declared as the generic IList interface,
        // matches neither non-generic interface and ends up in ObjectInfo.
        return typeof(ReflectionSerializable).IsAssignableFrom(type) ? new RecordInfo(type)
            : typeof(IList).IsAssignableFrom(type) ? new ListInfo(type)
            : typeof(IDictionary).IsAssignableFrom(type) ? new DictionaryInfo(type)
            : type.IsValueType || type == typeof(string) ? new ValueInfo(type)
            : new ObjectInfo(type);
    }

    /// <summary>
    /// Entries of different runtime types differ without a closer look, as an int 1 and a long 1
    /// do. This also ensures that the handler found for a gets a b it can cast.
    /// </summary>
    private static bool EntryDiffers(object? a, object? b) =>
        a is null || b is null ? a != b : a.GetType() != b.GetType() || Of(a).DiffersFrom(a, b);

    /// <summary>
    /// An entry is measured against the default of its own runtime type, not the member's trivial
    /// value: 0 in a list of numbers is trivial, 3 is not.
    /// </summary>
    private static bool IsEntryTrivial(object? entry) => entry is null || (Of(entry) is var info && info.IsTrivial(entry, info.Default));

    /// <summary>
    /// The flag is passed on twice, so lists nested in a list follow the same rule for null entries
    /// as the outer one.
    /// </summary>
    private static bool ValidateEntry(object? entry, bool nullAllowed) =>
        entry is null ? nullAllowed : Of(entry).Validate(entry, nullAllowed, nullAllowed);

    private static Difference.DifferenceAdder<object> EntryAdder(CollectDifferencesContext context) =>
        (differences, prefix, name, original, updated) =>
        {
            // A null has no runtime type to find a handler by, so such a pair is compared as a
            // whole.
            if (original is null || updated is null)
                Difference.AddNewIfDifferent(differences, prefix, name, original, updated, context.EntryToString);
            else
                Of(original).CollectDifferences(updated, original, differences, prefix, name, context);
        };

    private sealed class RecordInfo(Type type) : TypeInfo(type)
    {
        public override void CollectDifferences(
            object? updated,
            object? original,
            List<Difference> differences,
            string? prefix,
            string name,
            CollectDifferencesContext context
        )
        {
            var path = Difference.AppendPath(prefix, name);
            // Two present records report their differing members below the path. If one is null, a
            // single difference covers the whole record, and two nulls add nothing.
            if (updated is not null && original is not null)
                ((ReflectionSerializable)updated).CollectDifferences((ReflectionSerializable)original, differences, path, context);
            else if (updated != original)
                differences.Add(new Difference(path, context.ToText(original), context.ToText(updated)));
        }

        protected override bool PresentDiffers(object a, object b) => ((ReflectionSerializable)a).DiffersFrom((ReflectionSerializable)b);

        protected override bool IsPresentTrivial(object value) => !((ReflectionSerializable)value).HasNontrivialData();

        protected override bool ValidatePresent(object value, bool nullEntriesAllowed) => ((ReflectionSerializable)value).Validate();
    }

    private sealed class ListInfo(Type type) : TypeInfo(type)
    {
        /// <summary>
        /// An array has no constructor without parameters, so one of length 0 is made.
        /// </summary>
        public override object CreateDefaultValue() =>
            Type.IsArray ? Array.CreateInstance(Type.GetElementType()!, 0) : base.CreateDefaultValue();

        public override void CollectDifferences(
            object? updated,
            object? original,
            List<Difference> differences,
            string? prefix,
            string name,
            CollectDifferencesContext context
        ) =>
            Difference.CollectEnumerableDifferences(
                differences,
                Difference.AppendPath(prefix, name),
                (original as IList)?.Cast<object?>(),
                (updated as IList)?.Cast<object?>(),
                context.EntryToString,
                EntryAdder(context)
            );

        protected override bool PresentDiffers(object a, object b)
        {
            var (mine, theirs) = ((IList)a, (IList)b);
            // The counts must be compared first because Zip stops at the shorter list: [1, 2] and
            // [1, 2, 3] would pass as equal. Order counts, so [1, 2] and [2, 1] differ.
            return mine.Count != theirs.Count
                || mine.Cast<object?>().Zip(theirs.Cast<object?>()).Any(static pair => EntryDiffers(pair.First, pair.Second));
        }

        protected override bool IsPresentTrivial(object value) => ((IList)value).Cast<object?>().All(IsEntryTrivial);

        protected override bool ValidatePresent(object value, bool nullEntriesAllowed) =>
            ((IList)value).Cast<object?>().All(entry => ValidateEntry(entry, nullEntriesAllowed));
    }

    private sealed class DictionaryInfo(Type type) : TypeInfo(type)
    {
        public override void CollectDifferences(
            object? updated,
            object? original,
            List<Difference> differences,
            string? prefix,
            string name,
            CollectDifferencesContext context
        ) =>
            Difference.CollectDictionaryDifferences(
                differences,
                Difference.AppendPath(prefix, name),
                ToMap(original as IDictionary),
                ToMap(updated as IDictionary),
                context.EntryToString,
                context.EntryToString,
                EntryAdder(context)
            );

        protected override bool PresentDiffers(object a, object b)
        {
            var (mine, theirs) = ((IDictionary)a, (IDictionary)b);
            // With equal counts it is enough to walk one side: keys {a, b} and {a, c} differ
            // because b is missing from the other.
            return mine.Count != theirs.Count
                || mine.Keys.Cast<object>().Any(key => !theirs.Contains(key) || EntryDiffers(mine[key], theirs[key]));
        }

        /// <summary>
        /// Keys count as well: a map from 0 to 0 is trivial, one from 5 to 0 is not, since 5 is not
        /// the default.
        /// </summary>
        protected override bool IsPresentTrivial(object value) => Entries(value).All(IsEntryTrivial);

        protected override bool ValidatePresent(object value, bool nullEntriesAllowed) =>
            Entries(value).All(entry => ValidateEntry(entry, nullEntriesAllowed));

        private static IEnumerable<object?> Entries(object map) =>
            ((IDictionary)map).Keys.Cast<object?>().Concat(((IDictionary)map).Values.Cast<object?>());

        private static OrderedDictionary<object, object?>? ToMap(IDictionary? map) =>
            map is null ? null : new(map.Keys.Cast<object>().Select(key => KeyValuePair.Create(key, map[key])));
    }

    /// <summary>Sets and plain classes, which are equal when they are stored alike.</summary>
    private sealed class ObjectInfo(Type type) : ValueInfo(type)
    {
        private readonly bool isSet = ReflectionUtils.GetInterfaceArguments(type, typeof(ISet<>)) is not null;

        public override bool DiffersFrom(object? a, object? b) =>
            !Equals(a, b) && (a is null || b is null || !StoredForm(a).SequenceEqual(StoredForm(b)));

        /// <summary>
        /// Null is trivial only if the trivial value is null. An enumerable is also trivial when
        /// its entries are, so an empty set counts; a string is excluded, to be judged as one value
        /// rather than by its characters.
        /// </summary>
        public override bool IsTrivial(object? value, object? trivialValue) =>
            Equals(value, trivialValue) || (value is IEnumerable entries and not string && entries.Cast<object?>().All(IsEntryTrivial));

        private static string ToJson(object? value) => JsonText.Write(ReflectionSerializer.ConvertObject(value, allDataOptional: true));

        /// <summary>
        /// Each entry of a set becomes a text of its own, sorted, so {1, 2} and {2, 1} match.
        /// Anything else is one text, in which the order of a list still counts.
        /// </summary>
        private IEnumerable<string> StoredForm(object value) =>
            isSet ? ((IEnumerable)value).Cast<object?>().Select(ToJson).Order(StringComparer.Ordinal) : [ToJson(value)];
    }

    private class ValueInfo(Type type) : TypeInfo(type)
    {
        public override bool DiffersFrom(object? a, object? b) => !Equals(a, b);

        /// <summary>
        /// Stricter than the base class, where null is trivial in any case. A nullable int has null
        /// as its default, so 0 is not trivial there, while for a plain int it is.
        /// </summary>
        public override bool IsTrivial(object? value, object? trivialValue) => Equals(value, trivialValue);

        public override void CollectDifferences(
            object? updated,
            object? original,
            List<Difference> differences,
            string? prefix,
            string name,
            CollectDifferencesContext context
        )
        {
            if (DiffersFrom(original, updated))
                differences.Add(new Difference(Difference.AppendPath(prefix, name), context.ToText(original), context.ToText(updated)));
        }

        protected override bool PresentDiffers(object a, object b) => !a.Equals(b);

        protected override bool IsPresentTrivial(object value) => false;

        /// <summary>
        /// Nothing inside the value is checked, so only a null can make it invalid.
        /// </summary>
        protected override bool ValidatePresent(object value, bool nullEntriesAllowed) => true;
    }
}
