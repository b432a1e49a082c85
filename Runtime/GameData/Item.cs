using Engine.Assets;

namespace Lattix.GameData;

/// <summary>The base of everything in the catalogue. Its asset name is its ID.</summary>
public abstract class Item : DataAsset, IItem
{
    private string? id;

    /// <summary>Loads what items name, such as their templates.</summary>
    public static ItemResourceLoader Resources => World.State<ItemResourceLoader>();

    public string ID
    {
        get => id ??= AssetName;
        protected set => id = value ?? AssetName;
    }

    /// <summary>Called once on an item that remote configuration has created.</summary>
    /// <param name="after">The ID of the item that it was put behind, if any.</param>
    public virtual void RuntimeInitialize(string? after) { }
}
