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

    public void OnScrolled(Vector2 position) => RefreshSelection();

    public void RefreshSelection()
    {
        var blend = SectionBlend.Find([.. Sections.Select(tab => Scroller.HeightAboveView(tab.Target))], SelectedThreshold);
        Indicator.AnchoredPosition = Vector2.Lerp(
            Sections[blend.From].Rect.AnchoredPosition,
            Sections[blend.To].Rect.AnchoredPosition,
            blend.Share
        );
        for (var i = 0; i < Sections.Length; i++)
            Sections[i].Show(blend.WeightOf(i), float.Lerp(UnselectedScale, SelectedScale, blend.WeightOf(i)));
    }
}
