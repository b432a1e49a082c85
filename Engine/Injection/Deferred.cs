namespace Engine.Injection;

/// <summary>Supports services that are resolved on first use.</summary>
internal abstract class Deferred
{
    protected abstract object Lazy { get; }

    protected abstract object Function { get; }

    /// <summary>The service inside a <see cref="Lazy{T}"/> or <see cref="Func{T}"/>; null for any other type.</summary>
    public static Type? ServiceIn(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() is var shape && (shape == typeof(Lazy<>) || shape == typeof(Func<>))
            ? type.GetGenericArguments()[0]
            : null;

    public static object Create(Type type, Container scope)
    {
        var deferred = (Deferred)Activator.CreateInstance(typeof(Of<>).MakeGenericType(ServiceIn(type)!), scope)!;
        return type.GetGenericTypeDefinition() == typeof(Lazy<>) ? deferred.Lazy : deferred.Function;
    }

    private sealed class Of<T>(Container scope) : Deferred
        where T : class
    {
        protected override object Lazy => new Lazy<T>(() => scope.Resolve<T>());

        protected override object Function => new Func<T>(() => scope.Resolve<T>());
    }
}
