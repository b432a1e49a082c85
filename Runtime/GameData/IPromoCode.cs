using Lattix.Saving;

namespace Lattix.GameData;

/// <summary>A code that gives its reward between two dates.</summary>
public interface IPromoCode : IItem
{
    DateTime ActivationDate { get; }

    DateTime ExpirationDate { get; }

    string? Category { get; }

    RewardData Reward { get; }
}

public interface IPromoCodeDatabase : IItemDatabase<IPromoCode>;
