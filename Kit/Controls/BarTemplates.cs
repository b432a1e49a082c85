/*
 * Builds bars from a leaning track with horizontally filled images on top, and hands those images
 * to a ProgressBar or StatBar component. Both templates get their fills from AddFill and differ in
 * what they layer: a flash and a text, or a second fill for a gain.
 */
using Engine.Text;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

/// <summary>Progress and stat bars.</summary>
public static class BarTemplates
{
    private const float TextPerHeight = 0.95f;

    /// <param name="share">Where the bar stands at first, from 0 to 1.</param>
    public static ProgressBar AddProgressBar(this SceneObject place, float share = 0f, string text = "")
    {
        place.Name = "Progress";
        // AddSurface makes an image that blocks the pointer, so this is switched off for the
        // track.
        place.AddSurface(Surfaces.Track, leans: true).IsHitTarget = false;
        var fill = AddFill(place, share);
        fill.Gradient = Palette.Heat;
        // The flash covers the full length whatever the share is, and starts inactive.
        var flash = AddFill(place, 1f);
        flash.SceneObject.Name = "Flash";
        flash.SceneObject.IsActive = false;
        // The text follows the bar's height, measured once here: a height of 20 asks for 19, which
        // is then kept between the sizes of Note and Value.
        var size = Math.Clamp(Placement.WindowArea(place.Rect).Height * TextPerHeight, Lettering.Note.Size, Lettering.Value.Size);
        var label = place
            .Fill()
            .AddText(text, Lettering.Label with { Size = size, Weight = FontWeight.Bold, Wraps = false }, null, HorizontalAlignment.Center);
        (label.SceneObject.Name, label.Look) = ("Text", Lettering.Rim);
        return place.AddComponent(
            new ProgressBar
            {
                Fill = fill,
                Flash = flash,
                Text = label,
            }
        );
    }

    public static StatBar AddStatBar(this SceneObject place, float share = 0f, float gain = 0f)
    {
        place.Name = "Stat";
        place.AddSurface(Surfaces.Track, leans: true).IsHitTarget = false;
        // The gain's fill starts at zero too and is added before the main one, which covers it.
        // With share 0.5 and gain 0.2 it reaches 0.7, and only the stretch from 0.5 to 0.7 shows.
        var more = AddFill(place, share + gain);
        more.Color = Palette.GoLine;
        var fill = AddFill(place, share);
        fill.Color = Palette.Chalk;
        return place.AddComponent(new StatBar { Fill = fill, Gain = more });
    }

    private static Image AddFill(SceneObject bar, float share)
    {
        var place = bar.Fill(1f, 1f, 1f, 1f);
        place.Name = "Fill";
        return place.AddComponent(
            new Image
            {
                LeanDegrees = BasicTemplates.LeanDegrees,
                FillMethod = FillMethod.Horizontal,
                FillAmount = share,
                IsGradientVertical = false,
                IsGradientFilled = true,
                IsHitTarget = false,
            }
        );
    }
}
