namespace PDLX.FlyingCoins;

/// <summary>Tells of coins on their way.</summary>
public interface IFlyingCoinService
{
    /// <summary>Coins of a kind are going to fly soon.</summary>
    event Action<IFlyingCoinType>? CoinDispensePreparing;

    event Action<IFlyingCoinType>? CoinDispenseStarted;

    /// <summary>One coin has landed, and what it is worth.</summary>
    event Action<IFlyingCoinType, int>? CoinCollected;
}
