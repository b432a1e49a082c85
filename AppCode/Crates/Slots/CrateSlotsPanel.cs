using Lattix.Kelvra.TimedUnlockables.UI;

namespace PDLX.Crates.Slots;

/// <summary>The row of crate slots. Waiting crates look ready to start only while no timer runs.</summary>
public sealed class CrateSlotsPanel : TimedUnlockableSlotsPanel<Crate, CrateSlotModel, CrateSlotController>
{
    protected override void Start()
    {
        base.Start();
        Controller.SlotUpdated += OnSlotUpdated;
    }

    protected override void OnDestroyed() => Controller.SlotUpdated -= OnSlotUpdated;

    protected override void RefreshCrateSlots()
    {
        base.RefreshCrateSlots();
        ShowWhetherAnyUnlocks();
    }

    private void OnSlotUpdated(int slotIndex) => ShowWhetherAnyUnlocks();

    private void ShowWhetherAnyUnlocks()
    {
        foreach (var view in Views.OfType<CrateSlotView>())
            view.SetAnyUnlocking(Model.IsAnyUnlocking);
    }
}
