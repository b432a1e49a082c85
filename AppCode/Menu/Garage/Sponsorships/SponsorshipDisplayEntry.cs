/*
 * Writes the name in Show and the time in ShowTimeLeft, which needs Show to have run first because
 * Sponsorship starts as null.
 */
using Engine.UI.Graphics;
using PDLX.Menu.Widgets;

namespace PDLX.Menu.Garage.Sponsorships;

/// <summary>The card of one active sponsorship: its name and the time that it has left.</summary>
public sealed class SponsorshipDisplayEntry : Component
{
    private readonly Countdown countdown = new(units: 3);

    public required Label NameText { get; init; }

    public required Label TimeText { get; init; }

    [NotSerialized]
    public ActiveSponsorshipViewModel Sponsorship { get; private set; } = null!;

    public void Show(ActiveSponsorshipViewModel sponsorship)
    {
        Sponsorship = sponsorship;
        NameText.Text = sponsorship.Name;
    }

    public void ShowTimeLeft(DateTime now)
    {
        // The date is read on each call, so an extension shows without another Show.
        if (countdown.TryUpdate(Sponsorship.ExpirationDate - now, out var time))
            TimeText.Text = time;
    }
}
