using System.Collections;
using Engine.Json;
using Lattix.Kelvra.Guilds.Api;

namespace PDLX.Menu.Teams;

/// <summary>The game's own settings of a team, which the guild service stores without reading them.</summary>
internal sealed record TeamMetadata(IReadOnlyList<string> Tags, string Rules)
{
    private const string TagsKey = "tags";
    private const string RulesKey = "rules";

    public static TeamMetadata Of(GuildData team) =>
        new(
            team.metadata?.GetValueOrDefault(TagsKey) is IList tags ? [.. tags.OfType<string>()] : [],
            $"{team.metadata?.GetValueOrDefault(RulesKey)}"
        );

    public JsonMap ToMap() => new() { [TagsKey] = Tags.ToList<object?>(), [RulesKey] = Rules };
}
