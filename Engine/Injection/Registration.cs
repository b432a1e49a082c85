namespace Engine.Injection;

/// <summary>How a container provides one service.</summary>
internal abstract class Registration
{
    public abstract object? Provide(Request request);
}

/// <param name="keeper">The container that keeps the one object; null for a new object on every request.</param>
internal sealed class ClassRegistration(Type implementation, Container? keeper) : Registration
{
    private object? kept;
    private bool isBeingMade;

    public Type Implementation => implementation;

    public override object Provide(Request request)
    {
        if (kept is not null)
            return kept;
        if (isBeingMade)
            throw new ResolutionException($"{Request.Describe(implementation)} needs itself.", request);

        isBeingMade = true;
        try
        {
            // A singleton must not capture services of a child container that happened to ask first.
            var made = Construction.Create(implementation, request with { Scope = keeper ?? request.Scope });
            if (keeper is not null)
                keeper.Own(kept = made);
            return made;
        }
        finally
        {
            isBeingMade = false;
        }
    }
}

internal sealed class InstanceRegistration(object instance) : Registration
{
    public override object Provide(Request request) => instance;
}

internal sealed class FactoryRegistration(Func<Container, object?> make) : Registration
{
    public override object? Provide(Request request) => make(request.Scope);
}

/// <summary>Resolves to another contract of the same container.</summary>
internal sealed class ForwardRegistration(Container owner, Type target) : Registration
{
    public override object? Provide(Request request) =>
        owner.Find(target) is { } found
            ? found.Provide(request.For(target))
            : throw new ResolutionException($"{Request.Describe(target)} is not registered.", request.For(target));
}
