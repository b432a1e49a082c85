namespace PDLX.FlyingCoins;

/// <summary>A kind of reward that flies to its place as coins. Each is one object, by which it is recognised.</summary>
public interface IFlyingCoinType;
