using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.GameData;
using PDLX.Kit.Dragging;

namespace PDLX.Menu.Garage.Crew;

/// <summary>The place of one crew member in the grid: locked, empty while the member is on duty, or ready to be dragged.</summary>
public sealed class CrewMemberGridEntry : UiComponent, IDraggable
{
    private Action<CrewMemberGridEntry>? onSelect;
    private Action<CrewMemberGridEntry>? onDoubleClick;

    public required Image IconImage { get; init; }

    /// <summary>Holds the icon; shown only with a member.</summary>
    public required Button SelectButton { get; init; }

    public required SceneObject LockedOverlay { get; init; }

    public required SceneObject SelectionFrame { get; init; }

    public required DraggableImage DraggableImage { get; init; }

    public CrewMember? Crew { get; private set; }

    public RectTransform DragSourceRect => Rect;

    public bool CanBeginDrag() => Crew is not null;

    public object? GetDragPayloadForDrop() => Crew;

    /// <param name="onDoubleClick">Called for a click on the cell while it is selected, however much later.</param>
    public void Initialize(CrewMember? crew, bool isLocked, Action<CrewMemberGridEntry> onSelect, Action<CrewMemberGridEntry> onDoubleClick)
    {
        this.onSelect = onSelect;
        this.onDoubleClick = onDoubleClick;
        LockedOverlay.IsActive = isLocked;
        SelectButton.SceneObject.IsActive = crew is not null;
        SelectButton.SceneObject.Name = crew?.ID ?? "Empty";
        if (crew != Crew)
        {
            Deselect();
            crew?.LoadIcon(IconImage);
        }

        Crew = crew;
    }

    public void OnClick()
    {
        var wasSelected = SelectionFrame.IsActive;
        SelectionFrame.IsActive = true;
        (wasSelected ? onDoubleClick : onSelect)?.Invoke(this);
    }

    public void Deselect() => SelectionFrame.IsActive = false;
}
