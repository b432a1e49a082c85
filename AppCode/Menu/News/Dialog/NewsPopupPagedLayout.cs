using System.Collections;
using System.Globalization;
using Engine.Assets;
using Engine.Drawing;
using Engine.Injection;
using Engine.Json;
using Engine.Text;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using Lattix.Ads;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Players;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Util.Content;
using Lattix.Util.Time;
using Lattix.Util.UI;
using PDLX.Analytics;
using PDLX.GameData;
using PDLX.Gameplay.Sounds;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Icons;
using PDLX.Kit.Motion;
using PDLX.Kit.Painting;
using PDLX.Kit.Sounds;
using PDLX.Menu.Balances;
using PDLX.Menu.ContentElements;
using PDLX.Menu.Garage.Parts;
using PDLX.Menu.Widgets;
using PDLX.SaveData;
using PDLX.Screens;
using PDLX.Teams;

namespace PDLX.Menu.News.Dialog;

/// <summary>Builds the pages of a piece of news.</summary>
internal static class NewsPopupPagedLayout
{
    /// <returns>One object for each page, of which the first is active; none for a single page, which needs no turning.</returns>
    public static List<SceneObject> Build(SceneObject contentRoot, IReadOnlyList<NewsContentEntry> pages, NewsEntryHierarchyBuilder builder)
    {
        if (pages is [var only])
        {
            builder.BuildTree(only, contentRoot);
            return [];
        }

        var area = AddColumn(contentRoot, "NewsPageArea");
        List<SceneObject> slots = [];
        foreach (var (index, page) in pages.Index())
        {
            var slot = AddColumn(area, $"Page{index}");
            builder.BuildTree(page, slot);
            slot.IsActive = index == 0;
            slots.Add(slot);
        }

        return slots;
    }

    private static SceneObject AddColumn(SceneObject parent, string name)
    {
        var column = parent.Cell().StackDown(0f);
        column.Name = name;
        return column;
    }
}
