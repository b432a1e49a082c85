using Engine.UI;
using PDLX.FlyingCoins;

namespace PDLX.Crates.Opening;

/// <summary>The place where one card of an opened crate comes to rest, and from which its coins fly.</summary>
public sealed class RewardCardTargetPosition : UiComponent
{
    public required FlyingCoinSourceComponent FlyingCoinSourceComponent { get; init; }

    /// <summary>The scale of the card that stands here.</summary>
    public required float CardScale { get; init; }

    /// <summary>The card is drawn small, because its row is crowded.</summary>
    public bool Compact => CardScale < 1f;
}
