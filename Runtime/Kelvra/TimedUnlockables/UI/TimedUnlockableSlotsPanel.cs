/*
 * Keeps one active slot view per entry of the model's slot list, each copied from the template
 * into the container. Start builds the first set and every later OnEnabled rebuilds it, both
 * through RefreshCrateSlots. Each view knows its slot only by index.
 */
using Engine.Injection;
using Lattix.DependencyInjection;

namespace Lattix.Kelvra.TimedUnlockables.UI;

/// <summary>Shows a copy of the slot template for each slot. The copies are made anew whenever the panel appears.</summary>
public abstract class TimedUnlockableSlotsPanel<T, TModel, TController> : Component, IInjectOnLoad
    where T : class, ITimedUnlockable
    where TModel : TimedUnlockSlotModel<T>
    where TController : TimedUnlockSlotController<T, TModel>
{
    private readonly List<TimedUnlockableSlotView<T, TModel, TController>> slotViews = [];
    private bool hasStarted;

    public required SceneObject SlotsContainer { get; init; }

    /// <summary>The inactive view that every slot's view is copied from.</summary>
    public required TimedUnlockableSlotView<T, TModel, TController> SlotTemplate { get; init; }

    /// <summary>
    /// This is the live list, not a copy: a refresh empties and refills it, so views taken from it
    /// earlier may be discarded.
    /// </summary>
    public IReadOnlyList<TimedUnlockableSlotView<T, TModel, TController>> Views => slotViews;

    [InjectedProperty]
    protected TController Controller { get; private set; } = null!;

    [InjectedProperty]
    protected TModel Model { get; private set; } = null!;

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    protected override void Start()
    {
        hasStarted = true;
        RefreshCrateSlots();
    }

    protected override void OnEnabled()
    {
        // Skips an enable that comes before Start, which would otherwise build the slots twice.
        if (hasStarted)
            RefreshCrateSlots();
    }

    protected virtual void RefreshCrateSlots()
    {
        // A view may already have been destroyed elsewhere, so only living ones are discarded.
        foreach (var view in slotViews.Where(static view => view.IsAlive()))
            view.SceneObject.Discard();

        slotViews.Clear();
        for (var index = 0; index < Model.GetSlots().Count; index++)
        {
            var view = DI.Instantiate(SlotTemplate, SlotsContainer)!;
            // The template is inactive, so its copy has to be switched on.
            view.SceneObject.IsActive = true;
            view.Initialize(index);
            slotViews.Add(view);
        }
    }
}
