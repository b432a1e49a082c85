/*
 * Converts between the loose metadata map of a team and typed tags and rules: Of reads and ToMap
 * writes, under the same keys.
 */
using System.Collections;
using Engine.Json;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Util.Text;

namespace PDLX.Menu.Teams;

/// <summary>The game's own settings of a team, which the guild service stores without reading them.</summary>
internal sealed record TeamMetadata(IReadOnlyList<string> Tags, string Rules)
{
    public const int MaxRulesLength = 200;

    private const int MostTags = 32;
    private const int LongestTag = 64;
    private const string TagsKey = "tags";
    private const string RulesKey = "rules";

    /// <summary>
    /// Entries that are not strings or are longer than 64 characters are dropped before the first
    /// 32 are taken, so 40 tags with 10 too long give 30. Missing tags give an empty list, and
    /// missing rules an empty text.
    /// </summary>
    public static TeamMetadata Of(GuildData team) =>
        new(
            team.metadata?.GetValueOrDefault(TagsKey) is IList tags
                ? [.. tags.OfType<string>().Where(static tag => tag.Length <= LongestTag).Take(MostTags)]
                : [],
            $"{team.metadata?.GetValueOrDefault(RulesKey)}".MaxSubstring(MaxRulesLength)
        );

    public JsonMap ToMap() => new() { [TagsKey] = Tags.ToList<object?>(), [RulesKey] = Rules };
}
