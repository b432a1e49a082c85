namespace Engine.UI;

/// <summary>
/// An event of a control. Templates attach handlers with <c>Bind</c>: these are copied with the control and survive <c>Clear</c>.
/// Running code subscribes with <c>Add</c>; such listeners are copied only from a template that has never run. Handlers are called in
/// order, and an exception in one does not stop the others.
/// </summary>
public sealed class UiEvent : UiEventBase
{
    /// <summary>Attaches a handler that is copied with the control and then calls the copied component.</summary>
    public void Bind(Action reaction) => BindAny(reaction);

    /// <summary>Attaches a handler that is copied with the control, with an argument to pass on each call.</summary>
    public void Bind<T>(Action<T> reaction, T argument) => BindAny(new BoundArgument<T>(reaction, argument));

    public void Add(Action listener) => AddAny(listener);

    public void Remove(Action listener) => RemoveAny(listener);

    public void Invoke() =>
        Tell(
            static (reaction, _) =>
            {
                if (reaction is Action action)
                    action();
                else
                    ((IBoundArgument)reaction).Invoke();
            },
            0
        );

    private protected override UiEventBase CreateEmpty() => new UiEvent();

    private interface IBoundArgument : ICopiedWithObject
    {
        void Invoke();
    }

    private sealed record BoundArgument<T>(Action<T> Reaction, T Argument) : IBoundArgument
    {
        public void Invoke() => Reaction(Argument);

        public object CopyFor(Func<object?, object?> translate) =>
            new BoundArgument<T>((Action<T>)translate(Reaction)!, (T)translate(Argument)!);
    }
}

/// <inheritdoc cref="UiEvent"/>
public sealed class UiEvent<T> : UiEventBase
{
    /// <summary>Attaches a handler that is copied with the control and then calls the copied component.</summary>
    public void Bind(Action<T> reaction) => BindAny(reaction);

    public void Add(Action<T> listener) => AddAny(listener);

    public void Remove(Action<T> listener) => RemoveAny(listener);

    public void Invoke(T value) => Tell(static (reaction, value) => ((Action<T>)reaction)(value), value);

    private protected override UiEventBase CreateEmpty() => new UiEvent<T>();
}
