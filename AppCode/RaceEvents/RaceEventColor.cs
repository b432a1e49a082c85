using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using Lattix.Util.VKS;
using PDLX.Menu;

namespace PDLX.RaceEvents;

/// <summary>Groups events by how they look and what they pay.</summary>
public sealed class RaceEventColor : DataAsset
{
    public Color Color { get; set; }

    public AssetReference<Sprite>? Frame { get; set; }

    public AssetReference<Sprite>? Background { get; set; }

    /// <summary>Added to those of each event of this colour.</summary>
    public SpeculativeReward[] SpeculativeRewards { get; set; } = [];

    /// <summary>A formula that transforms the event's offer "weight".</summary>
    public SerializableExpression? OfferConditionModifier { get; set; }

    public void LoadFrame(Image image) => ImageUtil.LoadSpriteWithFade(Frame, image, ImageUtil.ItemFadeSeconds);

    public void LoadBackground(Image image) => ImageUtil.LoadSpriteWithFade(Background, image, ImageUtil.ItemFadeSeconds);
}
