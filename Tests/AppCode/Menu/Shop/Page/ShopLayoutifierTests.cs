/*
 * Lays out six cards of different widths with ShopLayoutifier and compares their positions and the
 * resulting page height.
 */
using Engine.UI.Layout;
using PDLX.Menu.Shop.Page;

namespace Tests.AppCode.Menu.Shop.Page;

public class ShopLayoutifierTests
{
    [Fact]
    public void Cards_form_centred_rows_and_a_wide_one_stands_alone()
    {
        using var test = new TestWorld();
        var page = test.Scene.CreateUi("Page");
        var layout = page.AddComponent(new ShopLayoutifier { Spacing = new Vector2(10f), Padding = new Padding(0, 0, 5, 20) });
        layout.Rect.SetSize(new Vector2(400f, 0f));
        var cards = Array.ConvertAll(
            (float[])[100f, 100f, 100f, 100f, 200f, 50f],
            width =>
            {
                var card = SceneObject.CreateUi("Card", page);
                card.Rect.SetSize(new Vector2(width, width / 2f));
                return card.Rect;
            }
        );

        layout.Refresh();

        // Three cards need 3 * 100 + 2 * 10 = 320 of 400, and a fourth would need 430. The card of
        // 200 gets its own row although a neighbour would fit. Heights are half the widths, so the
        // rows start at 5, 65, 125 and 235.
        Assert.Equal(
            [new(-110f, -5f), new(0f, -5f), new(110f, -5f), new(0f, -65f), new(0f, -125f), new(0f, -235f)],
            cards.Select(static card => card.AnchoredPosition)
        );
        Assert.Equal(5f + 50f + 10f + 50f + 10f + 100f + 10f + 25f + 20f, layout.Rect.Size.Y);
    }
}
