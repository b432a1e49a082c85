using Engine.UI.Events;

namespace Engine.UI;

/// <summary>What all canvases of a world share.</summary>
public sealed class UiSystem
{
    public EventSystem Events { get; } = new();
}
