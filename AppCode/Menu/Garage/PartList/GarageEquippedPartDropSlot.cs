/*
 * Equips a part when its card is dropped here. GaragePartListDragRegistry calls
 * SetDropTargetHighlight when a drag starts and ClearDropTargetHighlight when it ends. The
 * highlight and OnDrop both ask Accepts, so a lit slot and a successful drop follow the same rule.
 */
using Engine.Injection;
using Engine.UI.Animation;
using Engine.UI.Events;
using Lattix.DependencyInjection;
using PDLX.GameData;
using PDLX.Kit.Dragging;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Parts;

namespace PDLX.Menu.Garage.PartList;

/// <summary>Equips a part or car that is dropped on the slot of its type.</summary>
public sealed class GarageEquippedPartDropSlot : Component, IInjectOnLoad, IDropHandler
{
    internal const string DropTargetActive = "DropTargetActive";

    public required VehiclePartSelectionButton PartButton { get; init; }

    public required Animator Highlight { get; init; }

    /// <summary>That of the slot's card, unless another is set.</summary>
    [NotSerialized]
    public VehiclePartType? PartType
    {
        // Resolved at each read, so the slot follows its card's type until a value is set; setting
        // null restores that.
        get => field ?? PartButton.PartType;
        set;
    }

    [InjectedProperty]
    private VehiclePartManagementController Parts { get; set; } = null!;

    public void SetDropTargetHighlight(VehiclePartInstanceData draggedPart, bool dragging) =>
        Highlight.SetBool(DropTargetActive, dragging && Accepts(draggedPart));

    public void ClearDropTargetHighlight() => Highlight.SetBool(DropTargetActive, false);

    public void OnDrop(PointerEvent pointer)
    {
        if (pointer.DragHandler?.GetComponent<DraggableImage>() is not { Payload: VehiclePartInstanceData part } image || !Accepts(part))
            return;

        Parts.EquipPart(part);
        image.ConsumeDroppedImage();
    }

    /// <summary>
    /// An equipped part is refused, so dropping it neither equips it again nor consumes the image.
    /// </summary>
    private bool Accepts(VehiclePartInstanceData part) => part.Part.PartType == PartType && !Parts.IsEquippedPart(part);
}
