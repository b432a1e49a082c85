using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using PDLX.Menu;

namespace PDLX.GameData;

/// <summary>The maker of a part.</summary>
public sealed class Brand : DataAsset
{
    public string DisplayName { get; set; } = "";

    /// <summary>The name of the text icon that shows the logo.</summary>
    public string LogoTextSprite { get; set; } = "";

    public AssetReference<Sprite>? Logo { get; set; }

    /// <summary>Further words with which the part search finds the brand's parts.</summary>
    public List<string> SearchableKeywords { get; set; } = [];

    public void LoadLogo(Image image) => ImageUtil.LoadSpriteWithFade(Logo, image, ImageUtil.ItemFadeSeconds);
}
