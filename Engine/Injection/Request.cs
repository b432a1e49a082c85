namespace Engine.Injection;

/// <summary>A service being resolved, with the chain of requests that led to it, for error messages.</summary>
/// <param name="Scope">The container that was asked.</param>
internal sealed record Request(Container Scope, Type Type, string? Name = null, Request? NeededBy = null)
{
    public Request For(Type type) => new(Scope, type, null, this);

    public override string ToString()
    {
        var own = Name is null ? Describe(Type) : $"{Describe(Type)} \"{Name}\"";
        return NeededBy is null ? own : $"{NeededBy} -> {own}";
    }

    public static string Describe(Type type) =>
        type.IsGenericType ? $"{type.Name.Split('`')[0]}<{string.Join(", ", type.GetGenericArguments().Select(Describe))}>" : type.Name;
}
