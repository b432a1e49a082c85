namespace Lattix.Saving;

/// <summary>Tells the cloud what the player gains and spends, beside the save game itself.</summary>
public interface IInventoryDeltaReport
{
    /// <summary>Leaves the next change out of the report, because it comes from the cloud.</summary>
    void IgnoreNextInventoryDelta();
}
