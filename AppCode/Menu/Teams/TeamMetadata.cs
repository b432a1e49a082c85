using System.Collections;
using Engine.Json;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Util.Time;
using PDLX.GameData;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Kit.Painting;
using PDLX.Menu.Balances;
using PDLX.Menu.Dialogs;
using PDLX.Menu.Profile;
using PDLX.Menu.Teams.Browsing;
using PDLX.Menu.Teams.Challenge;
using PDLX.Menu.Teams.Chat;
using PDLX.Menu.Teams.Editing;
using PDLX.Menu.Teams.Members;
using PDLX.Menu.Widgets;
using PDLX.SaveData;
using PDLX.Screens;
using PDLX.Teams;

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
