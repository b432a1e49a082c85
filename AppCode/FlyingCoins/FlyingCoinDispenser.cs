/*
 * Simulates coins as plain structs and hands their visual state to a subclass for drawing. Nothing
 * moves until Init stores a target; from then on each Update releases coins that are due, moves
 * the others, awards those that have landed, and redraws. A coin first follows its outward path by
 * time, then heads for the target's current position until it is close enough. The flight ends
 * when no coin is waiting or flying, and destruction from outside ends it too.
 */
using System.Runtime.InteropServices;
using Engine.Assets;
using Lattix.DependencyInjection;

namespace PDLX.FlyingCoins;

/// <summary>
/// Runs one flight: splits an amount into coins, releases them one by one, and flies each out to a point nearby and then into the
/// target. It destroys its object after the last coin. Subclasses draw the coins; positions are window pixels.
/// </summary>
public abstract partial class FlyingCoinDispenser : Component
{
    /// <summary>
    /// Keeps a phase of zero length from dividing by zero and keeps reported lifetimes positive.
    /// </summary>
    private const float ShortestPhaseSeconds = 0.01f;

    private readonly List<CoinState> coins = [];
    private readonly List<CoinVisualState> visuals = [];
    private readonly TaskCompletionSource completion = new();
    /// <summary>
    /// Null before Init and after the flight has ended, which makes Update do nothing.
    /// </summary>
    private FlyingCoinTarget? target;
    private double valueLeft;
    private int coinsLeft;
    private int coinsReleased;
    private float releaseTimer;
    private float startRotation;

    /// <summary>The current position of a coin's target; null lets the coin land at once.</summary>
    public delegate Vector3? FlyingCoinTarget(int coinIndex);

    public event Action? FirstCoinAwarded;

    /// <summary>Raised with the coin's share of the amount.</summary>
    public event Action<int>? CoinAwarded;

    public event Action? LastCoinAwarded;

    /// <summary>The position from which the coins are released.</summary>
    public Vector3 Origin { get; set; }

    /// <summary>Ends when the last coin has landed or the dispenser is destroyed.</summary>
    public Task Completion => completion.Task;

    /// <summary>Seconds until the next coin is released. The interval grows as fewer coins are left.</summary>
    public float CurReleaseTime => 1f / (ReleaseRateBase + (ReleaseRatePerCoin * Math.Max(coinsLeft, 1)));

    /// <summary>Starts the flight.</summary>
    public void Init(double value, FlyingCoinTarget target)
    {
        this.target = target;
        valueLeft = value;
        // One coin per unit up to Max: an amount of 3 gives three coins, 25 gives ten. Zero gives
        // none, and the next Update ends the flight.
        coinsLeft = (int)Math.Min(value, Max);
        coinsReleased = 0;
        startRotation = GetRandomRange(0f, 360f);
        // Starts with a full interval, so the first coin leaves on the first frame that takes any
        // time.
        releaseTimer = CurReleaseTime;
        coins.Clear();
        RefreshConfiguredVisuals();
        RefreshRenderedCoins();
    }

    /// <summary>
    /// Works only on coins released afterwards, because each coin draws its rotation values at
    /// release.
    /// </summary>
    public void SuppressRotation()
    {
        RotationMultiplicationMin = 0f;
        RotationMultiplicationMax = 0f;
        RotationAdditionRange = 0f;
    }

    /// <summary>Null without a template.</summary>
    internal static async Task<T?> CreateAsync<T>(AssetReference<SceneObject>? template, IInstantiator di)
        where T : FlyingCoinDispenser => template is { IsValid: true } ? (await di.InstantiateAsync(template))?.GetComponent<T>() : null;

    protected abstract void UpdateRenderedCoins(ReadOnlySpan<CoinVisualState> states);

    protected abstract void ClearRenderedCoins();

    protected virtual void RefreshConfiguredVisuals() { }

    protected override void Update()
    {
        if (target is null)
            return;

        StepSimulation(Clock.DeltaTime);
        RefreshRenderedCoins();
        if (coinsLeft > 0 || coins.Count > 0)
            return;

        // Cleared before the destruction, so that a further Update cannot end the flight twice.
        target = null;
        SceneObject.Destroy();
        completion.TrySetResult();
    }

    /// <summary>
    /// Completes the task for a flight that is cut short. Coins still waiting or flying raise no
    /// award, so whoever awaits must settle the rest. After a normal end this call changes nothing.
    /// </summary>
    protected override void OnDestroyed() => completion.TrySetResult();

    private static float GetRandomRange(float min, float max) => SeededRandom.Shared.Between(min, max);

    private static float Progress(float seconds, float total) => Math.Clamp(seconds / Math.Max(total, ShortestPhaseSeconds), 0f, 1f);

    /// <summary>
    /// A missing curve falls back to the phase itself; Z has no curve and is always linear.
    /// </summary>
    private static Vector3 OnPath(Vector3 from, Vector3 to, float t, AnimationCurve? x, AnimationCurve? y) =>
        from + ((to - from) * new Vector3(x?.Evaluate(t) ?? t, y?.Evaluate(t) ?? t, t));

    private void StepSimulation(float deltaTime)
    {
        releaseTimer += deltaTime;
        // A long frame may release several coins. The interval is subtracted before ReleaseCoin
        // lowers coinsLeft, because that lengthens the next one.
        while (coinsLeft > 0 && releaseTimer > CurReleaseTime)
        {
            releaseTimer -= CurReleaseTime;
            ReleaseCoin();
        }

        // Runs backwards so that removing a coin does not shift those still to be visited. The
        // span gives MoveCoin the stored struct, not a copy.
        for (var i = coins.Count - 1; i >= 0; i--)
        {
            if (MoveCoin(ref CollectionsMarshal.AsSpan(coins)[i], deltaTime))
                continue;

            var coin = coins[i];
            coins.RemoveAt(i);
            AwardCoin(coin);
        }
    }

    private void ReleaseCoin()
    {
        // Rounding up each share puts the larger coins first and uses up a whole amount exactly:
        // 25 over ten coins gives five of 3, then five of 2.
        var value = (int)Math.Ceiling(valueLeft / coinsLeft);
        valueLeft -= value;
        coinsLeft--;

        // The curve is read by the coin's number from 1, and the scale turns canvas units into
        // pixels.
        var distance = FlyoutDistanceByCoinsDispensed.Evaluate(coinsReleased + 1) * Transform.LossyScale.Y;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(startRotation + (FlyoutRotationPerCoin * coinsReleased)));
        var flyout = Origin + new Vector3(-distance * sin, distance * cos / FlyoutEllipsePinch, 0f);
        // Sets the length of the way in from where the target is now. A target that moves later
        // changes the path but not the duration.
        var way = (target?.Invoke(coinsReleased) ?? flyout) - flyout;
        var start = Vector3.Lerp(Origin, flyout, Math.Clamp(ReleaseLocationAsAPercentOfFlyoutVector, 0f, 1f));
        coins.Add(
            new CoinState
            {
                Value = value,
                Index = coinsReleased++,
                StartPosition = start,
                CurrentPosition = start,
                FlyoutPosition = flyout,
                FlyinTotalTime =
                    FlyinBaseTime + (way.AsVector2().Length() * FlyinTimePerScreenLength / Math.Max(World.Platform.Screen.Height, 1)),
                RotationAdd = GetRandomRange(-RotationAdditionRange, RotationAdditionRange),
                RotationMult = GetRandomRange(RotationMultiplicationMin, RotationMultiplicationMax),
            }
        );
    }

    /// <returns>False when the coin has landed.</returns>
    private bool MoveCoin(ref CoinState coin, float deltaTime)
    {
        if (target?.Invoke(coin.Index) is not { } goal)
            return false;

        // Clamped so that a long frame puts the coin on its path and not beyond it.
        var chase = Math.Clamp(ChaseSpeed * deltaTime, 0f, 1f);
        if (!coin.IsFlyingIn)
        {
            coin.FlyoutTimer += deltaTime;
            var outward = OnPath(
                coin.StartPosition,
                coin.FlyoutPosition,
                Progress(coin.FlyoutTimer, FlyoutTime),
                FlyoutXCurve,
                FlyoutYCurve
            );
            coin.CurrentPosition = Vector3.Lerp(coin.CurrentPosition, outward, chase);
            // Time alone ends the way out. The coin may still trail its flyout point, and the
            // chase smooths over the gap.
            coin.IsFlyingIn = coin.FlyoutTimer > FlyoutTime;
            return true;
        }

        coin.FlyinTimer += deltaTime;
        var inward = OnPath(coin.FlyoutPosition, goal, Progress(coin.FlyinTimer, coin.FlyinTotalTime), FlyinXCurve, FlyinYCurve);
        coin.CurrentPosition = Vector3.Lerp(coin.CurrentPosition, inward, chase);
        // Distance decides the landing, not the timer, so a trailing coin goes on chasing after
        // its path has ended.
        return Vector3.Distance(coin.CurrentPosition, goal) >= DeletionDistanceThreshold;
    }

    /// <summary>
    /// Expects the coin to be off the list already; otherwise the check for the last coin could not
    /// succeed.
    /// </summary>
    private void AwardCoin(in CoinState coin)
    {
        if (coin.Index == 0)
            FirstCoinAwarded?.Invoke();
        CoinAwarded?.Invoke(coin.Value);
        if (coinsLeft == 0 && coins.Count == 0)
            LastCoinAwarded?.Invoke();
    }

    private void RefreshRenderedCoins()
    {
        visuals.Clear();
        foreach (var coin in coins)
            visuals.Add(GetVisualState(coin));
        if (visuals.Count == 0)
            ClearRenderedCoins();
        else
            UpdateRenderedCoins(CollectionsMarshal.AsSpan(visuals));
    }

    private CoinVisualState GetVisualState(in CoinState coin)
    {
        var (t, rotation, scale) = coin.IsFlyingIn
            ? (Progress(coin.FlyinTimer, coin.FlyinTotalTime), FlyinRotCurve, FlyinScaleCurve)
            : (Progress(coin.FlyoutTimer, FlyoutTime), FlyoutRotCurve, FlyoutScaleCurve);
        var flyout = Math.Max(FlyoutTime, ShortestPhaseSeconds);
        var flyin = Math.Max(coin.FlyinTotalTime, ShortestPhaseSeconds);
        // On the way out the whole way in is still to come: 0.1 s into a flyout of 0.4 s, with a
        // flyin of 0.45 s, leaves 0.75 s. A coin that outlasts its timer would go below zero,
        // hence the minimum below.
        var remaining = coin.IsFlyingIn ? flyin - coin.FlyinTimer : flyin + flyout - coin.FlyoutTimer;
        return new CoinVisualState(
            coin.Index,
            coin.CurrentPosition,
            coin.RotationAdd + (coin.RotationMult * (rotation?.Evaluate(t) ?? t)),
            scale?.Evaluate(t) ?? 1f,
            Math.Max(remaining, ShortestPhaseSeconds),
            flyout + flyin
        );
    }

    /// <param name="Index">The coin's place in the order of release.</param>
    /// <param name="Rotation">Degrees about the view axis.</param>
    protected readonly record struct CoinVisualState(
        int Index,
        Vector3 Position,
        float Rotation,
        float Scale,
        float RemainingLifetime,
        float TotalLifetime
    );

    /// <summary>
    /// Mutable, so changes must be made through a reference into the list; those made to a copy are
    /// lost.
    /// </summary>
    private struct CoinState
    {
        public int Value;
        public int Index;
        public Vector3 StartPosition;
        public Vector3 CurrentPosition;
        public Vector3 FlyoutPosition;
        public float FlyoutTimer;
        public float FlyinTimer;
        public float FlyinTotalTime;
        public bool IsFlyingIn;
        public float RotationMult;
        public float RotationAdd;
    }
}
