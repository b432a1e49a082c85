/*
 * Keeps a row of cards in step with the controller's list of active sponsorships. Start subscribes
 * to SponsorshipsChanged and builds the first cards; after that each change compares the list with
 * the cards and rebuilds them if needed. Update only refreshes the remaining times. displayEntries
 * holds the cards in the order of the list, which also gives the pages of the info dialog their
 * order.
 */
using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.Util.Time;
using PDLX.Gameplay.Sounds;
using PDLX.Tips;

namespace PDLX.Menu.Garage.Sponsorships;

/// <summary>One card for each active sponsorship. Pressing a card opens the descriptions of all of them.</summary>
public sealed class ActiveSponsorshipsPanel : Component, IInjectOnLoad
{
    private readonly List<SponsorshipDisplayEntry> displayEntries = [];

    public required SponsorshipDisplayEntry SponsorshipEntryTemplate { get; init; }

    [InjectedProperty]
    private SponsorshipController Controller { get; set; } = null!;

    [InjectedProperty]
    private ITimeSource TimeSource { get; set; } = null!;

    [InjectedProperty]
    private TipsService Tips { get; set; } = null!;

    [InjectedProperty]
    private GeneralAudioManager GeneralAudio { get; set; } = null!;

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    public void ShowInfo(SponsorshipDisplayEntry card) =>
        Tips.ShowTextTipsDialog(
            displayEntries.Select(static entry => new TipsTextPage(entry.Sponsorship.Name, entry.Sponsorship.Description)),
            displayEntries.IndexOf(card),
            "sponsorshipInfo"
        );

    /// <summary>Rebuilds the cards only when other sponsorships are active than those shown.</summary>
    public void RefreshSponsorships()
    {
        var active = Controller.GetActiveSponsorshipDisplayInfo();
        // Hiding the panel stops Update but not the event subscription, which lasts until
        // OnDestroyed, so a later activation can show it again.
        SceneObject.IsActive = active.Count > 0;
        // View models are compared by reference. This works because the controller keeps the same
        // object for a sponsorship that stays active.
        if (active.SequenceEqual(displayEntries.Select(static entry => entry.Sponsorship)))
            return;

        ClearEntries();
        CreateEntries(active);
        // Fills in the times at once, so that new cards do not wait for the next Update with the
        // template's text.
        UpdateTimeDisplays();
        if (active.Count > 0)
            GeneralAudio.PlaySponsorshipCardFlip();
    }

    /// <summary>
    /// Adds to the existing cards, so call ClearEntries first or the earlier ones stay beside the
    /// new.
    /// </summary>
    public void CreateEntries(IEnumerable<ActiveSponsorshipViewModel> sponsorships)
    {
        foreach (var sponsorship in sponsorships)
        {
            var card = DI.Instantiate(SponsorshipEntryTemplate, SceneObject)!;
            // Must come before any ShowTimeLeft, which reads the sponsorship set here.
            card.Show(sponsorship);
            card.SceneObject.IsActive = true;
            displayEntries.Add(card);
        }
    }

    public void ClearEntries()
    {
        foreach (var card in displayEntries)
            card.SceneObject.Discard();

        displayEntries.Clear();
    }

    public void UpdateTimeDisplays()
    {
        var now = TimeSource.Now;
        foreach (var card in displayEntries)
            card.ShowTimeLeft(now);
    }

    protected override void Start()
    {
        Controller.SponsorshipsChanged += RefreshSponsorships;
        RefreshSponsorships();
    }

    protected override void Update() => UpdateTimeDisplays();

    protected override void OnDestroyed() => Controller.SponsorshipsChanged -= RefreshSponsorships;
}
