using PDLX.Kit;
using PDLX.Kit.Controls;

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
