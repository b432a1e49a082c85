using Engine.UI.Controls;

namespace PDLX.Menu.Dialogs;

/// <summary>A panel with a long text, which always opens at its top.</summary>
public sealed class ReadingPanel : Component
{
    public required ScrollView List { get; init; }

    public void Show()
    {
        List.StopMovement();
        List.Content!.AnchoredPosition = Vector2.Zero;
        SceneObject.IsActive = true;
    }
}
