using Lattix.Saving;

namespace Lattix.Kelvra.ConvertibleItemLoop;

/// <summary>Turns loop tokens into the items of a fixed sequence. The position in it is the number of tokens ever spent.</summary>
public sealed class ConvertibleItemLoopService<T>(IConvertibleItemLoopData<T> data, InventoryManager inventory)
    where T : class
{
    public int GetNextIndex(int offset) => offset + (data.LoopToken is { } token ? inventory.GetTotalSpent(token.ID) : 0);

    /// <inheritdoc cref="GetItemAtIndex"/>
    public T? GetNextItem(int offset) => GetItemAtIndex(GetNextIndex(offset));

    /// <summary>Null where the sequence has a gap or has run out.</summary>
    public T? GetItemAtIndex(int index)
    {
        var (initial, looping) = (data.InitialItems, data.LoopingItems);
        if (looping.Length == 0 && (index < 0 || index >= initial.Length))
            return null;
        if (index < 0)
            index = looping.Length - (Math.Abs(index) % looping.Length);

        return index < initial.Length
            ? Read(initial, index, "InitialItems")
            : Read(looping, (index - initial.Length) % looping.Length, "LoopItems");
    }

    /// <summary>A copy of the reward with its tokens replaced, or the reward itself when it has none. The position does not move.</summary>
    /// <param name="createRewardEntry">Receives an item and its position in the sequence.</param>
    public RewardData ConvertLoopTokensInReward(RewardData rewardData, Func<T, int, RewardEntry> createRewardEntry)
    {
        if (data.LoopToken is null || rewardData.GetInventory(data.LoopToken.ID) is not { } tokens)
            return rewardData;

        var converted = new RewardData(rewardData);
        converted.Remove(tokens);
        for (var offset = 0; offset < tokens.Amount; offset++)
        {
            var index = GetNextIndex(offset);
            if (GetItemAtIndex(index) is { } item)
                converted.Add(createRewardEntry(item, index));
            else
                Log.E($"Failed to get item at loop index {index}");
        }

        return converted;
    }

    /// <summary>Spends every token in the inventory.</summary>
    /// <param name="convert">Receives the item that each token stands for; null for a gap in the sequence.</param>
    public void ConvertItemsFromLoopTokens(Action<T?> convert)
    {
        while (data.LoopToken is { } token && inventory.Spend(token.ID, 1))
            convert(GetNextItem(-1));
    }

    public void AdvanceLoop()
    {
        if (data.LoopToken is not { } token)
            return;

        inventory.AwardInGame(token.ID, 1);
        inventory.Spend(token.ID, 1);
    }

    private static T? Read(T?[] items, int index, string listName)
    {
        if (items[index] is null)
            Log.W($"{listName}[{index}] is null");
        return items[index];
    }
}
