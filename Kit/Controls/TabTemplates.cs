/*
 * Builds a tab on a given object from a transparent image, a surface with text and an optional
 * icon, a Toggle and the Tab component that later redraws it from the toggle's state. Both public
 * methods end in the private AddTab; a strip tab differs in having no resting background and in
 * growing by a share of its own height when chosen. TakeTurns has to run on the row or column
 * before tabs are added below it, because AddTab looks up the ToggleGroup while building and
 * throws without one.
 */
using Engine.Drawing;
using Engine.Text;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.Kit.Sounds;

namespace PDLX.Kit.Controls;

public static class TabTemplates
{
    private const float TextShare = 0.42f;
    private const float NavigationGrowth = 0.24f;

    private static readonly ControlLook Look = new() { Hover = new StateLook { Tint = new Color(1.25f, 1.25f, 1.25f) } };

    /// <summary>A tab of a row or column that <see cref="TakeTurns"/>.</summary>
    /// <param name="icon">Stands above the title.</param>
    public static Tab AddTab(this SceneObject place, string title, bool isChosen = false, string? icon = null) =>
        AddTab(place, title, isChosen, icon, Surfaces.Tab, 0f);

    /// <summary>A tab of the strip at the window's lower edge; the chosen one rises out of it.</summary>
    public static Tab AddNavigationTab(this SceneObject place, string title, string icon, bool isChosen = false) =>
        AddTab(place, title, isChosen, icon, null, Placement.WindowArea(place.Rect).Height * NavigationGrowth);

    /// <summary>Groups the tabs inside, so that exactly one is selected.</summary>
    public static SceneObject TakeTurns(this SceneObject group)
    {
        group.AddComponent<ToggleGroup>();
        return group;
    }

    private static Tab AddTab(SceneObject place, string title, bool isChosen, string? icon, Sprite? resting, float growth)
    {
        place.Name = title;
        place.AddComponent(new Image { Color = Color.Clear });
        var surface = place.Fill().AddSurface(Surfaces.ChosenTab, leans: true);
        // Leaves pointer hits to the transparent image on the tab's own object, where the toggle
        // sits.
        surface.IsHitTarget = false;
        var height = Placement.WindowArea(place.Rect).Height;
        // A tab 50 high gets text size 21 without an icon, but 12 with one, where 18 is the limit.
        var size = MathF.Round(icon is null ? height * TextShare : Math.Min(height * 0.24f, 18f));
        // The lower bound never exceeds the upper one: at height 30 with an icon the size is 7, so
        // the range is 7 to 7 instead of 11 to 7.
        var style = Lettering.Display(size) with { AutoSize = (Math.Min(11f, size), size), Wraps = false };
        var text = surface
            .SceneObject.Fill(10f, 0f, 10f, icon is null ? 0f : height * 0.46f)
            .AddText(title, style, null, HorizontalAlignment.Center);
        var toggle = place.AddComponent(
            new Toggle
            {
                TargetGraphic = surface,
                Look = Look,
                Group =
                    place.GetComponentInParent<ToggleGroup>()
                    ?? throw new InvalidOperationException(
                        $"The tab '{title}' stands in no group; call {nameof(TakeTurns)} on its row or column."
                    ),
            }
        );
        toggle.SetSilently(isChosen);
        place.AddComponent<ButtonClickSound>();
        return place.AddComponent(
            new Tab
            {
                Toggle = toggle,
                Surface = surface,
                Title = text,
                Resting = resting,
                Growth = growth,
                Icon = icon is null
                    ? null
                    : surface.SceneObject.Inside(Edge.Center, height * 0.34f, height * 0.34f, 0f, height * 0.15f).AddIcon(icon),
            }
        );
    }
}
