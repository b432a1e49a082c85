using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using PDLX.Menu;

namespace PDLX.RaceEvents;

/// <summary>How seldom an event is offered.</summary>
public sealed class RaceEventRarity : DataAsset
{
    /// <summary>The lower, the rarer.</summary>
    public float Weight { get; set; } = 1f;

    public AssetReference<Sprite>? Image { get; set; }

    public void LoadImage(Image image) => ImageUtil.LoadSpriteWithFade(Image, image, ImageUtil.ItemFadeSeconds);
}
