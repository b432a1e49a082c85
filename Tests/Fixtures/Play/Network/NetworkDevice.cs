namespace Tests.Play.Network;

/// <summary>One device of a <see cref="TestNetwork"/>. Devices take turns: while one plays, the others are suspended.</summary>
public sealed class NetworkDevice : IDisposable
{
    private readonly HeadlessGame game;

    internal NetworkDevice(TestNetwork network, int number) =>
        game = new HeadlessGame(network.Clock, network.Handler, $"Device {number + 1}");

    public void Play(Action<HeadlessGame> action) =>
        Play(game =>
        {
            action(game);
            return true;
        });

    public T Play<T>(Func<HeadlessGame, T> question)
    {
        var answer = default(T);

        // The world that the device enters is the current one for this turn only.
        ExecutionContext.Run(
            ExecutionContext.Capture()!,
            _ =>
            {
                game.Enter();
                answer = question(game);
            },
            null
        );
        return answer!;
    }

    /// <inheritdoc cref="HeadlessGame.Restart"/>
    public void Restart(TimeSpan closedFor = default) => Play(game => game.Restart(closedFor));

    public void Dispose() => Play(static game => game.Dispose());
}
