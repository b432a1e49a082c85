/*
 * Builds buttons in two steps. AddEmptyButton puts the surface, the layout, the Button, its click
 * sound and the GameButton on the place, with an empty content row inside; the public methods then
 * fill that row with an icon, a title or a price and store the result on the GameButton. Sizes are
 * taken from the place's height at that moment, so the place needs its final height before a
 * button is added.
 */
using Engine.UI.Controls;
using Engine.UI.Layout;
using PDLX.Kit.Painting;
using PDLX.Kit.Sounds;
using static PDLX.Kit.Sounds.ButtonClickSound;

namespace PDLX.Kit.Controls;

/// <summary>All the game's buttons. Their texts and icons are as large as the height of their place asks for.</summary>
public static class ButtonTemplates
{
    private const float TextShare = 0.4f;
    private const float IconShare = 0.42f;
    private const float SmallestText = 11f;

    /// <param name="icon">Stands before the title.</param>
    public static GameButton AddButton(this SceneObject place, string title, ButtonStyle? style = null, string? icon = null)
    {
        var button = AddEmptyButton(place, title, style ?? ButtonStyle.Default);
        var height = Placement.WindowArea(place.Rect).Height;
        // The icon's cell is added before the title's, which puts it first in the row.
        if (icon is not null)
            button.Icon = button.Content.Cell(height * IconShare, height * IconShare).AddIcon(icon);

        // A height of 50 gives a title of 20 and an icon of 21.
        var size = MathF.Round(height * TextShare);
        // The lower bound must not exceed the upper one: a height of 20 gives size 8, so the range
        // becomes 8 to 8 instead of 11 to 8.
        button.Title = button
            .Content.Cell()
            .AddText(title, Lettering.Display(size) with { AutoSize = (Math.Min(SmallestText, size), size), Wraps = false });
        return button;
    }

    /// <summary>Adds a button that shows only an icon.</summary>
    public static GameButton AddIconButton(this SceneObject place, string icon, ButtonStyle? style = null)
    {
        var button = AddEmptyButton(place, icon, style ?? ButtonStyle.Default, margin: 0);
        var size = MathF.Round(Placement.WindowArea(place.Rect).Height * 0.5f);
        button.Icon = button.Content.Cell(size, size).AddIcon(icon);
        return button;
    }

    /// <summary>Closes a screen or dialog.</summary>
    public static GameButton AddCloseButton(this SceneObject place) => place.AddIconButton("cross").Sounding(ButtonSoundType.Cancel);

    /// <summary>Adds a button that shows only a price.</summary>
    public static GameButton AddPriceButton(this SceneObject place, string icon, int amount)
    {
        var button = AddEmptyButton(place, icon, ButtonStyle.Default);
        var height = Placement.WindowArea(place.Rect).Height;
        button.Price = button.Content.Cell().AddPrice(icon, amount, MathF.Round(height * 0.48f));
        return button;
    }

    private static GameButton AddEmptyButton(SceneObject place, string name, ButtonStyle style, int margin = 14)
    {
        place.Name = name;
        place.AddSurface(style.Surface, leans: true);
        // The padding keeps the content clear of the surface's foot; the cast drops any fraction
        // of its height.
        place.StackAcross(0f, Alignment.MiddleCenter, new Padding(margin, margin, 0, (int)SurfaceSprite.FootHeight));
        var content = place.Cell().StackAcross(10f, Alignment.MiddleCenter);
        content.Name = "Content";
        // Only the content row is the moving part, so icon and title shift together when a state's
        // look has an offset.
        var button = place.AddComponent(new Button { MovingPart = content.Rect, Look = style.Look });
        // ButtonStyle defines no equality of its own, so this compares references: only the shared
        // Spend instance gets the spending sound.
        place.AddComponent(
            new ButtonClickSound { ClickType = style == ButtonStyle.Spend ? ButtonSoundType.Spend : ButtonSoundType.Normal }
        );
        return place.AddComponent(
            new GameButton
            {
                Button = button,
                Content = content,
                Style = style,
            }
        );
    }
}
