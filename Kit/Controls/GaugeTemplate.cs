/*
 * Assembles the gauge from pictures scaled by one factor, the height of the place over that of the
 * face, so the place should have the proportions of the face. The perfect zone and the needle hang
 * on pivots at the left edge, and the returned GaugeFace exposes these for other code to turn.
 */
using Engine.UI.Graphics;
using PDLX.Kit.Pictures;

namespace PDLX.Kit.Controls;

/// <summary>Builds the engine speed gauge.</summary>
public static class GaugeTemplate
{
    private const int UsualMarks = 9;

    /// <summary>
    /// The stops at 0.92 and 0.921 lie so close together that green turns to orange in a hard edge
    /// instead of a blend.
    /// </summary>
    private static readonly Gradient UsualBands = new(
        new GradientStop(0f, Color.FromHex(0x1B2254)),
        new GradientStop(0.12f, Color.FromHex(0x3A54A6)),
        new GradientStop(0.55f, Color.FromHex(0x4CA35E)),
        new GradientStop(0.72f, Color.FromHex(0x3BF296)),
        new GradientStop(0.92f, Color.FromHex(0x3BF296)),
        new GradientStop(0.921f, Color.FromHex(0xFF8000)),
        new GradientStop(1f, Color.FromHex(0xFF3A1F))
    );

    /// <summary>Adds the gauge, with its pivot in the middle of the place's left edge.</summary>
    public static GaugeFace AddGauge(this SceneObject place)
    {
        place.Name = "Gauge";
        place.Fill().AddPicture(GaugeSprites.Ground);
        var scale = Placement.WindowArea(place.Rect).Height / GaugeSprites.FaceSize.Y;
        var band = place.Inside(Edge.Left, GaugeSprites.BandSize.X * scale, GaugeSprites.BandSize.Y * scale).AddPicture(GaugeSprites.Band);
        band.Gradient = UsualBands;
        // The array counts from 0, so 9 marks are entry 8.
        var marks = place.Fill().AddPicture(GaugeSprites.Marks[UsualMarks - 1]);

        var pivot = AddPivot(place, "Perfect zone", 1f);
        // The offset from the pivot acts as a radius: turning the pivot carries the zone along the
        // scale.
        var zone = pivot.Inside(Edge.Left, GaugeSprites.PerfectZone.Size.X * scale, 80f * scale, (GaugeSprites.InnerRadius - 7f) * scale);
        zone.AddComponent(
            new Image
            {
                Sprite = GaugeSprites.PerfectZone,
                Color = Palette.SignalGreen,
                IsHitTarget = false,
            }
        );
        zone.AddComponent(new BentZone { Zone = zone.Rect });
        var needle = AddPivot(place, "Needle", GaugeSprites.Needle.Size.Y * scale);
        // Widens the 1 unit pivot to the needle's full length; its left end stays the turning
        // point.
        needle.Rect.SizeDelta = GaugeSprites.Needle.Size * scale;
        needle.AddPicture(GaugeSprites.Needle);
        return place.AddComponent(
            new GaugeFace
            {
                Band = band,
                Marks = marks,
                Needle = needle.Rect,
                PerfectPivot = pivot.Rect,
                PerfectZone = zone.GetComponent<Image>()!,
            }
        );
    }

    private static SceneObject AddPivot(SceneObject place, string name, float height)
    {
        var pivot = place.Inside(Edge.Left, 1f, height);
        pivot.Name = name;
        return pivot;
    }
}
