using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using Lattix.Actions;
using Lattix.Util.Content;

namespace PDLX.Menu;

public static class ImageUtil
{
    /// <summary>How long the pictures of catalogue items take to appear.</summary>
    public const float ItemFadeSeconds = 0.1f;

    /// <summary>Shows a sprite once it is there. One that was there already appears without a fade; without one the image stays invisible.</summary>
    public static void LoadSpriteWithFade(AssetReference<Sprite>? sprite, Image image, float fadeDuration)
    {
        image.GetActionRunner().RemoveAllActions();
        image.Color = image.Color.WithAlpha(0f);
        if (sprite is not { IsValid: true })
            return;

        var requestedAt = World.Current.Clock.FrameCount;
        ContentLoaderHelper.LoadSprite(
            sprite,
            image,
            loaded =>
            {
                if (loaded is null || !image.IsAlive())
                    return;

                if (World.Current.Clock.FrameCount > requestedAt + 1)
                    image.AddAction(new FadeAction(image, fadeDuration, 1f));
                else
                    image.Color = image.Color.WithAlpha(1f);
            }
        );
    }
}
