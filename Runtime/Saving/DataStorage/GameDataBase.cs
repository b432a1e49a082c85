using Lattix.Badges;
using Lattix.Saving.Serialization;

namespace Lattix.Saving.DataStorage;

/// <summary>All that a save game remembers of the game itself. The game adds its own records.</summary>
[NeverNull]
public class GameDataBase : ReflectionSerializable
{
    private const int RandomLength = 18;

    /// <summary>The same in all copies of a save game.</summary>
    [IgnoreDifferences]
    [IgnoreNonTrivialValue]
    public string SaveID { get; set; } = $"{Guid.NewGuid().ToString()[..RandomLength]}{World.Time.GetLocalNow():s}";

    public ExpirableData Expirables { get; set; } = new();

    public InventoryData Inventory { get; set; } = new();

    public BadgeSaveData Badges { get; set; } = new();
}
