/*
 * Connects the sponsorship model with the menus. Between BecomeCurrentGame and ResignCurrentGame
 * it keeps a timer for the end of each active sponsorship, because the model raises no event when
 * one simply runs out. Timers and model events both lead to AnnounceChange, which rebuilds the
 * view models and then raises SponsorshipsChanged. Separately, ProcessSponsorshipOffersAsync has
 * tokens turned into pending choices and asks the player about them one at a time; offerRun lets a
 * newer run or a cancellation end an older one.
 */
using Lattix.MessageQueue;
using Lattix.Util.Device;
using Lattix.Util.Maths;
using Lattix.Util.Time;
using PDLX.Analytics;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;

namespace PDLX.Menu.Garage.Sponsorships;

/// <summary>Lets the player choose among sponsorship offers, and announces every change of the active sponsorships, expiry included.</summary>
public sealed class SponsorshipController
{
    private readonly SponsorshipModel model;
    private readonly ScheduledAction.Builder scheduler;
    private readonly MessageQueueManager messages;
    private readonly EvaluatorVariablesFactory variables;
    private readonly Lazy<GarageController> garage;
    private readonly SponsorshipOfferRoller roller;
    /// <summary>
    /// Holds at most one pending timer per sponsorship. Replacing or dropping an entry must also
    /// cancel its action.
    /// </summary>
    private readonly Dictionary<Sponsorship, ScheduledAction> expirationActions = [];
    /// <summary>
    /// GetActiveSponsorshipDisplayInfo hands out this very list, so it is refilled in place and
    /// never replaced.
    /// </summary>
    private readonly List<ActiveSponsorshipViewModel> activeSponsorshipViewModels = [];

    /// <summary>Identifies the latest run of the offer dialogs; an earlier run stops after its open dialog.</summary>
    private int offerRun;

    public SponsorshipController(
        SponsorshipModel model,
        ScheduledAction.Builder scheduler,
        MessageQueueManager messages,
        EvaluatorVariablesFactory variables,
        Lazy<GarageController> garage,
        RandomNumberGenerator random
    )
    {
        this.model = model;
        this.scheduler = scheduler;
        this.messages = messages;
        this.variables = variables;
        this.garage = garage;
        roller = new SponsorshipOfferRoller(model, random);
        model.SponsorshipActivated += OnSponsorshipActivated;
        model.SponsorshipDeactivatedPrematurely += OnSponsorshipExpired;
        model.SponsorshipExpirationTimeChanged += OnExpirationTimeChanged;
    }

    /// <summary>A sponsorship was activated, ran out or was ended early.</summary>
    public event Action? SponsorshipsChanged;

    public void BecomeCurrentGame()
    {
        // Descriptions may depend on the stats of the selected car, so new stats call for new view
        // models' contents. Each call needs its ResignCurrentGame, or the handler would be added
        // twice.
        garage.Value.StatsUpdated += UpdateActiveSponsorshipViewModels;
        RefreshExpirationScheduling();
        UpdateActiveSponsorshipViewModels();
    }

    public void ResignCurrentGame()
    {
        garage.Value.StatsUpdated -= UpdateActiveSponsorshipViewModels;
        CancelAllExpirationActions();
        CancelSponsorshipOfferProcessing();
    }

    /// <summary>A live list in catalogue order.</summary>
    public IReadOnlyList<ActiveSponsorshipViewModel> GetActiveSponsorshipDisplayInfo() => activeSponsorshipViewModels;

    public string GetDescription(Sponsorship sponsorship) =>
        AbilityDescription.ForSelectedCar(sponsorship.Description, sponsorship.DescriptionExpression, variables, garage.Value);

    /// <param name="rolls">Chances at a rarer sponsorship for each option; at least 1.</param>
    public void PopulateGenericSponsorshipOffers(int rolls) => roller.RollGenericTokens(rolls);

    public void PopulateTaggedSponsorshipOffers() => roller.RollTaggedTokens();

    public void PopulateRandomSponsorshipOffers() => roller.RollRarityTokens();

    /// <inheritdoc cref="SponsorshipOfferRoller.SelectBasedOnRarity"/>
    public Sponsorship SelectBasedOnRarity(IEnumerable<Sponsorship> candidates, int rolls, int debugIndex) =>
        roller.SelectBasedOnRarity(candidates, rolls, debugIndex);

    /// <summary>Presents the pending choices one after another. A choice that gets no answer stays pending.</summary>
    public async Task ProcessSponsorshipOffersAsync()
    {
        // Tokens that were added by the developer console need no won race.
        if (TestDevice.IsTestDevice())
        {
            PopulateGenericSponsorshipOffers(rolls: 2);
            PopulateTaggedSponsorshipOffers();
        }

        PopulateRandomSponsorshipOffers();
        // Suppose run 1 waits at its dialog when a second call raises offerRun to 2. Once the
        // dialog is answered, run 1 finds 1 ≠ 2 and stops, and run 2 carries on.
        var run = ++offerRun;
        try
        {
            // The oldest choice is read anew in each round, since PresentAsync removes the one it
            // has settled.
            while (run == offerRun && model.FirstPendingSponsorshipOffer is { } choice)
            {
                if (!await PresentAsync(choice))
                    return;
            }
        }
        catch (Exception failure)
        {
            // The failure ends this run but does not reach the caller. A choice not yet accepted
            // stays pending.
            Log.Ex(failure);
        }
    }

    /// <summary>
    /// An open dialog is not closed. Its answer still counts if its choice is still the first one
    /// pending.
    /// </summary>
    public void CancelSponsorshipOfferProcessing() => offerRun++;

    public void CancelAndClearPendingSponsorshipOffersToProcess()
    {
        // After both steps, an answer to a dialog still open finds its choice gone and grants
        // nothing.
        CancelSponsorshipOfferProcessing();
        model.ClearAllPendingSponsorshipOffers();
    }

    /// <returns>False when the dialog was destroyed before the player chose.</returns>
    private async Task<bool> PresentAsync(Sponsorship?[] choice)
    {
        // An option that has left the catalogue is null.
        var options = choice.OfType<Sponsorship>().ToArray();
        // With no option left this is null, and accepting null discards the choice. With one left,
        // as in [null, B], the player is only told about B. Two or more lead to a question about
        // the first two.
        var chosen = options.FirstOrDefault();
        if (options is [var only])
        {
            await messages.GameMessages.QueueAlertAsync($"You have been granted a sponsorship: {only.Name}");
        }
        else if (options is [var first, var second, ..])
        {
            var question = $"Choose a sponsorship:\n1) {first.Name}: {GetDescription(first)}\n2) {second.Name}: {GetDescription(second)}";
            var answer = await messages.GameMessages.QueueMessageAsync(question, "Choose Sponsorship", first.Name, second.Name);
            if (answer.Result == DialogResult.Destroyed)
                return false;

            // Yes stands for the first name on the buttons; every other answer that gets here
            // picks the second.
            chosen = answer.Result == DialogResult.Yes ? first : second;
        }

        // Another run may have settled the same choice meanwhile.
        if (model.FirstPendingSponsorshipOffer == choice)
            model.AcceptSponsorshipOffer(chosen, choice);
        // Also true if another run settled the choice, so that the caller goes on to the next.
        return true;
    }

    private void OnSponsorshipActivated(Sponsorship sponsorship)
    {
        AnalyticsMainMenuEvents.SponsorshipActivated(sponsorship.ID);
        AnnounceChange();
    }

    private void OnSponsorshipExpired(Sponsorship sponsorship)
    {
        // Serves both the timer and an early end. After an early end the timer is still waiting
        // and would announce the same sponsorship again.
        CancelExpirationAction(sponsorship);
        AnnounceChange();
    }

    private void OnExpirationTimeChanged(Sponsorship sponsorship)
    {
        // A changed date leaves the set of sponsorships as it is, so only the timer and the view
        // models are renewed and SponsorshipsChanged is not raised from here.
        ScheduleSponsorshipExpiration(sponsorship);
        UpdateActiveSponsorshipViewModels();
    }

    private void AnnounceChange()
    {
        // Listeners read the list as soon as the event is raised, so it has to be up to date
        // before.
        UpdateActiveSponsorshipViewModels();
        SponsorshipsChanged?.Invoke();
    }

    private void RefreshExpirationScheduling()
    {
        CancelAllExpirationActions();
        foreach (var sponsorship in model.GetActiveSponsorships())
            ScheduleSponsorshipExpiration(sponsorship);
    }

    private void ScheduleSponsorshipExpiration(Sponsorship sponsorship)
    {
        var expiration = model.GetSponsorshipExpiration(sponsorship);
        if (expiration == DateTime.MinValue)
            return;

        // If a sponsorship with two hours left is extended to five, the old timer would still fire
        // after two. Overwriting the entry alone would lose the only reference that can cancel it.
        CancelExpirationAction(sponsorship);
        expirationActions[sponsorship] = scheduler.Build(() => OnSponsorshipExpired(sponsorship), expiration);
    }

    private void CancelExpirationAction(Sponsorship sponsorship)
    {
        if (expirationActions.Remove(sponsorship, out var action))
            action.Cancel();
    }

    private void CancelAllExpirationActions()
    {
        foreach (var action in expirationActions.Values)
            action.Cancel();
        expirationActions.Clear();
    }

    private void UpdateActiveSponsorshipViewModels()
    {
        // Copied before the list is cleared, so that view models of sponsorships still active are
        // reused. ActiveSponsorshipsPanel compares them by reference and would otherwise rebuild
        // its cards on every update.
        var known = activeSponsorshipViewModels.ToDictionary(static viewModel => viewModel.Sponsorship);
        activeSponsorshipViewModels.Clear();
        foreach (var sponsorship in model.GetActiveSponsorships(default))
        {
            var viewModel = known.GetValueOrDefault(sponsorship) ?? new ActiveSponsorshipViewModel(sponsorship);
            // A new Lazy drops the text computed earlier, so the description is next evaluated
            // with the current stats.
            viewModel.Refresh(
                sponsorship.Name ?? sponsorship.ID,
                new Lazy<string>(() => GetDescription(sponsorship)),
                model.GetSponsorshipExpiration(sponsorship)
            );
            activeSponsorshipViewModels.Add(viewModel);
        }
    }
}
