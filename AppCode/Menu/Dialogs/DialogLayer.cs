using Engine.UI;
using Lattix.MessageQueue;
using PDLX.FlyingCoins;

namespace PDLX.Menu.Dialogs;

/// <summary>Where the messages of a scene appear: above everything else.</summary>
public static class DialogLayer
{
    private const int SortOrder = 100;

    public static void AddTo(Scene scene)
    {
        var layer = scene.CreateUi("Dialogs");
        layer.AddComponent(new Canvas { SortOrder = SortOrder });
        layer.AddComponent<DialogRoot>();
        CoinTemplates.AddDefaultTarget(layer);
    }
}
