using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using Lattix.Saving;
using PDLX.Menu;

namespace PDLX.RaceEvents;

/// <summary>How seldom an event is offered.</summary>
public sealed class RaceEventRarity : DataAsset
{
    /// <summary>How often events of this rarity are dealt, beside the weights of the others.</summary>
    public float Weight { get; set; } = 1f;

    /// <summary>Added to those of each event of this rarity.</summary>
    public RewardData Rewards { get; set; } = new();

    public AssetReference<Sprite>? Image { get; set; }

    public void LoadImage(Image image) => ImageUtil.LoadSpriteWithFade(Image, image, ImageUtil.ItemFadeSeconds);
}
