using Engine.Injection;
using Engine.UI;
using Lattix.DependencyInjection;
using PDLX.Menu.Widgets;

namespace PDLX.Menu.Shop.Page;

/// <summary>The strip beside the shop, with a tab for each section. The selection follows the scroll position.</summary>
public sealed class ShopNavigation : Component, IInjectOnLoad
{
    private const float ScrollSpeed = 2f;
    private const float SelectedThreshold = 100f;
    private const float UnselectedScale = 0.9f;

    private readonly List<ShopSectionTab> tabs = [];
    private int sectionCount;

    public required ShopSectionTab TabTemplate { get; init; }

    public required ShopScroller Scroller { get; init; }

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    public void SetRuntimeScrollTargets(IReadOnlyList<(ShopSectionHeaderConfigItem Header, RectTransform Target)> sections)
    {
        sectionCount = sections.Count;
        DI.ShowCopies(TabTemplate, tabs, sectionCount);
        for (var i = 0; i < sectionCount; i++)
            tabs[i].Initialize(sections[i].Header, sections[i].Target);
        RefreshSelection();
    }

    public void ScrollToHeaderById(string id) => ButtonClick(tabs.Take(sectionCount).FirstOrDefault(tab => tab.HeaderId == id));

    public void ButtonClick(ShopSectionTab? tab) => Scroller.ScrollToTarget(tab?.Target, ScrollSpeed);

    public void OnScrolled(Vector2 position) => RefreshSelection();

    public void RefreshSelection()
    {
        if (sectionCount == 0)
            return;

        var blend = SectionBlend.Find([.. tabs.Take(sectionCount).Select(tab => Scroller.HeightAboveView(tab.Target!))], SelectedThreshold);
        for (var i = 0; i < sectionCount; i++)
            tabs[i].Show(blend.WeightOf(i), float.Lerp(UnselectedScale, 1f, blend.WeightOf(i)));
    }
}
