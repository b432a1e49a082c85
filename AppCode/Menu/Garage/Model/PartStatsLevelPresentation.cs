/*
 * Builds the level and stat lines that a part's panel shows. Build measures what one more level
 * would add to the part's own value of each stat, then passes that difference with the Base and
 * Final variables to the line builder. PartViewModel keeps the result until its next refresh and
 * reads single lines through the indexer.
 */
using Lattix.Util.VKS;

namespace PDLX.Menu.Garage.Model;

/// <summary>The level and the stat lines of a part.</summary>
/// <param name="LevelNumeric">-1 for a part that is not owned.</param>
public sealed record PartStatsLevelPresentation(int LevelNumeric, IReadOnlyDictionary<PartStat, StatLinePresentationSnapshot> Lines)
{
    public string LevelText => FormatLevel(LevelNumeric);

    public StatLinePresentationSnapshot this[PartStat stat] => Lines[stat];

    public static string FormatLevel(int level) => level < 0 ? "-" : $"{level}";

    /// <param name="differences">From <see cref="VehiclePartManagementModel.CalculatePartStats"/>.</param>
    public static PartStatsLevelPresentation Build(
        VehiclePartInstanceData part,
        bool isOwned,
        (EvaluatorVariables Base, EvaluatorVariables Final) differences
    )
    {
        var atMaxLevel = VehiclePartManagementModel.PartAtMaxLevel(part);
        // At the top level the part is compared with itself, so each difference is 0. Otherwise a
        // temporary instance one level up is used, and the part keeps its level.
        var next = atMaxLevel ? part : new VehiclePartInstanceData(part.Part, part.Level + 1, alreadySeen: true);
        return new(isOwned ? part.Level : -1, PartStat.All.ToDictionary(static stat => stat, BuildLine));

        StatLinePresentationSnapshot BuildLine(PartStat stat)
        {
            var delta = stat.GetOwnValue(next) - stat.GetOwnValue(part);
            // The returned flag is ignored: a line is stored for each stat in PartStat.All, so
            // looking one up does not fail.
            StatLinePresentationSnapshot.TryBuildStatLinePresentation(
                stat.Variable,
                differences.Base,
                differences.Final,
                delta,
                atMaxLevel,
                out var line
            );
            return line;
        }
    }
}

/// <summary>A part just before and just after an upgrade.</summary>
public sealed record PartStatsUpgradeTransition(PartStatsLevelPresentation Before, PartStatsLevelPresentation After);
