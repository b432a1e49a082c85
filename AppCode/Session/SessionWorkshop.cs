/*
 * Lowers the car's durability after each finished race and restores it in full for one wrench.
 */
using PDLX.Menu.Garage.Model;
using PDLX.Services;

namespace PDLX.Session;

/// <summary>Races wear the car out. A few wrenches lie there to mend it.</summary>
internal sealed class SessionWorkshop : ISelectedCarRepair
{
    private const float WearPerRace = 8f;

    private int wrenches = 3;

    /// <summary>
    /// Twelve races without repair leave 4 of 100; the thirteenth stops at 0 instead of -4.
    /// </summary>
    public SessionWorkshop(RaceControlService race) => race.RaceOver += (_, _, _) => Durability = Math.Max(0f, Durability - WearPerRace);

    public event Action? QuickRepairPerformed;

    public float Durability { get; private set; } = 100f;

    public int MaxDurability => 100;

    public bool CanQuickRepair => wrenches > 0 && Durability < MaxDurability;

    public void QuickRepair(string source)
    {
        // Without this check a full car would use up a wrench.
        if (!CanQuickRepair)
            return;

        wrenches--;
        Durability = MaxDurability;
        QuickRepairPerformed?.Invoke();
    }
}
