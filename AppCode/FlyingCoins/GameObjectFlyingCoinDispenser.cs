/*
 * Keeps one scene object per coin index and matches that set to each batch of states: a new index
 * gets a copy of the prefab, a known one is moved, and one missing from the batch is destroyed.
 * Clearing is the same pass with an empty batch.
 */
using Engine.Injection;
using Lattix.DependencyInjection;

namespace PDLX.FlyingCoins;

/// <summary>Draws every coin as a copy of an object.</summary>
public sealed class GameObjectFlyingCoinDispenser : FlyingCoinDispenser, IInjectOnLoad
{
    private readonly Dictionary<int, SceneObject> coinObjects = [];
    private readonly List<int> staleIndices = [];
    private Action<SceneObject>? dress;

    public required SceneObject CoinPrefab { get; set; }

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    /// <param name="callback">Receives each coin's object before it is seen.</param>
    public void Initialize(Action<SceneObject> callback)
    {
        // Kept for coins created later and run at once on existing ones, so this may be called
        // before or after the first coins appear.
        dress = callback;
        foreach (var coin in coinObjects.Values)
            callback(coin);
    }

    protected override void RefreshConfiguredVisuals() => CoinPrefab.IsActive = false;

    protected override void UpdateRenderedCoins(ReadOnlySpan<CoinVisualState> states)
    {
        staleIndices.Clear();
        // Starts with all known indices. With coins 1, 2, 3 and states for 2, 3, 4, the loop
        // creates 4 and leaves 1 to be destroyed.
        staleIndices.AddRange(coinObjects.Keys);
        foreach (var state in states)
        {
            staleIndices.Remove(state.Index);
            var coin = (coinObjects.GetValueOrDefault(state.Index) ?? CreateCoin(state.Index)).Transform;
            coin.Position = state.Position;
            coin.LocalEulerAngles = new Vector3(0f, 0f, state.Rotation);
            coin.LocalScale = CoinPrefab.Transform.LocalScale * new Vector3(state.Scale, state.Scale, 1f);
        }

        foreach (var index in staleIndices)
        {
            coinObjects[index].Destroy();
            coinObjects.Remove(index);
        }
    }

    protected override void ClearRenderedCoins() => UpdateRenderedCoins([]);

    private SceneObject CreateCoin(int index)
    {
        var coin = DI.Instantiate(CoinPrefab, SceneObject)!;
        coin.Name = $"{Name}_Coin_{index}";
        dress?.Invoke(coin);
        // RefreshConfiguredVisuals switches the prefab off, so the copy is switched on here, after
        // dressing.
        coin.IsActive = true;
        return coinObjects[index] = coin;
    }
}
