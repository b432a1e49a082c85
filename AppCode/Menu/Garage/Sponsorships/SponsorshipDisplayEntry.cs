using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.Util.Time;
using PDLX.Menu.Widgets;

namespace PDLX.Menu.Garage.Sponsorships;

/// <summary>The name of an active sponsorship and the time that it has left.</summary>
public sealed class SponsorshipDisplayEntry : Component, IInjectOnLoad
{
    private readonly Countdown countdown = new(units: 3);
    private ActiveSponsorshipViewModel? sponsorship;

    public required Label NameText { get; init; }

    public required Label TimeText { get; init; }

    [InjectedProperty]
    private ITimeSource TimeSource { get; set; } = null!;

    public void Show(ActiveSponsorshipViewModel viewModel)
    {
        sponsorship = viewModel;
        NameText.Text = viewModel.Name;
        Update();
    }

    protected override void Update()
    {
        if (sponsorship is not null && countdown.TryUpdate(sponsorship.ExpirationDate - TimeSource.Now, out var time))
            TimeText.Text = time;
    }
}
