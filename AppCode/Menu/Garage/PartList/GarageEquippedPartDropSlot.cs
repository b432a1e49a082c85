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

    public VehiclePartType? PartType => PartButton.PartType;

    [InjectedProperty]
    private VehiclePartManagementController Parts { get; set; } = null!;

    /// <param name="draggedPart">Null clears the highlight.</param>
    public void SetDropTargetHighlight(VehiclePartInstanceData? draggedPart) => Highlight.SetBool(DropTargetActive, Accepts(draggedPart));

    public void OnDrop(PointerEvent pointer)
    {
        if (pointer.DragHandler?.GetComponent<DraggableImage>() is not { Payload: VehiclePartInstanceData part } image || !Accepts(part))
            return;

        Parts.EquipPart(part);
        image.ConsumeDroppedImage();
    }

    private bool Accepts(VehiclePartInstanceData? part) =>
        part is not null && part.Part.PartType == PartType && !Parts.IsEquippedPart(part);
}
