using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;
using PDLX.Desktop.Window;

namespace Tests.Desktop;

/// <summary>
/// One window for all tests that need one, on a thread of its own, as a window answers only to the thread that opened it.
/// Mark a test class with <c>[Collection(WindowFixture.Collection)]</c> and take the fixture in its constructor.
/// </summary>
public sealed class WindowFixture : IDisposable
{
    public const string Collection = "window";

    private readonly BlockingCollection<Action> work = [];
    private readonly VirtualScreen? screen = OperatingSystem.IsLinux() ? VirtualScreen.Start() : null;
    private readonly Thread? thread;
    private GameWindow? window;

    public WindowFixture()
    {
        if (OperatingSystem.IsLinux() && screen is null)
            return;

        thread = new Thread(DoWork) { Name = "Window" };
        thread.Start();
        Run(() => window = new GameWindow("Tests"));
    }

    /// <summary>Runs a test on the window's thread; skips it where there is no screen.</summary>
    public void Run(Action<GameWindow> test) => Run(() => test(window!));

    public void Dispose()
    {
        if (thread is not null)
        {
            Run(() => window?.Dispose());
            work.CompleteAdding();
            thread.Join();
        }

        screen?.Dispose();
    }

    private void Run(Action test)
    {
        Assert.SkipWhen(thread is null, "There is no screen: install Xvfb to run this test.");

        using var done = new ManualResetEventSlim();
        Exception? failure = null;
        work.Add(() =>
        {
            try
            {
                test();
            }
            catch (Exception thrown)
            {
                failure = thrown;
            }

            done.Set();
        });
        done.Wait();
        if (failure is not null)
            ExceptionDispatchInfo.Throw(failure);
    }

    private void DoWork()
    {
        Workers.ServeTests();
        foreach (var test in work.GetConsumingEnumerable())
            test();
    }
}

[CollectionDefinition(WindowFixture.Collection)]
public sealed class WindowCollection : ICollectionFixture<WindowFixture>;
