using Engine.UI.Graphics;

namespace PDLX.Menu.Missions;

/// <summary>The line above a section of the missions panel.</summary>
public sealed class MissionHeader : Component
{
    public required Image Icon { get; init; }

    public required Label Title { get; init; }

    /// <summary>Says when the section's missions change.</summary>
    public required Label Time { get; init; }
}
