using Engine.Rendering;
using Engine.UI.Graphics;

namespace Lattix.Actions;

/// <summary>Reads and writes the colour of any kind of visible component.</summary>
internal static class Colorable
{
    /// <summary>Null when it has been destroyed or has no colour.</summary>
    public static Color? GetColor(IDestructible? component) =>
        component switch
        {
            { IsDestroyed: true } => null,
            SpriteRenderer sprite => sprite.Color,
            MeshRenderer { Material: { } material } => material.Color,
            Graphic graphic => graphic.Color,
            _ => null,
        };

    public static void SetColor(IDestructible? component, Color color)
    {
        switch (component)
        {
            case { IsDestroyed: true }:
                break;
            case SpriteRenderer sprite:
                sprite.Color = color;
                break;
            case MeshRenderer { Material: not null } renderer:
                renderer.OwnMaterial().Color = color;
                break;
            case Graphic graphic:
                graphic.Color = color;
                break;
        }
    }
}
