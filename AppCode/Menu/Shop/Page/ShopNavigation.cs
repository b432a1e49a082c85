using Engine.Injection;
using Engine.UI;
using Lattix.DependencyInjection;
using PDLX.Menu.Widgets;

namespace PDLX.Menu.Shop.Page;

/// <summary>The strip beside the shop, with a tab for each section. Its indicator follows the scroll position.</summary>
public sealed class ShopNavigation : Component, IInjectOnLoad
{
    private const float ScrollSpeed = 2f;
    private const float SelectedThreshold = 100f;
    private const float UnselectedScale = 0.94f;
    private const float TabStep = 62f;

    private readonly List<ShopSectionTab> tabs = [];
    private IReadOnlyList<ShopSectionHeaderView> targets = [];
    private IReadOnlyDictionary<string, ShopSectionHeaderView>? targetsByHeaderId;

    /// <summary>Stands at the place of the first tab.</summary>
    public required ShopSectionTab TabTemplate { get; init; }

    /// <summary>The amber plate behind the selected tab.</summary>
    public required RectTransform Indicator { get; init; }

    public required ShopScroller Scroller { get; init; }

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    /// <summary>Shows one tab for each header.</summary>
    public void SetRuntimeScrollTargets(IReadOnlyList<ShopSectionHeaderView> headers)
    {
        targets = headers;
        DI.ShowCopies(TabTemplate, tabs, headers.Count);
        foreach (var (index, header) in headers.Index())
        {
            tabs[index].Title.Text = header.Title.Text;
            tabs[index].Rect.AnchoredPosition = PositionOf(index);
        }

        RefreshSelection();
    }

    public void SetHeaderIdToScrollTarget(IReadOnlyDictionary<string, ShopSectionHeaderView> map) => targetsByHeaderId = map;

    /// <returns>False when the page shows no such header.</returns>
    public bool ScrollToHeaderById(string id)
    {
        if (targetsByHeaderId?.GetValueOrDefault(id).OrNone() is not { } header)
            return false;

        Scroller.ScrollToTarget(header.Rect, ScrollSpeed);
        return true;
    }

    public void ButtonClick(ShopSectionTab tab) =>
        Scroller.ScrollToTarget(targets.ElementAtOrDefault(tabs.IndexOf(tab))?.Rect, ScrollSpeed);

    public void OnScrolled(Vector2 position) => RefreshSelection();

    public void RefreshSelection()
    {
        Indicator.SceneObject.IsActive = targets.Count > 0;
        if (targets.Count == 0)
            return;

        var blend = SectionBlend.Find([.. targets.Select(header => Scroller.HeightAboveView(header.Rect))], SelectedThreshold);
        Indicator.AnchoredPosition = Vector2.Lerp(PositionOf(blend.From), PositionOf(blend.To), blend.Share);
        for (var i = 0; i < targets.Count; i++)
            tabs[i].Show(blend.WeightOf(i), float.Lerp(UnselectedScale, 1f, blend.WeightOf(i)));
    }

    private Vector2 PositionOf(int tab) => TabTemplate.Rect.AnchoredPosition - new Vector2(0f, tab * TabStep);
}
