using Engine.Injection;
using Engine.UI;
using Engine.UI.Graphics;
using Lattix.Actions;
using Lattix.DependencyInjection;
using PDLX.GameData;
using PDLX.Kit.Dragging;
using PDLX.Menu.Garage.Model;
using PDLX.StateMachine.GaragePage;

namespace PDLX.Menu.Garage.PartList;

/// <summary>While a card of the part list is dragged, previews its stats and ability and lights the slot that takes it.</summary>
public sealed class GaragePartListDragRegistry : Component, IInjectOnLoad
{
    /// <summary>The cards are pooled and live as long as this component, so each is subscribed to once.</summary>
    private readonly HashSet<DraggableImage> watched = [];

    private Drag? current;
    private (Drag Drag, long Frame)? lastLongDrag;

    public required PartListPanel PartListPanel { get; init; }

    /// <summary>Holds the slots of the car and of its parts.</summary>
    public required SceneObject EquippedPartSlotsRoot { get; init; }

    public required CanvasGroup AbilityMessageCanvasGroup { get; init; }

    public required Label AbilityMessageText { get; init; }

    public float AbilityMessageFadeDuration { get; init; } = 0.2f;

    /// <summary>A shorter drag still counts as a click.</summary>
    public float DragCancelThresholdSeconds { get; init; } = 0.25f;

    private IEnumerable<GarageEquippedPartDropSlot> Slots =>
        EquippedPartSlotsRoot.GetComponentsInChildren<GarageEquippedPartDropSlot>(includeInactive: true);

    [InjectedProperty]
    private GarageController Garage { get; set; } = null!;

    [InjectedProperty]
    private VehiclePartManagementController Parts { get; set; } = null!;

    [InjectedProperty]
    private EditCarState EditCarState { get; set; } = null!;

    /// <summary>Whether a click on this part in this frame is only the end of a drag.</summary>
    public bool WasRecentlyDragged(VehiclePartInstanceData? part) =>
        (current is not null && current.Part == part && IsLong(current))
        || (lastLongDrag is { } ended && ended.Drag.Part == part && ended.Frame == Clock.FrameCount);

    /// <summary>Also ends a drag in progress, whose card may now show another part.</summary>
    public void RefreshSubscriptions()
    {
        OnPartListDragEnded();
        foreach (var image in PartListPanel.View.Cards.Select(static card => card.GetComponent<DraggableImage>()!).Where(watched.Add))
        {
            image.DragStarted += () => OnPartListDragStarted((VehiclePartInstanceData)image.Payload!);
            image.DragEnded += OnPartListDragEnded;
        }
    }

    protected override void Start()
    {
        PartListPanel.AfterPopulatePartList += RefreshSubscriptions;
        RefreshSubscriptions();
        EditCarState.RegisterDragRegistry(this);
    }

    protected override void OnDestroyed()
    {
        EditCarState.UnregisterDragRegistry(this);
        if (current is not null)
            Garage.PreviewPart(null);
    }

    private bool IsLong(Drag drag) => Clock.Time - drag.StartTime > DragCancelThresholdSeconds;

    private void OnPartListDragStarted(VehiclePartInstanceData part)
    {
        // The details would cover the previewed stats and the last slots.
        PartListPanel.PartManagementPanel.Close();
        current = new Drag(part, Clock.Time);
        AbilityMessageText.Text = Parts.GetPartViewModel(part).AbilityDescription;
        FadeAbilityMessage(AbilityMessageText.Text.Length > 0 ? 1f : 0f);
        foreach (var slot in Slots)
            slot.SetDropTargetHighlight(part, dragging: true);
        if (part.Part is not VehicleBody)
            Garage.PreviewPart(part);
    }

    private void OnPartListDragEnded()
    {
        if (current is null)
            return;

        lastLongDrag = IsLong(current) ? (current, Clock.FrameCount) : null;
        current = null;
        Garage.PreviewPart(null);
        FadeAbilityMessage(0f);
        foreach (var slot in Slots)
            slot.ClearDropTargetHighlight();
    }

    private void FadeAbilityMessage(float targetAlpha)
    {
        var runner = this.GetActionRunner();
        runner.RemoveAllActions();
        runner.AddAction(new FadeAction(AbilityMessageCanvasGroup, AbilityMessageFadeDuration, targetAlpha));
    }

    private sealed record Drag(VehiclePartInstanceData Part, double StartTime);
}
