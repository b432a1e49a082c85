using System.Globalization;
using System.Reflection;

namespace Tests.Play.Network;

/// <summary>
/// One device of a <see cref="TestNetwork"/>. It has its own copy of the game's code, and so of every static; therefore only strings,
/// numbers and other types of .NET itself can be captured by an action or returned from it. Devices take turns: while one plays, the
/// others are suspended.
/// </summary>
public sealed class NetworkDevice : IDisposable
{
    private readonly GameCopy code;
    private readonly IDisposable game;
    private SynchronizationContext? mainThread;

    internal NetworkDevice(TestNetwork network, int number)
    {
        code = GameCopy.For(number);
        game = (IDisposable)
            Activator.CreateInstance(code.Translate(typeof(HeadlessGame)), network.Clock, network.Handler, $"Device {number + 1}")!;
    }

    public void Play(Action<HeadlessGame> action) => Run(action);

    public T Play<T>(Func<HeadlessGame, T> question) => (T)Run(question)!;

    /// <inheritdoc cref="HeadlessGame.Restart"/>
    public void Restart(TimeSpan closedFor = default) => Play(game => game.Restart(closedFor));

    public void Dispose() => Play(static game => game.Dispose());

    private object? Run(Delegate action)
    {
        var outside = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(mainThread);
        try
        {
            var target = code.TranslateClosure(action.Target);
            return code.Translate(action.Method)
                .Invoke(target, BindingFlags.DoNotWrapExceptions, null, [game], CultureInfo.InvariantCulture);
        }
        finally
        {
            mainThread = SynchronizationContext.Current;
            SynchronizationContext.SetSynchronizationContext(outside);
        }
    }
}
