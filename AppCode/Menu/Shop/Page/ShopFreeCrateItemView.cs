using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.Util.Time;
using PDLX.Menu.Widgets;

namespace PDLX.Menu.Shop.Page;

/// <summary>The free crate's card, which counts down to the next crate once one is claimed.</summary>
public sealed class ShopFreeCrateItemView : ShopSingleItemView
{
    private const int CountdownUnitsToDisplay = 3;
    private const string FixedWidth = "<mspace=.45e>";

    private readonly Countdown countdown = new(CountdownUnitsToDisplay);
    private DateTime? nextAvailable;

    public required SceneObject CountdownArea { get; init; }

    public required Label CountdownText { get; init; }

    [InjectedProperty]
    private ITimeSource Time { get; set; } = null!;

    public override void Initialize(ShopItem item, string? cost)
    {
        base.Initialize(item, cost);
        nextAvailable = item is { IsAvailable: false, Metadata: ShopFreeCrateOffer.Metadata { NextAvailableTime: { Ticks: > 0 } next } }
            ? next.ToUniversalTime()
            : null;
        CountdownArea.IsActive = nextAvailable is not null;
    }

    protected override void Update()
    {
        if (nextAvailable - Time.Now.ToUniversalTime() is not { } remaining)
            return;

        if (remaining <= TimeSpan.Zero)
        {
            nextAvailable = null;
            CountdownArea.IsActive = false;
            CountdownText.Text = "";
        }
        else if (countdown.TryUpdate(remaining, out var text))
            CountdownText.Text = FixedWidth + text.Replace(" ", $"</mspace> {FixedWidth}");
    }
}
