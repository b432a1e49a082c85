namespace PDLX.Crates.Opening;

/// <summary>Places the cards of a crate on a flat arch above it. More than six are drawn smaller, so that any number fits.</summary>
internal readonly record struct CrateCardLayout(int Count)
{
    private const float Step = 188f;
    private const int FullSizeCards = 6;
    private const float CrownHeight = 186f;

    /// <summary>How far the outer cards of a full row stand below the middle.</summary>
    private const float Drop = 38f;

    public float Scale => Math.Min(1f, (FullSizeCards + 0.2f) / Count);

    /// <summary>A card's middle, in units from the middle of the window.</summary>
    public Vector2 GetPosition(int index)
    {
        var x = (index - ((Count - 1) / 2f)) * Step * Scale;
        var share = x / (Step * (FullSizeCards - 1) / 2f);
        return new Vector2(x, CrownHeight - (Drop * share * share));
    }
}
