using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;

namespace PDLX.Menu.Widgets;

/// <summary>Loads a sprite from the content into the image on its object.</summary>
public sealed class ContentImageSetter : Component
{
    public required AssetReference<Sprite> Sprite { get; set; }

    protected override void Start() => ImageUtil.LoadSpriteWithFade(Sprite, GetComponent<Image>()!, fadeDuration: 0f);
}
