using Engine.UI;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

/// <summary>One entry of a list.</summary>
public sealed class ListRow : UiComponent
{
    public required Image Surface { get; set; }

    /// <summary>When set, the row is highlighted as having a reward to claim.</summary>
    public bool IsClaimable
    {
        get;
        set
        {
            field = value;
            Surface.Sprite = value ? Surfaces.ClaimableRow : Surfaces.Row;
        }
    }
}

public static class ListRowTemplate
{
    /// <param name="leans">Rows to read stand upright, rows to win something lean.</param>
    public static ListRow AddListRow(this SceneObject place, bool leans = true, bool isClaimable = false) =>
        place.AddComponent(new ListRow { Surface = place.AddSurface(Surfaces.Row, leans), IsClaimable = isClaimable });
}
