/*
 * Fills an object with a leaning toast surface and the parts on top of it. AddToast returns its
 * label, while AddProgressToast returns a component that only holds references to its parts.
 * Nothing here moves or hides a toast or advances its bar; that is up to the caller, who also
 * supplies the picture and the count, which start empty.
 */
using Engine.Text;
using Engine.UI;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

/// <summary>The parts of a toast that shows how far something has come.</summary>
public sealed class ProgressToast : UiComponent
{
    public required Label Title { get; set; }

    public required Label Count { get; set; }

    public required Image Picture { get; set; }

    public required ProgressBar Bar { get; set; }
}

/// <summary>Short notices at the lower edge of the window.</summary>
public static class ToastTemplates
{
    /// <param name="text">May name icons: "Insufficient 🎲 Dice!".</param>
    public static Label AddToast(this SceneObject place, string text)
    {
        place.AddSurface(Surfaces.Toast, leans: true);
        return place
            .Fill(left: 20f, right: 20f)
            .AddText(text, Lettering.Value with { Size = 18f, AutoSize = (12f, 18f) }, null, HorizontalAlignment.Center);
    }

    public static ProgressToast AddProgressToast(this SceneObject place, string title)
    {
        place.AddSurface(Surfaces.Toast, leans: true);
        var style = Lettering.Value with { Size = 17f, Wraps = false };
        // Title and count share one area and are kept apart only by alignment, so together they
        // must fit on a line. The picture ends at 132, 18 before that area.
        return place.AddComponent(
            new ProgressToast
            {
                Picture = place.Inside(Edge.Left, 104f, 48f, 28f).AddPicture(null),
                Title = place.Fill(left: 150f, bottom: 26f, right: 32f).AddText(title, style),
                Count = place.Fill(left: 150f, bottom: 26f, right: 32f).AddText("", style, null, HorizontalAlignment.Right),
                Bar = place.Strip(15f, 13f, 150f, 32f).AddProgressBar(),
            }
        );
    }
}
