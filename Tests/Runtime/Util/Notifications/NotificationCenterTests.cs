/*
 * Pins down who hears a notification, in which order, and when a registration ends. The tests
 * share one centre and one list, heard, into which the small observer classes write; Post clears
 * the list, posts and returns it. The centre refers to observers weakly, so lifetime matters as
 * much as explicit removal. Tests that need frames, destruction or expected log errors also create
 * a TestWorld.
 */
using System.Runtime.CompilerServices;
using Lattix.Util.Notifications;
using Lattix.Util.Time;
using Tests.Runtime.Util.Threading;

namespace Tests.Runtime.Util.Notifications;

public sealed class NotificationCenterTests
{
    private readonly NotificationCenter center = new();
    private readonly List<string> heard = [];

    [Fact]
    public void Observers_hear_what_they_asked_for_the_least_particular_first()
    {
        var (sender, other) = (new object(), new object());
        var all = new Observer("all", heard);
        // Registered from the most particular to the least, so the expected order cannot come from
        // the order of registration.
        center.AddObserver(new Observer("both", heard).Hear, "launch", sender);
        center.AddObserver(new Observer("sender", heard).Hear, null, sender);
        center.AddObserver(new Observer("name", heard).Hear, "launch");
        center.AddObserver(all.Hear, null);
        // Registering the same method twice is not merged: it is called twice for each post.
        center.AddObserver(all.Hear, null);

        Assert.Equal(["all", "all", "name", "sender", "both"], Post("launch", sender));
        Assert.Equal(["all", "all", "name"], Post("launch", other));
        Assert.Equal(["all", "all", "name"], Post("launch", null));
        // Names are compared with case, so "Launch" reaches only those who did not ask for a name.
        Assert.Equal(["all", "all", "sender"], Post("Launch", sender));
        GC.KeepAlive(all);
    }

    [Fact]
    public void Registrations_end_by_filter_or_all_together()
    {
        var (sender, other) = (new object(), new object());
        var observer = new Observer("x", heard);
        center.AddObserver(observer.Hear, "a", sender);
        center.AddObserver(observer.Hear, "a", other);
        center.AddObserver(observer.Hear, "b");

        // A null filter matches anything: this ends the registration for this sender, whatever the
        // name, and keeps the one for the other sender.
        center.RemoveObserver(observer, null, sender);
        Assert.Empty(Post("a", sender));
        Assert.Single(Post("a", other));
        center.RemoveObserver(observer, "b", null);
        Assert.Empty(Post("b", null));
        center.RemoveObserver(observer);
        // Removing an observer that has no registrations left does nothing.
        center.RemoveObserver(observer);
        Assert.Empty(Post("a", other));
    }

    [Fact]
    public void Nobody_is_kept_alive_and_the_destroyed_hear_nothing()
    {
        using var test = new TestWorld();
        var listener = test.Scene.Create("listener").AddComponent(new Listener(heard));
        center.AddObserver(listener.Hear, "a");
        var forgotten = AddForgotten();

        Assert.Equal(2, Post("a", null).Count);
        // The two observers end differently: this one is destroyed as a component, the forgotten
        // one is simply collected.
        listener.Destroy();
        test.AdvanceFrames(1);
        GC.Collect();
        Assert.Empty(Post("a", null));
        Assert.False(forgotten.IsAlive);
        // The lambda captures a local, so its target is a closure object and not an observer.
        // Registering it is refused.
        Assert.Throws<ArgumentException>(() => center.AddObserver(_ => heard.Add("closure of " + forgotten), "a"));

        // Inlined, the new observer could stay reachable from the test's own frame and survive the
        // collection.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference AddForgotten() => new(center.AddObserver(new Observer("forgotten", heard).Hear, "a"));
    }

    [Fact]
    public void A_failing_or_wrong_observer_is_logged_and_the_others_still_hear()
    {
        using var test = new TestWorld();
        test.ExpectError("during posting of notification TimeChangeNotification");
        test.ExpectError("InvalidDataException");
        test.ExpectError("which wants a TimeChangeNotification");
        var observer = new Observer("x", heard);
        center.AddObserver(observer.Fail, null);
        // No name is given: the type's name serves as one, which is why the post by nameof below
        // also finds this observer.
        center.AddObserver<TimeChangeNotification>(observer.HearTyped);

        center.PostNotification(new TimeChangeNotification());
        Assert.Equal(["typed x"], heard);
        // A plain notification under the typed name cannot be passed to HearTyped, so it is logged
        // and nothing is added to heard.
        center.PostNotification(nameof(TimeChangeNotification), null);
        Assert.Equal(["typed x"], heard);

        // The flag belongs to the registration. Where the failures of the earlier one were only
        // logged, this one's exception reaches whoever posts.
        center.AddObserver(observer.Fail, null, rethrowInvocationExceptions: true);
        Assert.Throws<InvalidDataException>(() => center.PostNotification(new TimeChangeNotification()));
    }

    [Fact]
    public void An_observer_may_change_the_registrations_while_it_is_called()
    {
        var late = new Observer("late", heard);
        var changer = new Changer(center, late, heard);
        center.AddObserver(changer.Hear, "a");
        center.AddObserver(late.Hear, "a");

        // The removal happens during the post, yet "late" is still called this time; it is gone
        // from the next post on.
        Assert.Equal(["changer", "late"], Post("a", null));
        Assert.Equal(["changer"], Post("a", null));
    }

    [Fact]
    public void From_a_worker_a_notification_reaches_the_main_thread_in_the_next_frame()
    {
        using var test = new TestWorld();
        var observer = new Observer("x", heard);
        center.AddObserver(observer.Hear, "a");

        // Waiting for the worker ensures that the post has been made, so an empty list means it is
        // queued for the next frame.
        ThreadingTests.StartWorker(() => center.PostNotificationOnMainThread("a", null)).Wait();
        Assert.Empty(heard);
        test.AdvanceFrames(1);
        Assert.Single(heard);
        // From the main thread the same call delivers at once, without a frame.
        center.PostNotificationOnMainThread("a", null);
        Assert.Equal(2, heard.Count);
    }

    [Fact]
    public void A_new_default_centre_has_no_observers()
    {
        using var test = new TestWorld();
        var observer = new Observer("x", heard);
        NotificationCenter.DefaultCenter.AddObserver(observer.Hear, "a");

        NotificationCenter.ResetDefaultCenter();
        NotificationCenter.DefaultCenter.PostNotification("a", null);
        Assert.Empty(heard);
        // Without this the observer might be collected early, and the list would be empty even if
        // the reset had failed.
        GC.KeepAlive(observer);
    }

    /// <summary>
    /// The result is the shared list itself, so it must be checked before the next call clears it.
    /// </summary>
    private List<string> Post(string name, object? sender)
    {
        heard.Clear();
        center.PostNotification(name, sender);
        return heard;
    }

    /// <summary>
    /// Registering a method of a named object gives the tests something to remove or let go of.
    /// </summary>
    private sealed class Observer(string name, List<string> heard)
    {
        public void Hear(Notification notification) => heard.Add(name);

        public void HearTyped(TimeChangeNotification notification) => heard.Add("typed " + name);

        public void Fail(Notification notification) => throw new InvalidDataException("broken");
    }

    private sealed class Changer(NotificationCenter center, Observer late, List<string> heard)
    {
        public void Hear(Notification notification)
        {
            heard.Add("changer");
            center.RemoveObserver(late);
        }
    }

    private sealed class Listener(List<string> heard) : Component
    {
        public void Hear(Notification notification) => heard.Add("listener");
    }
}
