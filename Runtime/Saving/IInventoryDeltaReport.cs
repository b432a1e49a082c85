namespace Lattix.Saving;

/// <summary>Tells the cloud what the player gains and spends, beside the save game itself.</summary>
public interface IInventoryDeltaReport
{
    /// <summary>The next change comes from the cloud, which need not hear of it.</summary>
    void IgnoreNextInventoryDelta();
}
