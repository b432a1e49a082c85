using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.Notifications;
using Lattix.Util.Time;
using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.SaveData;

namespace PDLX.Menu.Garage.Sponsorships;

/// <summary>Knows which sponsorships are active or on offer, turns tokens into offers and grants the chosen sponsorship.</summary>
public sealed class SponsorshipModel
{
    private const string ActiveCountVariable = "sponsorshipsActive";

    private readonly ExpirablesManager expirables;
    private readonly AppConfiguration configuration;
    private readonly ITimeSource clock;
    private readonly InventoryManager inventory;
    private readonly List<Sponsorship?[]> choices;
    private readonly PlayerManager player;

    // Those whose expiration date is being changed right now.
    private readonly HashSet<Sponsorship> activating = [];
    private readonly HashSet<Sponsorship> deactivating = [];

    public SponsorshipModel(
        ExpirablesManager expirables,
        AppConfiguration configuration,
        ITimeSource clock,
        InventoryManager inventory,
        NotificationCenter notifications,
        SaveData.GameData gameData,
        PlayerManager player
    )
    {
        this.expirables = expirables;
        this.configuration = configuration;
        this.clock = clock;
        this.inventory = inventory;
        this.player = player;
        choices = gameData.Sponsorships.PendingSponsorshipChoices;
        notifications.AddObserver(OnExpirationWillChange, IExpirableItem.ExpirableItemExpirationDateWillChangeNotification);
        notifications.AddObserver(OnExpirationChanged, IExpirableItem.ExpirableItemExpirationDateChangedNotification);
    }

    public event Action<Sponsorship>? SponsorshipWillActivate;

    public event Action<Sponsorship>? SponsorshipActivated;

    public event Action<Sponsorship>? SponsorshipWillDeactivatePrematurely;

    /// <summary>Not raised for a sponsorship that simply runs out.</summary>
    public event Action<Sponsorship>? SponsorshipDeactivatedPrematurely;

    public event Action<Sponsorship>? SponsorshipExpirationTimeChanged;

    public int PendingSponsorshipOfferCount => choices.Count;

    /// <summary>The options of the oldest offer; an option that has left the catalogue is null.</summary>
    public Sponsorship?[]? FirstPendingSponsorshipOffer => choices.FirstOrDefault();

    private Sponsorship[] Catalogue => configuration.Expirables.GetItems<Sponsorship>();

    /// <param name="time">The zero date stands for the moment of enumeration.</param>
    public IEnumerable<Sponsorship> GetActiveSponsorships(DateTime time = default)
    {
        var moment = time == default ? clock.Now : time;
        foreach (var sponsorship in Catalogue.Where(sponsorship => IsActive(sponsorship, moment)))
            yield return sponsorship;
    }

    public bool IsActive(Sponsorship sponsorship, DateTime time) => ((IExpirableItem)sponsorship).IsActive(expirables, time);

    public DateTime GetSponsorshipExpiration(Sponsorship sponsorship) => expirables.GetExpirationDate(sponsorship);

    /// <summary>Those that the player's level has unlocked and that are not active.</summary>
    public List<Sponsorship> GetAvailableSponsorships() => GetInactive(sponsorship => sponsorship.UnlockLevel <= player.Level);

    /// <summary>A faulty ability is logged and skipped, so that it does not break every formula of the game.</summary>
    /// <param name="time">The zero date stands for now.</param>
    public void ApplyActiveSponsorshipEffects(EvaluatorVariables context, DateTime time)
    {
        foreach (var sponsorship in GetActiveSponsorships(time))
        {
            context[ActiveCountVariable]++;
            try
            {
                sponsorship.ApplyEffects(context);
            }
            catch (Exception failure)
            {
                Log.E($"Error applying sponsorship ability for {sponsorship.Name}: {failure.Message}");
            }
        }
    }

    public bool HasGenericSponsorshipToken([NotNullWhen(true)] out List<Sponsorship>? candidates)
    {
        candidates = configuration.GenericSponsorshipToken is { } token && inventory.OwnAny(token.ID) ? GetAvailableSponsorships() : null;
        return candidates is not null;
    }

    /// <exception cref="ArgumentException">The token has no tags.</exception>
    public bool HasTaggedSponsorshipToken(
        [NotNullWhen(true)] out SponsorshipTagged? tag,
        [NotNullWhen(true)] out List<Sponsorship>? candidates
    )
    {
        tag = Array.Find(configuration.Inventory.GetItems<SponsorshipTagged>(), token => inventory.OwnAny(token.ID));
        candidates = null;
        if (tag is null)
            return false;
        if (tag.Tags is not { Length: > 0 } wanted)
            throw new ArgumentException($"{tag.ID} doesn't have any tags!");

        candidates = GetAvailableSponsorships().FindAll(sponsorship => sponsorship.Tags.Intersect(wanted).Any());
        return true;
    }

    /// <summary>A rarity token also offers sponsorships above the player's level.</summary>
    public bool HasRaritySponsorshipToken(
        [NotNullWhen(true)] out SponsorshipRarity? rarity,
        [NotNullWhen(true)] out List<Sponsorship>? candidates
    )
    {
        var owned = rarity = Array.Find(configuration.Inventory.GetItems<SponsorshipRarity>(), token => inventory[token.ID] > 0);
        candidates = owned is null ? null : GetInactive(sponsorship => sponsorship.Rarity == owned);
        return rarity is not null;
    }

    /// <summary>Spends the token and stores the offer.</summary>
    /// <returns>False when the player has no such token.</returns>
    public bool AddPendingGenericSponsorshipOffer(Sponsorship?[] options) =>
        AddPendingOffer(configuration.GenericSponsorshipToken, options);

    /// <inheritdoc cref="AddPendingGenericSponsorshipOffer"/>
    public bool AddPendingTaggedSponsorshipOffer(SponsorshipTagged tag, Sponsorship?[] options) => AddPendingOffer(tag, options);

    /// <inheritdoc cref="AddPendingGenericSponsorshipOffer"/>
    public bool AddPendingRaritySponsorshipOffer(SponsorshipRarity rarity, Sponsorship?[] options) => AddPendingOffer(rarity, options);

    /// <param name="chosen">Null discards the offer.</param>
    /// <param name="options">The very array of the pending offer.</param>
    public bool AcceptSponsorshipOffer(Sponsorship? chosen, Sponsorship?[]? options)
    {
        if (options is null)
            return false;

        choices.Remove(options);
        if (chosen is not null)
            expirables.PurchaseInGame(chosen);
        return true;
    }

    public void ClearAllPendingSponsorshipOffers() => choices.Clear();

    /// <summary>Grants a sponsorship; if one of its levels is active, the next level replaces that one instead.</summary>
    public void AddSponsorship(Sponsorship sponsorship)
    {
        for (var level = sponsorship; level is not null; level = level.NextLevel)
        {
            if (!IsActive(level, clock.Now))
                continue;

            expirables.RemoveInGame(level);
            expirables.PurchaseInGame(level.NextLevel ?? level);
            return;
        }

        expirables.PurchaseInGame(sponsorship);
    }

    private List<Sponsorship> GetInactive(Func<Sponsorship, bool> isWanted) =>
        [.. Catalogue.Where(isWanted).Except(GetActiveSponsorships())];

    private bool AddPendingOffer(InventoryItem? token, Sponsorship?[] options)
    {
        if (token is null || !inventory.Spend(token.ID, 1))
            return false;

        choices.Add(options);
        return true;
    }

    private void OnExpirationWillChange(Notification notification)
    {
        if (
            notification.Sender is not Sponsorship sponsorship
            || notification.UserInfo?.TryGetValue(IExpirableItem.ExpirationDateKey, out var value) != true
            || value is not DateTime expiration
        )
            return;

        var isActive = IsActive(sponsorship, clock.Now);
        var willBeActive = expiration > clock.Now;
        if (isActive && !willBeActive)
        {
            deactivating.Add(sponsorship);
            SponsorshipWillDeactivatePrematurely?.Invoke(sponsorship);
        }
        else if (!isActive && willBeActive)
        {
            activating.Add(sponsorship);
            SponsorshipWillActivate?.Invoke(sponsorship);
        }
    }

    private void OnExpirationChanged(Notification notification)
    {
        if (notification.Sender is not Sponsorship sponsorship)
            return;

        if (activating.Remove(sponsorship) && IsActive(sponsorship, clock.Now))
            SponsorshipActivated?.Invoke(sponsorship);
        if (deactivating.Remove(sponsorship) && ((IExpirableItem)sponsorship).IsExpired(expirables, clock.Now))
            SponsorshipDeactivatedPrematurely?.Invoke(sponsorship);
        SponsorshipExpirationTimeChanged?.Invoke(sponsorship);
    }
}
