namespace Engine.Frames;

/// <summary>What static classes keep for one world: an object of each type, made when it is first asked for.</summary>
internal sealed class StateTable : IDisposable
{
    private static int slotCount;

    private readonly Lock gate = new();
    private readonly Stack<IDisposable> disposables = [];
    private volatile object?[] states = new object?[64];

    public T Get<T>()
        where T : class, new()
    {
        var (slot, known) = (Slot<T>.Number, states);
        return slot < known.Length && known[slot] is T state ? state : Create<T>(slot);
    }

    /// <summary>Disposes what can be disposed, the youngest first.</summary>
    public void Dispose()
    {
        while (disposables.TryPop(out var state))
            state.Dispose();
    }

    private T Create<T>(int slot)
        where T : class, new()
    {
        lock (gate)
        {
            if (slot < states.Length && states[slot] is T known)
                return known;

            var state = new T();
            if (state is IDisposable disposable)
                disposables.Push(disposable);

            // Readers take no lock, so a table that they may be reading is replaced and never resized.
            var next = new object?[Math.Max(states.Length, slot * 2)];
            states.CopyTo(next, 0);
            next[slot] = state;
            states = next;
            return state;
        }
    }

    private static class Slot<T>
    {
        public static readonly int Number = Interlocked.Increment(ref slotCount);
    }
}
