using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using Lattix.Util.Content;

namespace PDLX.Menu.Balances;

/// <summary>One place in a row of rewards: it shows a text, a picture or both.</summary>
public sealed class DisplayedReward(SceneObject place, Label text, Image icon)
{
    /// <summary>Advances with every change, so that a picture that arrives late is not shown.</summary>
    private int version;

    public string Text
    {
        set => Show(value, picture: null);
    }

    public AssetReference<Sprite>? Sprite
    {
        set => Show(caption: null, value);
    }

    public void Show(string? caption, AssetReference<Sprite>? picture)
    {
        var requested = ++version;
        place.IsActive = caption is not null || picture is not null;
        text.Text = caption ?? "";
        text.SceneObject.IsActive = caption is not null;
        icon.SceneObject.IsActive = false;
        if (picture is not null)
            ContentLoaderHelper.LoadSprite(picture, icon, _ => icon.SceneObject.IsActive |= requested == version);
    }

    public void TurnOff() => Show(caption: null, picture: null);
}
