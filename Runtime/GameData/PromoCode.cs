using Lattix.Saving;

namespace Lattix.GameData;

/// <summary>The base of the game's promo codes; the ID is what players enter.</summary>
public abstract class PromoCode : Item, IPromoCode
{
    public virtual DateTime ActivationDate { get; protected set; }

    public virtual DateTime ExpirationDate { get; protected set; }

    public string? Category { get; protected set; }

    public RewardData Reward { get; set; } = [];
}

public sealed class PromoCodeDatabase : ItemDatabase<IPromoCode, PromoCode>, IPromoCodeDatabase;
