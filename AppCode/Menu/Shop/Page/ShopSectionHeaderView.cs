/*
 * Shows one section's title and counts down to a given time. Initialize hides the timer,
 * SetEndTime stores the end and reveals it, and Update rewrites the text whenever TryUpdate
 * returns true. SetEndTime therefore has to follow Initialize, which would hide the timer again.
 */
using Engine.Injection;
using Engine.UI;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.Util.Time;
using PDLX.Menu.Widgets;

namespace PDLX.Menu.Shop.Page;

/// <summary>The title of a section, with the time until its offers change.</summary>
public sealed class ShopSectionHeaderView : UiComponent, IShopItemView, IInjectOnLoad
{
    private readonly Countdown countdown = new(units: 2);
    private DateTime? endTime;

    public event Action? Clicked;

    public required Label Title { get; init; }

    /// <summary>The timer and its icon.</summary>
    public required SceneObject TimerArea { get; init; }

    public required Label Timer { get; init; }

    [InjectedProperty]
    private ITimeSource Time { get; set; } = null!;

    public void Initialize(ShopItem item, string? cost)
    {
        Title.Text = item.Header?.Title ?? "";
        TimerArea.IsActive = false;
    }

    public void SetEndTime(DateTime time)
    {
        // Both times are turned into UTC before Update subtracts them, since subtracting DateTime
        // values ignores their kind.
        endTime = time.ToUniversalTime();
        TimerArea.IsActive = true;
    }

    public void Click() => Clicked?.Invoke();

    protected override void Update()
    {
        if (endTime is { } end && countdown.TryUpdate(end - Time.Now.ToUniversalTime(), out var text))
            Timer.Text = $"Time Left: {text}";
    }
}
