/*
 * Rewrites a reward so that its tokens become parts of concrete restoration projects. Rarity
 * tokens are converted first, so that the parts they yield also pass the surplus check, which
 * trades whatever a project cannot use. Random pools come last, and their picks skip that check.
 * Both token kinds draw through PickProject, which applies the player's level and the project
 * weights.
 */
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Util.Collections;
using Lattix.Util.Maths;
using PDLX.GameData;
using PDLX.Rewards;
using PDLX.SaveData;

namespace PDLX.Menu.Garage.Model;

/// <summary>Decides which restoration projects a reward's tokens are for, and exchanges parts that a project no longer needs.</summary>
public sealed class ProjectPartConverter(
    AppConfiguration configuration,
    InventoryManager inventory,
    PlayerManager player,
    RandomNumberGenerator rng,
    MessageQueueManager messages
)
{
    /// <summary>Converts rarity tokens, then surplus parts, then random pools. Gives the reward itself when it has none of them.</summary>
    public RewardData Convert(RewardData reward) =>
        ConvertExtraProjectParts(reward.Replace<ProjectPartRarity>(configuration.Inventory, ConvertRarityToken))
            .Replace<ProjectPartRandomPool>(configuration.Inventory, ConvertRandomPool);

    private RewardData ConvertRarityToken(ProjectPartRarity token, int amount)
    {
        // The generic token first draws one of the other rarities by weight; any other token
        // stands for itself. One project then receives the whole amount.
        var rarity =
            token != configuration.GenericProjectPartToken
                ? token
                : Array
                    .FindAll(configuration.Inventory.GetItems<ProjectPartRarity>(), other => other != token)
                    .RandomElementWeighted(static other => other.Weight, rng.Random);
        return new RewardData().AddInventory(PickProject(part => part.Rarity == rarity)?.ID, amount);
    }

    private RewardData ConvertRandomPool(ProjectPartRandomPool pool, int amount)
    {
        // Only projects without a single owned part and whose car is not owned qualify. If none
        // does, the player gets an alert and the pool's substitute reward.
        if (PickProject(part => !inventory.OwnAny(part.ID) && !OwnsCar(part)) is { } project)
            return new RewardData().AddInventory(project.ID, amount);

        messages.GameMessages.QueueAlert(pool.NoLegalCarsDialogMessage, pool.NoLegalCarsDialogTitle, ok: "Ok");
        return pool.NoLegalCarsReward;
    }

    private RewardData ConvertExtraProjectParts(RewardData reward)
    {
        RewardData? converted = null;
        foreach (var part in configuration.Inventory.GetItems<ProjectPart>())
        {
            if (reward.GetInventory(part.ID) is not { } entry)
                continue;

            // The copy is made at the first project part found, so the caller's reward stays
            // unchanged.
            converted ??= new RewardData(reward);
            // With 10 needed, 7 owned and 5 in the reward, room is 3: 3 parts stay and 2 are
            // exchanged. Owning the car makes room 0, so all 5 are exchanged.
            var room = OwnsCar(part) ? 0 : Math.Max(0, part.QuantityNeeded - inventory[part.ID]);
            if (entry.Amount <= room)
                continue;

            converted.Remove(entry);
            converted.AddInventory(part.ID, room);
            // Only the first exchange entry is multiplied by the surplus; later ones are added
            // once, whatever its size.
            converted.AddRange(part.ExchangeRate.Select((rate, i) => i == 0 ? rate.Times(entry.Amount - room) : rate));
        }

        return converted ?? reward;
    }

    private ProjectPart? PickProject(Func<ProjectPart, bool> fits) =>
        Array
            .FindAll(
                configuration.Inventory.GetItems<ProjectPart>(),
                part => part.RandomPoolAvailable && part.RandomPoolLevel <= player.Level && fits(part)
            )
            .RandomElementWeighted(static part => part.RandomPoolWeight, rng.Random);

    private bool OwnsCar(ProjectPart part) => part.UnlockedVehicleBody is { } body && inventory.OwnAny(body.ID);
}
