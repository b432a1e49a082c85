using Engine.UI.Graphics;

namespace PDLX.Menu.Garage.Parts;

/// <summary>Shows a placeholder while a picture is transparent because its sprite is still loading.</summary>
public sealed class PicturePlaceholder : Component
{
    public required Image Picture { get; init; }

    public required SceneObject Placeholder { get; init; }

    protected override void LateUpdate() => Placeholder.IsActive = Picture.Color.A == 0f;
}
