using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using Lattix.Util.Content;

namespace PDLX.Menu.Balances;

/// <summary>One place in a row of rewards: it shows either a text or a picture.</summary>
public sealed class DisplayedReward(Label text, Image icon)
{
    /// <summary>Advances with every change, so that a picture that arrives late is not shown.</summary>
    private int version;

    public string Text
    {
        set
        {
            TurnOff();
            text.Text = value;
            text.SceneObject.IsActive = true;
        }
    }

    public AssetReference<Sprite>? Sprite
    {
        set
        {
            TurnOff();
            var requested = version;
            ContentLoaderHelper.LoadSprite(value, icon, _ => icon.SceneObject.IsActive |= requested == version);
        }
    }

    public void TurnOff()
    {
        version++;
        text.SceneObject.IsActive = false;
        icon.SceneObject.IsActive = false;
    }
}
