using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using PDLX.Menu;

namespace PDLX.GameData;

/// <summary>Who makes a part.</summary>
public sealed class Brand : DataAsset
{
    public string DisplayName { get; set; } = "";

    /// <summary>The icon that shows the logo within texts.</summary>
    public string LogoTextSprite { get; set; } = "";

    public AssetReference<Sprite>? Logo { get; set; }

    /// <summary>Words that also find the brand's parts.</summary>
    public List<string> SearchableKeywords { get; set; } = [];

    public void LoadLogo(Image image) => ImageUtil.LoadSpriteWithFade(Logo, image, ImageUtil.ItemFadeSeconds);
}
