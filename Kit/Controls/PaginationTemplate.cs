/*
 * Fills a place with a row of a back button, a page number, an ellipsis and a next button, and
 * hands them to a PaginationBar. The number and the ellipsis serve the bar as prefabs, so both are
 * switched off here. The arrows are bound last, because their handlers are methods of the bar.
 */
using Engine.Text;
using Engine.UI.Layout;

namespace PDLX.Kit.Controls;

public static class PaginationTemplate
{
    /// <summary>Square buttons as high as the place, against its right edge.</summary>
    public static PaginationBar AddPagination(this SceneObject place)
    {
        // Read once, so the place needs its final height before this call.
        var size = MathF.Round(Placement.WindowArea(place.Rect).Height);
        place.Name = "Pages";
        place.StackAcross(4f, Alignment.MiddleRight);
        var previous = place.Cell(size, size).AddIconButton("back");
        var number = place.Cell(size, size).AddButton("", ButtonStyle.PageNumber);
        number.GetComponent<HorizontalGroup>()!.Padding = default;
        var ellipsis = place.Cell(size, size);
        ellipsis.AddText("...", Lettering.Value with { Wraps = false }, Palette.Steel, HorizontalAlignment.Center);
        var next = place.Cell(size, size).AddIconButton("next");
        number.SceneObject.IsActive = ellipsis.IsActive = false;

        var bar = place.AddComponent(
            new PaginationBar
            {
                PreviousPageButton = previous.Button,
                NextPageButton = next.Button,
                PageNumberButtonPrefab = number.Button,
                EllipsisPrefab = ellipsis,
            }
        );
        previous.Clicked.Bind(bar.GoToPreviousPage);
        next.Clicked.Bind(bar.GoToNextPage);
        return bar;
    }
}
