using Engine.Injection;
using Lattix.DependencyInjection;
using PDLX.Gameplay.Sounds;
using PDLX.Menu.Widgets;
using PDLX.Tips;

namespace PDLX.Menu.Garage.Sponsorships;

/// <summary>One card for each active sponsorship. Pressing a card opens the descriptions of all of them.</summary>
public sealed class ActiveSponsorshipsPanel : Component, IInjectOnLoad
{
    private readonly List<SponsorshipDisplayEntry> displayEntries = [];
    private List<ActiveSponsorshipViewModel> shown = [];

    public required SponsorshipDisplayEntry SponsorshipEntryTemplate { get; init; }

    [InjectedProperty]
    private SponsorshipController Controller { get; set; } = null!;

    [InjectedProperty]
    private TipsService Tips { get; set; } = null!;

    [InjectedProperty]
    private GeneralAudioManager GeneralAudio { get; set; } = null!;

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    public void ShowInfo(SponsorshipDisplayEntry card) =>
        Tips.ShowTextTipsDialog(
            shown.Select(static sponsorship => new TipsTextPage(sponsorship.Name, sponsorship.Description)),
            displayEntries.IndexOf(card),
            "sponsorshipInfo"
        );

    protected override void Start()
    {
        Controller.SponsorshipsChanged += RefreshSponsorships;
        RefreshSponsorships();
    }

    protected override void OnDestroyed() => Controller.SponsorshipsChanged -= RefreshSponsorships;

    private void RefreshSponsorships()
    {
        var active = Controller.GetActiveSponsorshipDisplayInfo();
        SceneObject.IsActive = active.Count > 0;
        if (active.SequenceEqual(shown))
            return;

        shown = [.. active];
        DI.ShowCopies(SponsorshipEntryTemplate, displayEntries, shown.Count);
        foreach (var (card, sponsorship) in displayEntries.Zip(shown))
            card.Show(sponsorship);
        if (shown.Count > 0)
            GeneralAudio.PlaySponsorshipCardFlip();
    }
}
