using Lattix.Util.Collections;
using Lattix.Util.VKS;

namespace PDLX.RaceEvents;

/// <summary>Draws offers from a list of candidates by their weights, each at most once.</summary>
/// <param name="context">The car's stats. Each of its "rarityRerolls" adds a pick to every draw, and the rarest pick is kept.</param>
internal sealed class RaceOfferDraw(List<RaceEvent> candidates, EvaluatorVariables context)
{
    private const string RarityRerolls = "rarityRerolls";

    private readonly int rolls = (context.HasVariable(RarityRerolls) ? (int)context[RarityRerolls] : 0) + 1;

    /// <summary>The first offer is affordable if any candidate is.</summary>
    public List<RaceEvent> Draw(int count, Predicate<RaceEvent> isAffordable)
    {
        var offers = new List<RaceEvent>();
        if (count > 0 && Take(candidates.FindAll(isAffordable)) is { } affordable)
            offers.Add(affordable);

        candidates.RemoveAll(candidate => !(candidate.GetOfferWeight(context) > 0f));
        while (offers.Count < count && Take(candidates) is { } offer)
            offers.Add(offer);
        return offers;
    }

    private RaceEvent? Take(List<RaceEvent> from)
    {
        RaceEvent? rarest = null;
        for (var roll = 0; roll < rolls && from.Count > 0; roll++)
        {
            var pick = from.RandomElementWeighted(candidate => candidate.GetOfferWeight(context));
            if (rarest is null || pick?.Rarity?.Weight < rarest.Rarity?.Weight)
                rarest = pick;
        }

        if (rarest is not null)
            candidates.Remove(rarest);
        return rarest;
    }
}
