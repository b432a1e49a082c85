namespace Engine.Objects;

/// <summary>An object that can be destroyed while references to it remain.</summary>
public interface IDestructible
{
    bool IsDestroyed { get; }
}

/// <summary>The one rule that tells whether an object still exists. Use it after every await.</summary>
public static class Liveness
{
    /// <summary>False for null and for a destroyed object, also through an interface.</summary>
    public static bool IsAlive([NotNullWhen(true)] this object? thing) => thing is not null and not IDestructible { IsDestroyed: true };

    /// <summary>The object, or null once it has been destroyed.</summary>
    public static T? OrNone<T>(this T? thing)
        where T : class => thing.IsAlive() ? thing : null;
}
