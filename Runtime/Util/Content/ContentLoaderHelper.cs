using Engine.Assets;
using Engine.Audio;
using Engine.Drawing;
using Engine.Rendering;
using Engine.Rendering.Materials;
using Engine.UI.Graphics;

namespace Lattix.Util.Content;

/// <summary>
/// Loads content into components, and releases it when they are destroyed. A newer load for the same object cancels the older one, unless
/// several are allowed. Content is named by a reference or an address; an empty one does nothing.
/// </summary>
public static class ContentLoaderHelper
{
    /// <param name="callback">Called once the sprite is in place, with null when it could not be loaded.</param>
    /// <param name="cancelCallback">Called instead when a newer load replaces this one or the object is destroyed.</param>
    /// <param name="assignSprite">Lets the image show the sprite.</param>
    public static void LoadSprite(
        AssetReference<Sprite>? assetReference,
        Image image,
        Action<Sprite?>? callback = null,
        Action? cancelCallback = null,
        bool assignSprite = true
    ) => Load(assetReference, image, assignSprite ? sprite => image.Sprite = sprite : null, callback, cancelCallback);

    /// <inheritdoc cref="LoadSprite(AssetReference{Sprite}, Image, Action{Sprite}, Action, bool)"/>
    public static void LoadSprite(
        AssetReference<Sprite>? assetReference,
        SpriteRenderer renderer,
        Action<Sprite?>? callback = null,
        Action? cancelCallback = null
    ) => Load(assetReference, renderer, sprite => renderer.Sprite = sprite, callback, cancelCallback);

    /// <inheritdoc cref="LoadSprite(AssetReference{Sprite}, Image, Action{Sprite}, Action, bool)"/>
    public static void LoadSprite(
        AssetReference<Sprite>? assetReference,
        Component component,
        Action<Sprite?>? callback = null,
        Action? cancelCallback = null,
        bool allowMultiples = false
    ) => Load(assetReference, component, null, callback, cancelCallback, allowMultiples);

    public static void LoadSpriteAtlas(
        AssetReference<SpriteAtlas>? assetReference,
        Component component,
        Action<SpriteAtlas?>? callback = null,
        Action? cancelCallback = null,
        bool allowMultiples = false
    ) => Load(assetReference, component, null, callback, cancelCallback, allowMultiples);

    /// <param name="address">The atlas with the sprite's name in brackets, such as "icons[coin]".</param>
    public static void LoadSpriteAtlasSprite(
        string address,
        Image image,
        Action<Sprite?>? callback = null,
        Action? cancelCallback = null,
        bool assignSprite = true,
        bool allowMultiples = false
    )
    {
        if (address.Split('[', ']') is not [var atlas, var name, _])
            throw new ArgumentException($"Invalid sprite address format: {address}");

        Load<Sprite>(
            $"{atlas}[{name}]",
            image,
            assignSprite ? sprite => image.Sprite = sprite : null,
            callback,
            cancelCallback,
            allowMultiples
        );
    }

    public static void LoadTexture2D(
        AssetReference<Texture>? assetReference,
        Component component,
        Action<Texture?>? callback = null,
        Action? cancelCallback = null
    ) => Load(assetReference, component, null, callback, cancelCallback);

    public static void LoadMaterial(
        AssetReference<Material>? assetReference,
        Component component,
        Action<Material?>? callback = null,
        Action? cancelCallback = null
    ) => Load(assetReference, component, null, callback, cancelCallback);

    public static void LoadAudioClip(
        AssetReference<AudioClip>? assetReference,
        Component component,
        Action<AudioClip?>? callback = null,
        Action? cancelCallback = null,
        bool allowMultiple = false
    ) => Load(assetReference, component, null, callback, cancelCallback, allowMultiple);

    /// <summary>For content of any kind that lives as long as the component's object.</summary>
    public static void LoadAssetReference<T>(
        AssetReference<T>? assetReference,
        Component component,
        Action<T?>? callback = null,
        Action? cancelCallback = null,
        bool allowMultiples = false
    )
        where T : class => Load(assetReference, component, null, callback, cancelCallback, allowMultiples);

    /// <inheritdoc cref="LoadAssetReference"/>
    public static void LoadAssetByAddress<T>(
        string? address,
        Component component,
        Action<T?>? callback = null,
        Action? cancelCallback = null,
        bool allowMultiples = false
    )
        where T : class => Load<T>(address, component, null, callback, cancelCallback, allowMultiples);

    /// <summary>Builds an object from its template, at its own place under the parent.</summary>
    /// <param name="callback">Receives null when there is no such template or the parent is gone meanwhile.</param>
    /// <param name="prepare">Receives the object before anything in it runs.</param>
    public static void InstantiateGameObject(
        AssetReference<SceneObject>? assetReference,
        SceneObject? parent,
        Action<SceneObject?>? callback = null,
        Action<SceneObject>? prepare = null
    ) => new ContentInstantiation(assetReference, parent, null, prepare).Report(callback);

    /// <inheritdoc cref="InstantiateGameObject(AssetReference{SceneObject}, SceneObject, Action{SceneObject}, Action{SceneObject})"/>
    public static void InstantiateGameObject(
        AssetReference<SceneObject>? assetReference,
        Vector3 position,
        Quaternion rotation,
        SceneObject? parent,
        Action<SceneObject?>? callback = null,
        Action<SceneObject>? prepare = null
    ) => new ContentInstantiation(assetReference, parent, (position, rotation), prepare).Report(callback);

    /// <summary>Builds an object from its template, at its own place under the parent; null when the parent is gone meanwhile.</summary>
    /// <param name="prepare">Receives the object before anything in it runs.</param>
    public static Task<SceneObject?> InstantiateGameObjectAsync(
        AssetReference<SceneObject>? assetReference,
        SceneObject? parent = null,
        CancellationToken cancellation = default,
        Action<SceneObject>? prepare = null
    ) => new ContentInstantiation(assetReference, parent, null, prepare).WaitAsync(cancellation);

    /// <inheritdoc cref="InstantiateGameObjectAsync(AssetReference{SceneObject}, SceneObject, CancellationToken, Action{SceneObject})"/>
    public static Task<SceneObject?> InstantiateGameObjectAsync(
        AssetReference<SceneObject>? assetReference,
        Vector3 position,
        Quaternion rotation,
        SceneObject? parent = null,
        CancellationToken cancellation = default,
        Action<SceneObject>? prepare = null
    ) => new ContentInstantiation(assetReference, parent, (position, rotation), prepare).WaitAsync(cancellation);

    /// <param name="show">Puts the asset in its place; called before the callback.</param>
    private static void Load<T>(
        AssetReference<T>? reference,
        Component target,
        Action<T?>? show,
        Action<T?>? callback,
        Action? cancelCallback,
        bool allowMultiples = false
    )
        where T : class
    {
        if (reference is not { IsValid: true } || !target.IsAlive())
            return;

        var marker = BaseLoadMarker.GetCleanMarker<ContentLoadMarker<T>>(target.SceneObject, allowMultiples);
        marker.CompleteAction = Deliver;
        marker.CanceledAction = cancelCallback;
        World.Current.Content.LoadAsync(reference).Completed += marker.OnAsyncOperationComplete;

        void Deliver(ContentHandle<T> handle)
        {
            if (!target.IsAlive())
            {
                handle.Release();
                return;
            }

            show?.Invoke(handle.Result);
            ContentComponentReleaseHelper.RegisterAsContent(target, handle, allowMultiples);
            callback?.Invoke(handle.Result);
        }
    }
}
