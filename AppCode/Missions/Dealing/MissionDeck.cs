using Lattix.Util.Collections;
using Lattix.Util.Maths;
using PDLX.GameData;

namespace PDLX.Missions.Dealing;

/// <summary>Draws missions from the catalogue by their offer weights.</summary>
internal sealed class MissionDeck(MissionDatabase catalogue, EvaluatorVariablesFactory variables, RandomNumberGenerator random)
{
    /// <summary>In catalogue order.</summary>
    public List<Mission> OfType(MissionType type) => [.. catalogue.Where(mission => mission.MissionType == type)];

    /// <summary>The missions of a type that are not among those already dealt.</summary>
    public List<Mission> Candidates(MissionType type, IEnumerable<MissionInstance> dealt) =>
        [.. OfType(type).Except(dealt.Select(static instance => instance.Mission))];

    /// <summary>Draws up to <paramref name="count"/> different missions.</summary>
    public List<Mission> Draw(MissionType type, int count, IEnumerable<MissionInstance> dealt)
    {
        var candidates = Candidates(type, dealt);
        var context = variables.Create();
        List<Mission> drawn = [];
        while (
            drawn.Count < count && candidates.RandomElementWeighted(mission => mission.GetOfferWeight(context), random.Random) is { } next
        )
        {
            candidates.Remove(next);
            drawn.Add(next);
        }

        return drawn;
    }
}
