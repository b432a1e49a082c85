using Engine.Text;
using Engine.UI.Events;

namespace Engine.UI;

/// <summary>What all canvases of a world share.</summary>
public sealed class UiSystem
{
    /// <summary>Measures and places the texts of all labels.</summary>
    public ITextEngine Text { get; set; } = null!;

    public EventSystem Events { get; } = new();
}
