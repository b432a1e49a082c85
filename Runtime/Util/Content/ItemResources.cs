using Engine.Drawing;

namespace Lattix.Util.Content;

/// <summary>What an item's template shows of it in lists.</summary>
public sealed class ItemResources : ResourceScript
{
    private const int IconIndex = 0;

    public Sprite? Icon
    {
        get => FetchItem<Sprite>(IconIndex);
        set => StoreItem(IconIndex, value);
    }
}
