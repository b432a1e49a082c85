/*
 * Spends the model's sponsorship tokens by rolling options and storing them as pending offers. The
 * three token methods each loop until the model has no token of their kind or refuses an offer, so
 * they rely on an accepted offer using up its token. Generic and tagged tokens draw through
 * RollOptions and SelectBasedOnRarity, while rarity tokens only shuffle, as their candidates need
 * no weighing by rarity.
 */
using Lattix.Util.Collections;
using Lattix.Util.Maths;
using PDLX.GameData;

namespace PDLX.Menu.Garage.Sponsorships;

/// <summary>Turns each sponsorship token into a pending choice of up to two sponsorships.</summary>
internal sealed class SponsorshipOfferRoller(SponsorshipModel model, RandomNumberGenerator random)
{
    private const int OptionCount = 2;

    public void RollGenericTokens(int rolls)
    {
        while (model.HasGenericSponsorshipToken(out var candidates))
        {
            if (!model.AddPendingGenericSponsorshipOffer(RollOptions(candidates, rolls)))
                return;
        }
    }

    public void RollTaggedTokens()
    {
        while (model.HasTaggedSponsorshipToken(out var tag, out var candidates))
        {
            if (!model.AddPendingTaggedSponsorshipOffer(tag, RollOptions(candidates, rolls: 1)))
                return;
        }
    }

    public void RollRarityTokens()
    {
        while (model.HasRaritySponsorshipToken(out var rarity, out var candidates))
        {
            // Takes the first two of the shuffled list. With one candidate the offer has one
            // entry, not an empty second slot as in RollOptions.
            candidates.Shuffle(random.Random);
            if (!model.AddPendingRaritySponsorshipOffer(rarity, [.. candidates.Take(OptionCount)]))
                return;
        }
    }

    /// <summary>Each roll is a chance at a rarer sponsorship: the lowest weight wins.</summary>
    public Sponsorship SelectBasedOnRarity(IEnumerable<Sponsorship> candidates, int rolls, int debugIndex)
    {
        // Needs at least one candidate, because the fallback in Roll reads the first group. A roll
        // picks a rarity, not a sponsorship, and rolls below 1 still roll once.
        var rarities = candidates.GroupBy(static candidate => candidate.Rarity).ToList();
        var best = Roll();
        Log.D($"Sponsorship {debugIndex + 1} roll 1: Rolled {best.Key}; new best rarity.");
        for (var roll = 2; roll <= rolls; roll++)
        {
            var rolled = Roll();
            // Strictly lower, so a tie keeps the earlier group. Three rolls of weights 10, 2 and
            // 10 end with the group of weight 2.
            var isBetter = WeightOf(rolled.Key) < WeightOf(best.Key);
            var verdict = isBetter ? "new best rarity." : $"skipping because best rarity is already {best.Key}";
            Log.D($"Sponsorship {debugIndex + 1} roll {roll}: Rolled {rolled.Key}; {verdict}");
            if (isBetter)
                best = rolled;
        }

        return best.ToShuffledList(random.Random)[0];

        IGrouping<SponsorshipRarity?, Sponsorship> Roll() =>
            rarities.RandomElementWeighted(static group => WeightOf(group.Key), random.Random) ?? rarities[0];
    }

    private static float WeightOf(SponsorshipRarity? rarity) => rarity?.Weight ?? 1f;

    private Sponsorship?[] RollOptions(List<Sponsorship> candidates, int rolls)
    {
        var options = new Sponsorship?[OptionCount];
        for (var i = 0; i < options.Length && candidates.Count > 0; i++)
        {
            var option = options[i] = SelectBasedOnRarity(candidates, rolls, i);
            // Removed from the caller's list so that the second slot cannot repeat the first. With
            // one candidate the second slot stays null.
            candidates.Remove(option);
        }

        return options;
    }
}
