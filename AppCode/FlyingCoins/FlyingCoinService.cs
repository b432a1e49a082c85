using Lattix.DependencyInjection;
using Lattix.Saving;

namespace PDLX.FlyingCoins;

/// <summary>
/// Queues rewards that are presented as flying coins, and starts their flights. A flight that fails or is cut short still reports its
/// whole amount to the coin type, so that no balance stays held back.
/// </summary>
public sealed class FlyingCoinService(IInstantiator instantiator, RewardDataContext context, TimeProvider time)
{
    private static readonly TimeSpan DelayBetweenFlights = TimeSpan.FromSeconds(0.5);

    /// <summary>The destination of coins that have no target.</summary>
    private static readonly Vector3 Nowhere = new(0f, 100f, 0f);

    private readonly List<FlyingCoinDispenser> activeDispensers = [];
    private readonly List<(IFlyingCoinType Type, int Amount)> queue = [];
    private bool hasResigned;

    /// <summary>Raised when a flight is queued, and again when it is about to start.</summary>
    public event Action<IFlyingCoinType>? CoinDispensePreparing;

    public event Action<IFlyingCoinType>? CoinDispenseStarted;

    /// <summary>Raised with the value of each coin that has landed.</summary>
    public event Action<IFlyingCoinType, int>? CoinCollected;

    /// <summary>Queues a flight. A currency holds the amount back from its displayed balance until the coins land.</summary>
    public void PrepareToDispenseCoins(IFlyingCoinType type, int amount)
    {
        type.PrepareToDispenseCoins(context, amount);
        queue.Add((type, amount));
        CoinDispensePreparing?.Invoke(type);
    }

    /// <param name="amount">The exact amount of the queued flight to withdraw; below 1 withdraws all flights of the type.</param>
    public void CancelDispenseCoins(IFlyingCoinType type, int amount)
    {
        if (amount < 1)
            queue.RemoveAll(entry => entry.Type == type);
        else if (!queue.Remove((type, amount)))
            return;

        type.CancelDispenseCoins(context, amount);
    }

    /// <summary>Starts the first queued flight of a type, and ends when its last coin has landed.</summary>
    public Task DispenseCoinsOfTypeAsync(IFlyingCoinType type, bool suppressRotation = false)
    {
        var index = queue.FindIndex(entry => entry.Type == type);
        if (index < 0)
            return Task.CompletedTask;

        var amount = queue[index].Amount;
        queue.RemoveAt(index);
        return DispenseCoinsAsync(type, amount, TimeSpan.Zero, suppressRotation);
    }

    /// <summary>Starts all queued flights, half a second apart, and ends with the last of them.</summary>
    public Task DispenseAllCoinsAsync()
    {
        var flights = queue.ToArray();
        queue.Clear();
        return Task.WhenAll(
            flights.Select((flight, i) => DispenseCoinsAsync(flight.Type, flight.Amount, DelayBetweenFlights * i, suppressRotation: false))
        );
    }

    /// <summary>Flies an amount from the type's source on the screen to its target with the highest priority.</summary>
    public async Task DispenseCoinsAsync(IFlyingCoinType? type, int amount, TimeSpan delay, bool suppressRotation)
    {
        if (amount < 1 || type is null)
            return;

        CoinDispensePreparing?.Invoke(type);
        var source = FlyingCoinSourceComponent.TakePosition(type);
        if (delay > TimeSpan.Zero)
            await Task.Delay(delay, time);
        if (hasResigned)
            return;

        var target = FlyingCoinTargetComponent.Find(type);
        if (target is null)
            Log.E($"No target found for {type.Name}.");
        await DispenseCoinsAsync(amount, type, source, _ => target.IsAlive() ? target.Position : Nowhere, Land, suppressRotation);

        void Land(int value)
        {
            type.CoinCollected(context, value);
            target.OrNone()?.OnCoinCollected(value);
        }
    }

    /// <summary>Flies an amount between two given places. Coins that cannot fly, or whose flight is cut short, land at once.</summary>
    /// <param name="onCoinCollected">Receives the value of each coin that lands.</param>
    public async Task DispenseCoinsAsync(
        int amount,
        IFlyingCoinType type,
        Vector3 source,
        FlyingCoinDispenser.FlyingCoinTarget dest,
        Action<int>? onCoinCollected,
        bool suppressRotation
    )
    {
        var inFlight = amount;
        try
        {
            var dispenser = await type.InstantiateDispenserPrefabAsync(instantiator);
            if (!dispenser.IsAlive())
            {
                Log.E($"Failed to instantiate dispenser for {type.Name}.");
                return;
            }

            if (suppressRotation)
                dispenser.SuppressRotation();
            dispenser.Origin = source;
            dispenser.CoinAwarded += Land;
            dispenser.Init(amount, dest);
            activeDispensers.Add(dispenser);
            CoinDispenseStarted?.Invoke(type);
            await dispenser.Completion;
            activeDispensers.Remove(dispenser);
        }
        finally
        {
            if (inFlight > 0 && !hasResigned)
                Land(inFlight);
        }

        void Land(int value)
        {
            inFlight -= value;
            onCoinCollected?.Invoke(value);
            CoinCollected?.Invoke(type, value);
        }
    }

    /// <summary>Ends the flights that have started. The queue stays.</summary>
    public void RemoveAllFlyingCoins()
    {
        foreach (var dispenser in activeDispensers.ToArray())
            dispenser.OrNone()?.SceneObject.Destroy();
        activeDispensers.Clear();
    }

    public void ResignCurrentGame()
    {
        hasResigned = true;
        RemoveAllFlyingCoins();
    }
}
