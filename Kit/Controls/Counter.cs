using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit.Motion;

namespace PDLX.Kit.Controls;

/// <summary>How much the player has of a currency.</summary>
public sealed class Counter : UiComponent
{
    public required CountingText Amount { get; set; }

    public required Image Icon { get; set; }

    /// <summary>The optional "+" button.</summary>
    public GameButton? More { get; set; }

    /// <summary>Pulses the counter, as when a coin lands.</summary>
    public void Pulse() => SceneObject.GetOrAddComponent<Punch>().Play();
}
