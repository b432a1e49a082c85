using PDLX.FlyingCoins;
using PDLX.Kit;

namespace PDLX.Crates.Opening;

/// <summary>
/// Places the cards of a crate on a flat arch above it. More than six are drawn smaller, and from eight on the last two stand
/// beside the crate.
/// </summary>
internal readonly record struct CrateCardLayout(int Count)
{
    private const float Step = 188f;
    private const int FullSizeCards = 6;
    private const int MostCardsInOneRow = 7;
    private const float CrownHeight = 186f;

    /// <summary>How far the outer cards of a full row stand below the middle.</summary>
    private const float Drop = 38f;

    private static readonly Vector2[] BesideCrate = [new(-330f, -116f), new(330f, -116f)];

    private int CardsOnArch => Count > MostCardsInOneRow ? Count - BesideCrate.Length : Count;

    private float Scale => Math.Min(1f, (FullSizeCards + 0.2f) / Math.Max(CardsOnArch, Math.Min(Count, MostCardsInOneRow)));

    /// <param name="container">Fills the window.</param>
    public RewardCardTargetPosition AddAnchor(SceneObject container, int index)
    {
        var middle = index < CardsOnArch ? GetPlaceOnArch(index) : BesideCrate[index - CardsOnArch];
        var place = container.Inside(Edge.Center, 0f, 0f, middle.X, middle.Y);
        place.Name = "Card place";
        return place.AddComponent(
            new RewardCardTargetPosition
            {
                FlyingCoinSourceComponent = place.AddComponent(new FlyingCoinSourceComponent { Temporary = true }),
                CardScale = Scale,
            }
        );
    }

    private Vector2 GetPlaceOnArch(int index)
    {
        var x = (index - ((CardsOnArch - 1) / 2f)) * Step * Scale;
        var share = x / (Step * (FullSizeCards - 1) / 2f);
        return new Vector2(x, CrownHeight - (Drop * share * share));
    }
}
