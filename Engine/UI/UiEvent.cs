namespace Engine.UI;

/// <summary>
/// Something that happened on a control. A layout binds its reactions with <c>Bind</c>: they belong to the control, are
/// copied with it and stay when others clear the event. Running code listens with <c>Add</c> and leaves again; such
/// listeners are copied only from a template that has never run.
/// Everyone who was listening when the event began is told, in order; a listener that fails does not stop the others.
/// </summary>
public sealed class UiEvent : UiEventBase
{
    /// <summary>Part of the layout: give a method of a component, so that a copied control calls the copied component.</summary>
    public void Bind(Action reaction) => BindAny(reaction);

    /// <summary>Part of the layout, with an argument that is passed each time.</summary>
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
    /// <summary>Part of the layout: give a method of a component, so that a copied control calls the copied component.</summary>
    public void Bind(Action<T> reaction) => BindAny(reaction);

    public void Add(Action<T> listener) => AddAny(listener);

    public void Remove(Action<T> listener) => RemoveAny(listener);

    public void Invoke(T value) => Tell(static (reaction, value) => ((Action<T>)reaction)(value), value);

    private protected override UiEventBase CreateEmpty() => new UiEvent<T>();
}
