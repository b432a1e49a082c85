using Engine.Assets;

namespace PDLX.RaceEvents;

/// <summary>Groups events by how they look and what they pay.</summary>
public sealed partial class RaceEventColor : DataAsset
{
    public Color Color { get; set; }
}
