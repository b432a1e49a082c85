namespace Lattix.GameData;

/// <summary>An entry of the catalogue. Saves, rewards, store contents and remote overrides refer to it by its ID.</summary>
public interface IItem
{
    string ID { get; }
}
