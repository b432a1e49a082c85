using Lattix.GameData;
using Lattix.Saving;

namespace PDLX.Rewards;

/// <summary>Tokens are inventory items that stand for something else until a reward is granted.</summary>
internal static class RewardTokens
{
    /// <summary>A copy of the reward with all tokens of a kind replaced, or the reward itself when it has none.</summary>
    /// <param name="replace">Receives a token and its amount; null drops it.</param>
    public static RewardData Replace<TToken>(
        this RewardData reward,
        InventoryItemDatabase catalogue,
        Func<TToken, int, RewardData?> replace
    )
        where TToken : InventoryItem
    {
        RewardData? converted = null;
        foreach (var entry in reward.GetInventory())
        {
            if (catalogue.Get(entry.ItemID) is not TToken token)
                continue;

            converted ??= new RewardData(reward);
            converted.Remove(entry);
            converted.AddRange(replace(token, entry.Amount));
        }

        return converted ?? reward;
    }
}
