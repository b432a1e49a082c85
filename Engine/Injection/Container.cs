namespace Engine.Injection;

/// <summary>
/// Knows how to provide services and builds what they need. It never builds a class that is not registered. A child
/// answers from its own registrations first, then from those of its parent. For the main thread only.
/// </summary>
/// <remarks>
/// Besides registered contracts it provides itself, a <see cref="Lazy{T}"/> and a <see cref="Func{T}"/> of any of them, and
/// sequences. A sequence holds the named registrations of its contract, in their order; the unnamed one is not part of it.
/// </remarks>
public sealed class Container : IDisposable
{
    private const string Unnamed = "";

    private readonly Dictionary<Type, OrderedDictionary<string, Registration>> registrations = [];
    private readonly Stack<IDisposable> owned = new();
    private readonly Container? parent;

    public Container() { }

    private Container(Container parent) => this.parent = parent;

    public Container CreateChild() => new(this);

    // Registering. A later registration of the same contract and name replaces the earlier one.

    /// <summary>Registers a singleton, built on first request and disposed with this container.</summary>
    public void AddShared<TContract, TClass>(string? name = null)
        where TClass : class, TContract => AddShared(typeof(TContract), typeof(TClass), name);

    public void AddShared<TClass>(string? name = null)
        where TClass : class => AddShared(typeof(TClass), typeof(TClass), name);

    public void AddShared(Type contract, Type implementation, string? name = null) =>
        Add(contract, name, new ClassRegistration(implementation, this));

    /// <summary>Registers a class that is built anew for every request.</summary>
    public void AddPerRequest<TContract, TClass>(string? name = null)
        where TClass : class, TContract => Add(typeof(TContract), name, new ClassRegistration(typeof(TClass), null));

    public void AddPerRequest<TClass>(string? name = null)
        where TClass : class => AddPerRequest<TClass, TClass>(name);

    /// <summary>Registers an existing object, which the container does not dispose.</summary>
    public void AddInstance<TContract>(TContract instance, string? name = null)
        where TContract : class => Add(typeof(TContract), name, new InstanceRegistration(instance));

    public void AddInstance(Type contract, object instance, string? name = null) => Add(contract, name, new InstanceRegistration(instance));

    /// <summary>Calls the function on every request, with the container that was asked.</summary>
    public void AddFactory<TContract>(Func<Container, TContract> make, string? name = null)
        where TContract : class => Add(typeof(TContract), name, new FactoryRegistration(make));

    /// <summary>Resolves the contract to the same object as the target.</summary>
    public void AddForward<TContract, TTarget>(string? name = null)
        where TTarget : class, TContract => Add(typeof(TContract), name, new ForwardRegistration(this, typeof(TTarget)));

    /// <summary>
    /// Registers a factory function for a contract. Each argument goes to the constructor parameter of its type; the others are
    /// resolved.
    /// </summary>
    public void AddParameterFactory<TArgument, TContract>()
        where TContract : class =>
        AddFactory<Func<TArgument, TContract>>(scope => argument => scope.Create<TContract>((typeof(TArgument), argument)));

    public void AddParameterFactory<T1, T2, TContract>()
        where TContract : class =>
        AddFactory<Func<T1, T2, TContract>>(scope => (first, second) => scope.Create<TContract>((typeof(T1), first), (typeof(T2), second)));

    public void AddParameterFactory<T1, T2, T3, TContract>()
        where TContract : class =>
        AddFactory<Func<T1, T2, T3, TContract>>(scope =>
            (first, second, third) => scope.Create<TContract>((typeof(T1), first), (typeof(T2), second), (typeof(T3), third))
        );

    /// <summary>Removes a registration of this container, so that the parent's applies again.</summary>
    public bool Remove<TContract>(string? name = null) =>
        registrations.TryGetValue(typeof(TContract), out var own) && own.Remove(name ?? Unnamed);

    // Resolving

    /// <summary>True when the contract itself is registered here or above.</summary>
    public bool IsRegistered<TContract>(string? name = null) => IsRegistered(typeof(TContract), name);

    public bool IsRegistered(Type contract, string? name = null) => Find(contract, name) is not null;

    /// <exception cref="ResolutionException">The service or something that it needs is not registered.</exception>
    public T Resolve<T>(string? name = null)
        where T : class => (T)Resolve(typeof(T), name);

    public object Resolve(Type type, string? name = null) => Provide(new Request(this, type, name));

    /// <summary>Resolves a service, or returns null when it is not registered.</summary>
    public T? TryResolve<T>(string? name = null)
        where T : class => IsRegistered<T>(name) ? Resolve<T>(name) : null;

    /// <summary>
    /// Fills the empty properties marked with <see cref="InjectedPropertyAttribute"/>, then calls <see cref="IPostInjectionCallback"/>.
    /// A missing service is an error.
    /// </summary>
    /// <param name="includeUnmarked">Also fills public properties without the mark, where their type is registered.</param>
    public void Inject(object target, bool includeUnmarked = false) => PropertyInjection.Fill(target, this, includeUnmarked);

    /// <summary>
    /// Disposes the singletons built here, newest first. Registrations stay, so that services can still resolve each other while they
    /// shut down.
    /// </summary>
    public void Dispose()
    {
        while (owned.TryPop(out var last))
        {
            try
            {
                last.Dispose();
            }
            catch (Exception failure)
            {
                EngineLog.Exception(failure, last);
            }
        }
    }

    internal void Own(object made)
    {
        if (made is IDisposable disposable)
            owned.Push(disposable);
    }

    internal Registration? Find(Type contract, string? name = null) =>
        registrations.TryGetValue(contract, out var own) && own.TryGetValue(name ?? Unnamed, out var registration)
            ? registration
            : parent?.Find(contract, name);

    /// <summary>Whether the type can be resolved. A sequence can when it would not be empty.</summary>
    internal bool CanProvide(Type type) =>
        IsRegistered(type)
        || type == typeof(Container)
        || (Deferred.ServiceIn(type) is { } service && CanProvide(service))
        || (ElementOf(type) is { } element && FindNamed(element).Count > 0);

    internal object Provide(Request request)
    {
        var type = request.Type;
        if (Find(type, request.Name) is { } registration)
            return registration.Provide(request)
                ?? throw new ResolutionException($"The factory of {Request.Describe(type)} returned null.", request);

        if (request.Name is null)
        {
            if (type == typeof(Container))
                return this;
            if (Deferred.ServiceIn(type) is { } service && CanProvide(service))
                return Deferred.Create(type, this);
            if (ElementOf(type) is { } element)
                return ProvideAll(element, request);
        }

        throw new ResolutionException($"{Request.Describe(type)} is not registered.", request);
    }

    private static Type? ElementOf(Type type)
    {
        if (type.IsSZArray)
            return type.GetElementType();

        return
            type is { IsInterface: true, IsGenericType: true }
            && type.GetGenericArguments() is [var element]
            && type.IsAssignableFrom(element.MakeArrayType())
            ? element
            : null;
    }

    private void Add(Type contract, string? name, Registration registration)
    {
        if (!registrations.TryGetValue(contract, out var own))
            registrations[contract] = own = [];
        own[name ?? Unnamed] = registration;
    }

    private Array ProvideAll(Type element, Request request)
    {
        var named = FindNamed(element);
        var all = Array.CreateInstance(element, named.Count);
        for (var i = 0; i < all.Length; i++)
        {
            var (name, registration) = named.GetAt(i);
            all.SetValue(registration.Provide(new Request(this, element, name, request)), i);
        }

        return all;
    }

    /// <summary>The named registrations, the parent's first. One of this container replaces the parent's of the same name.</summary>
    private OrderedDictionary<string, Registration> FindNamed(Type contract)
    {
        var named = parent?.FindNamed(contract) ?? [];
        if (registrations.TryGetValue(contract, out var own))
        {
            foreach (var (name, registration) in own)
            {
                if (name != Unnamed)
                    named[name] = registration;
            }
        }

        return named;
    }

    /// <summary>Builds the class behind a contract anew with the given arguments.</summary>
    private T Create<T>(params (Type Type, object? Value)[] arguments)
        where T : class
    {
        var implementation = (Find(typeof(T)) as ClassRegistration)?.Implementation ?? typeof(T);
        return (T)Construction.Create(implementation, new Request(this, typeof(T)), arguments);
    }
}
