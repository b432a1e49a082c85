using System.Runtime.CompilerServices;

namespace Lattix.Util.VKS;

/// <summary>The variables of a context by name, in the order of adding. Numbers are stored inline, so that they are never boxed.</summary>
internal struct VariableTable()
{
    private const int SmallestSize = 8;

    private int[] buckets = [];
    private Entry[] entries = [];

    public int Count { readonly get; private set; }

    public readonly ref readonly Entry this[int index] => ref entries[index];

    /// <summary>The index of the name, or -1.</summary>
    public int Find(string name) => Find(name, name.GetHashCode());

    /// <summary>The index of the name, or -1. Looks first where the name was found last.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public int Find(ref VariablePlace place)
    {
        var all = entries;
        var index = place.Index;
        return (uint)index < (uint)all.Length && ReferenceEquals(all[index].Name, place.Name) ? index : Search(ref place);
    }

    /// <summary>Succeeds only with a plain number that lies where it was found last.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool TryGetNumber(ref VariablePlace place, out double number)
    {
        var all = entries;
        var index = place.Index;
        if ((uint)index < (uint)all.Length)
        {
            ref var entry = ref all[index];
            if (ReferenceEquals(entry.Name, place.Name) && entry.Value is null)
            {
                number = entry.Number;
                return true;
            }
        }

        number = 0.0;
        return false;
    }

    public void Set(string name, VariableValue value)
    {
        ref var entry = ref EntryFor(name);
        entry.Value = value.IsConstant ? null : value;
        entry.Number = value.IsConstant ? value.CurrentValue : 0.0;
    }

    public void Set(string name, double number)
    {
        ref var entry = ref EntryFor(name);
        entry.Value = null;
        entry.Number = number;
    }

    public void SetAt(int index, double number)
    {
        entries[index].Value = null;
        entries[index].Number = number;
    }

    /// <summary>Takes over an entry of another table.</summary>
    public void Set(in Entry other)
    {
        ref var entry = ref EntryFor(other.Name);
        entry.Value = other.Value;
        entry.Number = other.Number;
    }

    public void Remove(string name)
    {
        var index = Find(name);
        if (index < 0)
            return;

        Count--;
        Array.Copy(entries, index + 1, entries, index, Count - index);
        entries[Count] = default;
        LinkAll();
    }

    public void Clear()
    {
        Count = 0;
        buckets = [];
        entries = [];
    }

    public void SetAll(in VariableTable other)
    {
        if (Count == 0)
        {
            Count = other.Count;
            buckets = other.buckets.AsSpan().ToArray();
            entries = other.entries.AsSpan().ToArray();
            return;
        }

        for (var i = 0; i < other.Count; i++)
            Set(in other[i]);
    }

    private int Search(ref VariablePlace place)
    {
        var index = Find(place.Name, place.Hash);
        if (index >= 0)
            (place.Name, place.Index) = (entries[index].Name, index);
        return index;
    }

    private int Find(string name, int hash)
    {
        if (Count == 0)
            return -1;

        var index = buckets[hash & (buckets.Length - 1)] - 1;
        while (index >= 0 && (entries[index].Hash != hash || entries[index].Name != name))
            index = entries[index].Next;
        return index;
    }

    private ref Entry EntryFor(string name)
    {
        var hash = name.GetHashCode();
        var index = Find(name, hash);
        if (index < 0)
        {
            if (Count == entries.Length)
                Grow();
            index = Count++;
            entries[index] = new Entry { Name = name, Hash = hash };
            Link(index);
        }

        return ref entries[index];
    }

    private void Grow()
    {
        var size = Math.Max(SmallestSize, entries.Length * 2);
        Array.Resize(ref entries, size);
        buckets = new int[size];
        LinkAll();
    }

    private void LinkAll()
    {
        Array.Clear(buckets);
        for (var i = 0; i < Count; i++)
            Link(i);
    }

    private void Link(int index)
    {
        ref var bucket = ref buckets[entries[index].Hash & (buckets.Length - 1)];
        entries[index].Next = bucket - 1;
        bucket = index + 1;
    }

    internal struct Entry
    {
        public string Name;

        /// <summary>Null when the variable is the plain number beside it.</summary>
        public VariableValue? Value;
        public double Number;
        public int Hash;
        public int Next;

        public readonly VariableValue AsValue => Value ?? Number;
    }
}

/// <summary>
/// A variable's name with the index at which a formula found it last. Copies of a context keep their order, so it is usually there again.
/// </summary>
internal struct VariablePlace(string name)
{
    public readonly int Hash = name.GetHashCode();

    /// <summary>The very object that the table holds, once the variable was found.</summary>
    public string Name = name;
    public int Index;
}
