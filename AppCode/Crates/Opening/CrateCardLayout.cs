using PDLX.FlyingCoins;
using PDLX.Kit;

namespace PDLX.Crates.Opening;

/// <summary>Places the cards of a crate on a flat arch above it. More than six are drawn smaller, so that any number fits.</summary>
internal readonly record struct CrateCardLayout(int Count)
{
    private const float Step = 188f;
    private const int FullSizeCards = 6;
    private const float CrownHeight = 186f;

    /// <summary>How far the outer cards of a full row stand below the middle.</summary>
    private const float Drop = 38f;

    private float Scale => Math.Min(1f, (FullSizeCards + 0.2f) / Count);

    /// <param name="container">Fills the window.</param>
    public RewardCardTargetPosition AddAnchor(SceneObject container, int index)
    {
        var x = (index - ((Count - 1) / 2f)) * Step * Scale;
        var share = x / (Step * (FullSizeCards - 1) / 2f);
        var place = container.Inside(Edge.Center, 0f, 0f, x, CrownHeight - (Drop * share * share));
        place.Name = "Card place";
        return place.AddComponent(
            new RewardCardTargetPosition
            {
                FlyingCoinSourceComponent = place.AddComponent(new FlyingCoinSourceComponent { Temporary = true }),
                CardScale = Scale,
            }
        );
    }
}
