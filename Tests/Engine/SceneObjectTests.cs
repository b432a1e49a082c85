/*
 * Checks the life of scene objects: the order of component callbacks, copying, routines, and
 * scenes loaded in the background. A TestWorld is made per test and driven by hand, frame by frame
 * or by seconds. The private components at the end serve as probes: Recorder writes down what it
 * is told, Failing throws, and Wiring holds references that a copy has to redirect. Objects made
 * with the constructor stand outside any scene until they are added, and hear nothing before that.
 */
using System.Collections;

namespace Tests.Engine;

public class SceneObjectTests
{
    [Fact]
    public void Callbacks_come_in_their_order_and_a_failing_one_stops_nothing_else()
    {
        using var test = new TestWorld();
        // The failures are meant to happen, so the world is told which error text to expect.
        test.ExpectError("on purpose");
        var root = new SceneObject("car");
        var recorder = root.AddComponent<Recorder>();
        // Failing sits between the two recorders, so that its exceptions would cut off the later
        // one if they were not contained.
        root.AddComponent<Failing>();
        var later = new SceneObject("wheel", root).AddComponent<Recorder>();
        Assert.Empty(recorder.Calls);

        test.Scene.Add(root);
        test.World.RunFrame(0.02);
        root.IsActive = false;
        test.World.RunFrame(0.02);
        // Destroying takes effect in the next frame: the object still counts as alive until then.
        root.Destroy();
        Assert.True(root.IsAlive());
        test.World.RunFrame(0.02);

        Assert.False(root.IsAlive());
        string[] expected = ["created", "enabled", "start", "fixed", "update", "late", "disabled", "destroyed"];
        Assert.Equal(expected, recorder.Calls);
        Assert.Equal(expected, later.Calls);
    }

    [Fact]
    public void What_was_never_active_is_told_of_its_end_too()
    {
        using var test = new TestWorld();
        // The page is inactive before it enters the scene, so its child is neither created,
        // enabled nor started. The end must be told all the same.
        var page = new SceneObject("page") { IsActive = false };
        var recorder = new SceneObject("view", page).AddComponent<Recorder>();
        test.Scene.Add(page);
        test.AdvanceFrames(1);

        page.Destroy();
        test.AdvanceFrames(1);

        Assert.Equal(["destroyed"], recorder.Calls);
    }

    [Fact]
    public void A_failing_listener_of_the_frame_stops_neither_the_others_nor_the_frame()
    {
        using var test = new TestWorld();
        test.ExpectError("on purpose");
        var recorder = test.Scene.Create("car").AddComponent<Recorder>();
        // The failing listener is added first, so the recorder is reached only if the exception
        // does not end the round.
        test.World.FrameBegan += static () => throw new InvalidOperationException("on purpose");
        test.World.FrameBegan += recorder.Press;

        test.World.RunFrame(0.02);

        Assert.Contains("pressed", recorder.Calls);
        Assert.Contains("update", recorder.Calls);
    }

    [Fact]
    public void A_copy_refers_to_its_own_parts_and_shares_the_rest()
    {
        using var test = new TestWorld();
        // The original stays outside the scene, so its recorder stays empty unless the copy
        // wrongly calls back into it.
        var original = new SceneObject("button");
        var label = new SceneObject("label", original);
        var wiring = original.AddComponent<Wiring>();
        var recorder = label.AddComponent<Recorder>();
        (wiring.Target, wiring.All, wiring.Shared) = (label, [label, original], recorder.Calls);
        // The delegate is bound to a component inside the copied tree. In the copy it has to point
        // to the copied recorder.
        wiring.Pressed = recorder.Press;

        var copy = test.Scene.Add(original.Copy()).GetComponent<Wiring>()!;
        copy.Pressed!();

        Assert.Same(copy.SceneObject.Children[0], copy.Target);
        // The order of the list is kept, with label and button each replaced by their copies.
        Assert.Equal([copy.Target!, copy.SceneObject], copy.All);
        Assert.Contains("pressed", copy.Target!.GetComponent<Recorder>()!.Calls);
        Assert.Empty(recorder.Calls);
    }

    [Fact]
    public void Routines_wait_in_their_own_clock_and_end_with_their_host()
    {
        using var test = new TestWorld();
        var host = test.Scene.Create("host").AddComponent<Recorder>();
        var steps = new List<string>();
        var wait = new WaitSeconds(0.5);

        host.StartRoutine(Steps());
        // At half speed the wait of 0.5 seconds takes 1 second of the test's time: 0.9 gives 0.45
        // and is too short, 0.9 + 0.2 gives 0.55 and is enough.
        test.World.Clock.TimeScale = 0.5;
        // The first step runs within StartRoutine, before any frame.
        Assert.Equal(["begun"], steps);
        test.Advance(0.9);
        Assert.Equal(["begun"], steps);
        test.Advance(0.2);
        Assert.Equal(["begun", "half"], steps);
        host.SceneObject.IsActive = false;
        // Two seconds are one second in the slowed clock, more than the second wait needs, so a
        // routine that lived on would have added "never".
        test.Advance(2);
        Assert.Equal(["begun", "half"], steps);

        IEnumerator Steps()
        {
            steps.Add("begun");
            // The same wait object is yielded twice, so the waiting time must be counted anew for
            // each yield.
            yield return wait;
            steps.Add("half");
            yield return wait;
            steps.Add("never");
        }
    }

    [Fact]
    public void A_routine_that_deactivates_its_host_in_the_first_step_ends_with_it()
    {
        using var test = new TestWorld();
        var host = test.Scene.Create("host").AddComponent<Recorder>();

        // The host goes inactive while StartRoutine is still running the first step. The routine
        // must not be left waiting on a host that has already dropped its routines.
        var routine = host.StartRoutine(Hide());

        Assert.True(routine.IsDone);

        IEnumerator Hide()
        {
            host.SceneObject.IsActive = false;
            yield return null;
        }
    }

    [Fact]
    public void A_routine_that_is_stopped_may_start_another_one_as_it_cleans_up()
    {
        using var test = new TestWorld();
        var host = test.Scene.Create("host").AddComponent<Recorder>();
        Routine? successor = null;
        // Stopping the outer routine disposes its iterator, which runs the finally block and
        // starts a successor in the middle of the clean-up. The successor has no host, so the end
        // of this host must not take it along.
        host.StartRoutine(Wait(then: () => successor = test.World.Routines.Start(null, Wait(then: () => { }))));

        host.SceneObject.IsActive = false;

        Assert.False(successor!.IsDone);

        static IEnumerator Wait(Action then)
        {
            try
            {
                yield return new WaitSeconds(1.0);
            }
            finally
            {
                then();
            }
        }
    }

    [Fact]
    public void A_scene_is_built_in_the_background_and_runs_only_when_it_may()
    {
        using var test = new TestWorld();
        Recorder? recorder = null;
        test.World.Scenes.Register("strip", scene => recorder = scene.Create("tree").AddComponent<Recorder>());

        var load = test.World.Scenes.LoadAsync("strip");
        // Holds the load back once the scene is built. The recorder then exists, for the builder
        // has run, but has heard no callback.
        load.MayActivate = false;
        test.Advance(0.1);
        Assert.Equal(SceneLoad.ReadyToActivate, load.Progress);
        Assert.Empty(recorder!.Calls);

        load.MayActivate = true;
        // Activation happens as the world runs on, so the task is awaited by way of the test
        // world.
        var scene = test.Await(load.Task);
        Assert.Same(scene, test.World.Scenes.Active);
        Assert.Contains("created", recorder.Calls);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_scene_that_was_given_up_on_its_way_never_comes(bool isBroken)
    {
        using var test = new TestWorld();
        if (isBroken)
            test.ExpectError("no wood");
        // The builder either throws or makes an object. In both cases the cancelled load must end
        // as cancelled, not as failed, and leave no scene behind.
        test.World.Scenes.Register("strip", scene => scene.Create(isBroken ? throw new InvalidDataException("no wood") : "tree"));

        var load = test.World.Scenes.LoadAsync("strip");
        load.Cancel();
        test.Advance(0.1);

        Assert.True(load.Task.IsCanceled);
        Assert.DoesNotContain(test.World.Scenes.Loaded, static scene => scene.Name == "strip");
    }

    /// <summary>
    /// Writes down each callback it receives. The frame callbacks are recorded once, so that the
    /// expected lists do not depend on the number of frames or fixed steps.
    /// </summary>
    private sealed class Recorder : Component
    {
        /// <summary>
        /// Set in LateUpdate and not in Update, since both read it: set earlier, it would suppress
        /// the first "late".
        /// </summary>
        private bool hasUpdated;
        private bool hasFixed;

        /// <summary>
        /// Kept out of copying, so that a copied recorder starts with a list of its own instead of
        /// the original's entries.
        /// </summary>
        [NotSerialized]
        public List<string> Calls { get; } = [];

        public void Press() => Calls.Add("pressed");

        protected override void OnCreated() => Calls.Add("created");

        protected override void OnEnabled() => Calls.Add("enabled");

        protected override void Start() => Calls.Add("start");

        protected override void FixedUpdate()
        {
            if (!hasFixed)
                Calls.Add("fixed");
            hasFixed = true;
        }

        protected override void Update()
        {
            if (!hasUpdated)
                Calls.Add("update");
        }

        protected override void LateUpdate()
        {
            if (!hasUpdated)
                Calls.Add("late");
            hasUpdated = true;
        }

        protected override void OnDisabled() => Calls.Add("disabled");

        protected override void OnDestroyed() => Calls.Add("destroyed");
    }

    private sealed class Failing : Component
    {
        protected override void OnCreated() => throw new InvalidOperationException("on purpose");

        protected override void Update() => throw new InvalidOperationException("on purpose");
    }

    /// <summary>
    /// Holds the kinds of reference a copy meets: a single object, a list of them, a plain object
    /// and a delegate.
    /// </summary>
    private sealed class Wiring : Component
    {
        public SceneObject? Target { get; set; }

        public List<SceneObject> All { get; set; } = [];

        public object? Shared { get; set; }

        public Action? Pressed { get; set; }
    }
}
