/*
 * Links the tabs and the scroll view in both directions. A click scrolls to the tab's section, and
 * each scroll change recomputes the marker from the sections' heights above the view, so clicks
 * need not move the marker themselves.
 */
using Engine.UI;
using PDLX.Menu.Shop;
using PDLX.Menu.Widgets;

namespace PDLX.Menu.Missions;

/// <summary>The tabs beside the missions. Each scrolls to its section, and the marker follows the scroll position.</summary>
public sealed class MissionNavigation : Component
{
    private const float ScrollSpeed = 3f;
    private const float SelectedThreshold = 100f;
    private const float SelectedScale = 1f;
    private const float UnselectedScale = 0.9f;

    public required MissionNavigationTab[] Sections { get; init; }

    public required RectTransform Indicator { get; init; }

    public required ShopScroller Scroller { get; init; }

    public void ButtonClick(MissionNavigationTab tab) => Scroller.ScrollToTarget(tab.Target, ScrollSpeed);

    public void ScrollToSeasons(MissionNavigationTab tab) => ButtonClick(tab);

    public void OnScrolled(Vector2 position) => RefreshSelection();

    public void RefreshSelection()
    {
        // The heights keep the order of Sections, because From and To are used as indexes into it.
        var blend = SectionBlend.Find([.. Sections.Select(tab => Scroller.HeightAboveView(tab.Target))], SelectedThreshold);
        if (blend.From == blend.To)
            SetSelected(Sections[blend.From]);
        else
            ShowSelection(Sections[blend.From], Sections[blend.To], blend.Share);
    }

    public void SetSelected(MissionNavigationTab section) => ShowSelection(section, section, share: 0f);

    /// <param name="share">How far the marker has moved from one tab to the other.</param>
    private void ShowSelection(MissionNavigationTab from, MissionNavigationTab to, float share)
    {
        Indicator.AnchoredPosition = Vector2.Lerp(from.Rect.AnchoredPosition, to.Rect.AnchoredPosition, share);
        foreach (var tab in Sections)
        {
            // At a share of 0.25, the tab being left gets 0.75 and scale 0.975, the next one 0.25
            // and scale 0.925, and the others 0 and 0.9. When both ends are the same tab, the two
            // terms add up to 1.
            var selection = (tab == from ? 1f - share : 0f) + (tab == to ? share : 0f);
            tab.Show(selection, float.Lerp(UnselectedScale, SelectedScale, selection));
        }
    }
}
