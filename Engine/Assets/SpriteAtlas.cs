using Engine.Drawing;

namespace Engine.Assets;

/// <summary>Sprites that are loaded together and asked for by name.</summary>
public sealed class SpriteAtlas(string name, IEnumerable<Sprite> sprites) : INamedObject
{
    private readonly Dictionary<string, Sprite> sprites = sprites.ToDictionary(sprite => sprite.Name);

    public string Name => name;

    /// <summary>Returns the sprite of that name, or null.</summary>
    public Sprite? Find(string sprite) => sprites.GetValueOrDefault(sprite);
}
