/*
 * Puts a picture from a loaded address on the Image of the component's object. ApplyImage shows
 * the fallback picture at once and starts the load. The result later passes through SetUpImage,
 * which either copies a UI template into the object or has ExtractSprite find a sprite in what was
 * loaded. Both the fallback and the loaded sprite go through Show, which sizes the layout,
 * activates the object and hands an owned picture to DestroyableTexture. That component frees the
 * picture when the next one takes its place.
 */
using Engine.Drawing;
using Engine.Rendering;
using Engine.Rendering.Materials;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using Lattix.Util.Content;

namespace Lattix.Util.UI;

/// <content>The picture, which may have to be loaded first.</content>
public sealed partial class ConfigurableUIComponent
{
    /// <summary>
    /// When one of these is set, Show leaves the sizes of an existing layout element alone instead
    /// of taking them from the sprite.
    /// </summary>
    private static readonly string[] SizeKeys = ["MinHeight", "MinWidth", "PreferredWidth", "PreferredHeight"];

    private static string? ReadImageAddress(UiSettings settings) => settings.Text("ImageURL", "ImageURLGenerator", null);

    /// <summary>Starts on the next frame, so that the callback never runs before the request has returned.</summary>
    private static void Load(string address, Action<URLLoadResult> callback) =>
        ThreadingUtil.Instance.RunLater(() => ThreadingUtil.Instance.RunLater(Loader.PerformTask(address, result => callback(result))));

    private void ApplyImage(UiSettings settings, Action<Image?>? imageSetupCallback, Func<bool>? imageLoadedCheck)
    {
        var image = GetComponent<Image>();
        if (image is not null)
        {
            // Tint and aspect are applied before the address is looked at, so they can be changed
            // without loading a picture.
            image.Color = settings.Color("ImageColor", image.Color);
            image.PreservesAspect = settings.Flag("PreserveAspect", image.PreservesAspect);
        }

        if (image is null || ReadImageAddress(settings) is not { Length: > 0 } address)
        {
            // Null tells the caller that no load was started, either for want of an Image or
            // because the address is null or empty.
            imageSetupCallback?.Invoke(null);
            return;
        }

        // Must be read before the fallback is shown, because that replaces the sprite whose
        // borders are the starting values.
        var border = ReadBorder(settings, image.Sprite?.Border ?? default);
        if (settings.Flag("DeactivateImage", true))
            SceneObject.IsActive = false;
        // A fallback that is not null activates the object again straight away, so the hiding
        // above lasts until the load ends only where there is no fallback.
        Show(image, FallbackImage, isOwned: false, settings);
        Load(
            address,
            result =>
            {
                // Without a check the comparison is null == false, which does not hold, so the
                // result is used. A check that returns false drops the result and the callback
                // too.
                if (imageLoadedCheck?.Invoke() == false)
                    return;

                SetUpImage(image, result, border, settings);
                // Runs even when the load brought nothing and SetUpImage left the fallback in
                // place.
                imageSetupCallback?.Invoke(image);
            }
        );
    }

    /// <summary>Only a picture that stretches between borders is followed by another such one.</summary>
    private static Borders ReadBorder(UiSettings settings, Borders current) =>
        current.IsNone
            ? current
            : new Borders(
                settings.Number("ImageBorderLeft", current.Left),
                settings.Number("ImageBorderBottom", current.Bottom),
                settings.Number("ImageBorderRight", current.Right),
                settings.Number("ImageBorderTop", current.Top)
            );

    private static void SetUpImage(Image image, URLLoadResult result, Borders border, UiSettings settings)
    {
        // The image may have been destroyed while the load was running.
        if (!image.IsAlive() || result.Result is null)
            return;

        if (result.Result is SceneObject { IsUi: true } template)
        {
            image.GetComponent<LayoutElement>()?.Destroy();
            template.Copy(image.SceneObject);
            // The Image component stays on the object, so it is made transparent in order not to
            // cover the copied template.
            image.Color = Color.Clear;
            image.SceneObject.IsActive = true;
            return;
        }

        Show(image, ExtractSprite(result.Result, border), result.ThisDestroyableTexture, settings);
    }

    /// <summary>The picture that stands for a thing.</summary>
    private static Sprite? ExtractSprite(object? source, Borders border) =>
        source switch
        {
            Sprite sprite => sprite,
            PaintedTexture { Pixels.Bytes.Length: > 0 } texture => World.Current.Pictures?.CreateSprite(
                texture.Name,
                texture.Pixels,
                border
            ),
            Material material => ExtractSprite(material.MainTexture, border),
            Component component => ExtractSprite(component.SceneObject, border),
            SceneObject thing => thing.GetComponentInChildren<ItemResources>(includeInactive: true)?.Icon
                ?? ExtractSprite(thing.GetComponentInChildren<MeshRenderer>(includeInactive: true)?.Material, border),
            _ => null,
        };

    private static void Show(Image image, Sprite? sprite, bool isOwned, UiSettings settings)
    {
        if (sprite is not null)
        {
            // A sprite of 64 by 32 gives a minimum width of 64 and a minimum height of 32. An
            // object without a layout element gets one even if the settings name sizes.
            var element = image.GetComponent<LayoutElement>();
            if (element is null || !settings.HasAny(SizeKeys))
            {
                element ??= image.SceneObject.AddComponent<LayoutElement>();
                (element.MinWidth, element.MinHeight) = (sprite.Size.X, sprite.Size.Y);
            }

            image.SceneObject.IsActive = true;
        }

        // The new sprite goes in first, because setting Picture below disposes the old one, which
        // the image must no longer show by then.
        image.Sprite = sprite;
        // A shared sprite is recorded as null, which frees an owned predecessor without taking
        // ownership of the shared one.
        if (isOwned || image.GetComponent<DestroyableTexture>() is not null)
            image.SceneObject.GetOrAddComponent<DestroyableTexture>().Picture = isOwned ? sprite : null;
    }

    /// <summary>Frees a picture that only this object shows, as soon as it shows another one or ends.</summary>
    public sealed class DestroyableTexture : Component, IDisposable
    {
        [NotSerialized]
        public Sprite? Picture
        {
            get;
            set
            {
                (field as IDisposable)?.Dispose();
                field = value;
            }
        }

        /// <summary>
        /// Goes through the setter, which frees the picture; a second call finds null and does
        /// nothing.
        /// </summary>
        public void Dispose() => Picture = null;
    }
}
