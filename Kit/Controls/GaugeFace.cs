using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit.Pictures;

namespace PDLX.Kit.Controls;

/// <summary>The parts of the engine speed gauge. The band runs from blue to red until other code colours it.</summary>
public sealed class GaugeFace : UiComponent
{
    public required Image Band { get; set; }

    /// <summary>The scale; its sprite is one of <see cref="GaugeSprites.Marks"/>.</summary>
    public required Image Marks { get; set; }

    /// <summary>Turns about its left end, from minus to plus <see cref="GaugeSprites.Sweep"/> degrees.</summary>
    public required RectTransform Needle { get; set; }

    /// <summary>Turns like the needle and carries the perfect zone.</summary>
    public required RectTransform PerfectPivot { get; set; }

    /// <summary>The marker whose height spans the zone in which a shift is perfect.</summary>
    public required Image PerfectZone { get; set; }
}
