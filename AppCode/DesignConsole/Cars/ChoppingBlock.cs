/*
 * Holds a set of marked cars in memory and sets their durability to zero when the race service
 * reports a finished or abandoned race. Marks are not cleared by a break, so a car breaks again
 * after the next race until Mark removes it.
 */
using PDLX.Menu.Garage.Model;
using PDLX.Services;

namespace PDLX.DesignConsole.Cars;

/// <summary>Breaks the marked cars of a save game whenever a race ends or is quit.</summary>
public sealed class ChoppingBlock
{
    /// <summary>
    /// Cars are told apart by object, not by content, so a mark does not carry over to another
    /// object holding the same data.
    /// </summary>
    private readonly HashSet<VehicleInstanceData> cars = new(ReferenceEqualityComparer.Instance);
    private readonly DurabilityController durability;

    public ChoppingBlock(DurabilityController durability, RaceControlService race)
    {
        this.durability = durability;
        race.RaceOver += (_, _, _) => BreakCars();
        race.PlayerQuit += BreakCars;
    }

    public bool Contains(VehicleInstanceData car) => cars.Contains(car);

    public void Mark(VehicleInstanceData car, bool isMarked)
    {
        if (isMarked)
            cars.Add(car);
        else
            cars.Remove(car);
    }

    private void BreakCars()
    {
        foreach (var car in cars)
            durability.SetDurability(car, 0f);
    }
}
