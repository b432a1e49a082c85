/*
 * Checks that World.State hands out an object that belongs to the world current for the calling
 * code, also in tasks started under it, and that this object is disposed with its world.
 */
namespace Tests.Engine.Frames;

public class WorldStateTests
{
    [Fact]
    public void Work_that_a_world_has_started_keeps_its_state()
    {
        using var first = new World();
        World.State<Note>().Text = "first";
        using var start = new ManualResetEventSlim();
        var later = Task.Run(() =>
        {
            // Holds the read back until the second world exists; the task began under the first
            // and must still see that one's note.
            start.Wait();
            return World.State<Note>().Text;
        });

        using var second = new World();
        start.Set();
        Assert.Equal(("first", ""), (later.Result, World.State<Note>().Text));

        first.Enter();
        Assert.Equal("first", World.State<Note>().Text);
    }

    [Fact]
    public void State_ends_with_its_world()
    {
        Note note;
        using (new World())
            note = World.State<Note>();
        Assert.True(note.IsDisposed);

        // A test that fails in its constructor leaves its world behind.
        _ = new World();
        // Has to become current although the world before it was not disposed.
        using var next = new World();
        Assert.Equal((next, false), (World.Current, World.State<Note>().IsDisposed));
    }

    private sealed class Note : IDisposable
    {
        public string Text { get; set; } = "";

        public bool IsDisposed { get; private set; }

        public void Dispose() => IsDisposed = true;
    }
}
