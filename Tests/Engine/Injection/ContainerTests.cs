/*
 * Checks how a Container answers for its registrations, how a child relates to its parent, which
 * constructor is chosen and how the properties of finished objects are filled. The small types at
 * the end record what was done to them: Car and Label show the engine they were given, Closing
 * counts its disposals, Choosy tells which constructor ran, and Panel shows which properties were
 * set. A child answers from its own registrations first and then from its parent's, and names tell
 * registrations of one type apart.
 */
using Engine.Injection;

namespace Tests.Engine.Injection;

public class ContainerTests
{
    private interface IEngine;

    private interface ICar
    {
        IEngine Engine { get; }
    }

    [Fact]
    public void Each_kind_of_registration_answers_in_its_own_way()
    {
        var services = new Container();
        services.AddShared<V8>();
        // Leads to the V8 registration instead of building a second engine, so both types give the
        // same object.
        services.AddForward<IEngine, V8>();
        services.AddPerRequest<ICar, Car>();
        services.AddFactory(_ => new List<string>());
        services.AddParameterFactory<string, int, Label>();

        Assert.Same(services.Resolve<V8>(), services.Resolve<IEngine>());
        Assert.NotSame(services.Resolve<ICar>(), services.Resolve<ICar>());
        Assert.NotSame(services.Resolve<List<string>>(), services.Resolve<List<string>>());
        // Func<IEngine> was not registered itself; the container makes it from the registration of
        // IEngine.
        Assert.Same(services.Resolve<V8>(), services.Resolve<Func<IEngine>>()());
        // The constructor wants number, engine, text, but the caller gives text and number:
        // arguments are matched by type, and the container adds the engine.
        var label = services.Resolve<Func<string, int, Label>>()("no", 7);
        Assert.Equal(("no", 7, services.Resolve<IEngine>()), (label.Text, label.Number, label.Engine));
    }

    [Fact]
    public void A_sequence_holds_the_named_ones_of_all_containers_and_not_the_unnamed()
    {
        var root = new Container();
        root.AddShared<IEngine, V8>();
        root.AddShared<IEngine, V8>("left");
        root.AddShared<IEngine, V8>("right");
        var child = root.CreateChild();
        // Has the same name as one in the root and takes its place in the sequence, while rear is
        // new and comes last: left, right, rear.
        child.AddShared<IEngine, Electric>("left");
        child.AddShared<IEngine, Electric>("rear");

        Assert.Equal([typeof(V8), typeof(V8)], root.Resolve<IEngine[]>().Select(engine => engine.GetType()));
        Assert.DoesNotContain(root.Resolve<IEngine>(), root.Resolve<IReadOnlyList<IEngine>>());
        Assert.Equal(
            [typeof(Electric), typeof(V8), typeof(Electric)],
            child.Resolve<IEnumerable<IEngine>>().Select(engine => engine.GetType())
        );
        // A type without registrations gives an empty sequence, not an error.
        Assert.Empty(root.Resolve<IEnumerable<ICar>>());
    }

    [Fact]
    public void A_child_covers_its_parent_until_the_registration_is_removed()
    {
        var root = new Container();
        root.AddShared<IEngine, V8>();
        root.AddShared<ICar, Car>();
        var child = root.CreateChild();
        child.AddShared<IEngine, Electric>();

        Assert.IsType<Electric>(child.Resolve<IEngine>());
        // The car belongs to the root, whoever asks for it first.
        Assert.IsType<V8>(child.Resolve<ICar>().Engine);
        Assert.True(child.Remove<IEngine>());
        // The child has no registration of its own left, and Remove does not reach into the root,
        // so the answer is false.
        Assert.False(child.Remove<IEngine>());
        Assert.Same(root.Resolve<IEngine>(), child.Resolve<IEngine>());
    }

    [Fact]
    public void Disposing_a_child_disposes_what_it_built_and_goes_on_answering()
    {
        var root = new Container();
        root.AddShared<Closing>("root");
        var child = root.CreateChild();
        child.AddShared<Closing>();
        var given = new Closing();
        child.AddInstance(given, "given");
        // Both are resolved before the disposal, because only what has been built can be closed.
        // The given object stays at 0, as the container did not build it.
        var (ofRoot, ofChild) = (child.Resolve<Closing>("root"), child.Resolve<Closing>());

        child.Dispose();

        Assert.Equal((0, 1, 0), (ofRoot.Closed, ofChild.Closed, given.Closed));
        // The closed object is kept and handed out again, not built anew.
        Assert.Same(ofChild, child.Resolve<Closing>());
    }

    [Fact]
    public void The_constructor_is_the_longest_that_can_be_served()
    {
        var services = new Container();
        services.AddPerRequest<Choosy>();
        // Without an engine only the empty constructor can be served. The choice is made again on
        // a later request, so adding the engine changes it.
        Assert.Equal("none", services.Resolve<Choosy>().Chosen);

        services.AddShared<IEngine, V8>();
        Assert.Equal("engine", services.Resolve<Choosy>().Chosen);

        services.AddParameterFactory<string, Choosy>();
        // The text comes from the caller and the letter from its default value, so the constructor
        // with two parameters wins over the one with the engine.
        Assert.Equal("text", services.Resolve<Func<string, Choosy>>()("x").Chosen);
    }

    [Fact]
    public void An_error_names_what_is_missing_and_the_way_to_it()
    {
        var services = new Container();
        services.AddShared<ICar, Car>();
        services.AddShared<Garage>();
        services.AddShared<Snake>();

        var missing = Assert.Throws<ResolutionException>(() => services.Resolve<Garage>());
        // Type is the one that is missing, not the Garage that was asked for; the message lists
        // the steps between them.
        Assert.Equal(typeof(IEngine), missing.Type);
        Assert.Contains("Garage -> ICar -> IEngine", missing.Message);
        Assert.Contains("Snake needs itself", Assert.Throws<ResolutionException>(() => services.Resolve<Snake>()).Message);
        Assert.Null(services.TryResolve<V8>());
    }

    [Fact]
    public void Injection_fills_what_is_empty_and_marked_and_the_rest_only_on_request()
    {
        var services = new Container();
        services.AddShared<IEngine, V8>();
        var own = new Electric();

        var panel = new Panel { Kept = own };
        services.Inject(panel);
        // The property behind Hidden is private and declared in the base class, and must be filled
        // all the same.
        Assert.Same(services.Resolve<IEngine>(), panel.Hidden);
        Assert.Same(own, panel.Kept);
        Assert.NotNull(panel.HalfOpen);
        Assert.Null(panel.Unmarked);
        Assert.Equal(1, panel.Told);
        Assert.NotNull(panel.Part.Hidden);

        services.Inject(panel, includeUnmarked: true);
        Assert.Same(services.Resolve<IEngine>(), panel.Unmarked);
        Assert.Same(services.Resolve<IEngine>(), panel.Late!.Value);
        // Nothing is registered for string or List<string>, so these unmarked properties stay
        // null. A marked one that cannot be served throws, as the last assertion shows.
        Assert.Null(panel.Title);
        Assert.Null(panel.Names);

        Assert.Throws<ResolutionException>(() => new Container().Inject(new Part()));
    }

    private sealed class V8 : IEngine;

    private sealed class Electric : IEngine;

    private sealed class Car(IEngine engine) : ICar
    {
        public IEngine Engine => engine;
    }

    private sealed class Garage(ICar car)
    {
        public ICar Car => car;
    }

    /// <summary>
    /// Needs itself, so it can never be built; the container has to notice this instead of
    /// recursing without end.
    /// </summary>
    private sealed class Snake(Snake tail)
    {
        public Snake Tail => tail;
    }

    private sealed class Label(int number, IEngine engine, string text)
    {
        public string Text => text;

        public int Number => number;

        public IEngine Engine => engine;
    }

    private sealed class Closing : IDisposable
    {
        public int Closed { get; private set; }

        /// <summary>
        /// Counts instead of setting a flag, so that a second disposal would show.
        /// </summary>
        public void Dispose() => Closed++;
    }

    private sealed class Choosy
    {
        public Choosy() => Chosen = "none";

        public Choosy(IEngine engine) => Chosen = engine is null ? "" : "engine";

        public Choosy(string text, char letter = 'x') => Chosen = text + letter == "" ? "" : "text";

        public string Chosen { get; }
    }

    private class Part
    {
        [InjectedProperty]
        private IEngine Engine { get; set; } = null!;

        public IEngine Hidden => Engine;
    }

    private sealed class Panel : Part, IPostInjectionCallback
    {
        [InjectedProperty]
        public IEngine? Kept { get; set; }

        [InjectedProperty]
        public IEngine? HalfOpen { get; private set; }

        public IEngine? Unmarked { get; set; }

        public Lazy<IEngine>? Late { get; set; }

        public string? Title { get; set; }

        public List<string>? Names { get; set; }

        /// <summary>
        /// Has neither a mark nor a setter, so its own property is filled only because PostInject
        /// passes it on.
        /// </summary>
        public Part Part { get; } = new();

        public int Told { get; private set; }

        /// <summary>
        /// Called once for the first Inject, as Told shows. The delegate fills the object it is
        /// given, here the nested Part.
        /// </summary>
        public void PostInject(Action<object> inject)
        {
            Told++;
            inject(Part);
        }
    }
}
