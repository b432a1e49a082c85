/*
 * Replaces the mesh of the Image on the same object with a grid of lines mirrored about the
 * middle. Add sets up the inactive object with both components, and Update marks the image dirty
 * each frame so that ModifyMesh runs again with a new time. That time is a global shader value
 * rather than the game clock, which keeps the light moving while the game is paused.
 */
using Engine.Rendering.Materials;
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Gameplay.Race;
using PDLX.Kit;

namespace PDLX.Gameplay.Hud.Templates;

/// <summary>
/// Draws an image as thin lines that fade out towards the middle, where the race is. Light runs outwards along them, also while the
/// game stands still.
/// </summary>
internal sealed class SlowMotionGrid : UiComponent, IMeshModifier
{
    private const float Cell = 80f;
    private const float LineWidth = 1.5f;
    private const float WavesToEdge = 1.2f;
    private const float WavesPerSecond = 0.5f;
    private const float FaintestLight = 0.45f;

    /// <summary>
    /// Set in Start; Update depends on it.
    /// </summary>
    private Image image = null!;

    public static Image Add(SceneObject place)
    {
        (place.Name, place.IsActive) = ("Slow motion", false);
        place.AddComponent<SlowMotionGrid>();
        return place.AddComponent(
            new Image
            {
                Color = Palette.Amber.WithAlpha(0.9f),
                Glow = 1f,
                IsHitTarget = false,
            }
        );
    }

    public void ModifyMesh(UiMesh mesh)
    {
        // The mirroring takes the origin to be the centre of the rectangle, so Right and Top are
        // half its size.
        var area = Rect.Rect;
        // Must be read before Clear, which removes the vertices that carry the image's colour.
        var color = mesh.Vertices[0].Color;
        Shader.GlobalValues.TryGet(BulletTimeController.UnscaledTimeProperty, out Vector4 time);
        mesh.Clear();
        // Starting half a cell out puts lines at 40, 120, 200 and so on to both sides, with none
        // through the middle.
        for (var x = Cell / 2f; x < area.Right; x += Cell)
        {
            var line = Shade(x / area.Right);
            mesh.AddRect(new Rect(x, area.Y, LineWidth, area.Height), line);
            mesh.AddRect(new Rect(-x, area.Y, LineWidth, area.Height), line);
        }

        for (var y = Cell / 2f; y < area.Top; y += Cell)
        {
            var line = Shade(y / area.Top);
            mesh.AddRect(new Rect(area.X, y, area.Width, LineWidth), line);
            mesh.AddRect(new Rect(area.X, -y, area.Width, LineWidth), line);
        }

        Color Shade(float way)
        {
            // Subtracting time moves the crests outwards: one passes every 2 seconds and takes 2.4
            // seconds from middle to edge.
            var wave = (1f + MathF.Cos(MathF.Tau * ((way * WavesToEdge) - (time.X * WavesPerSecond)))) / 2f;
            // Halfway out the square leaves a quarter of the alpha, which the wave varies between
            // about 0.11 and 0.25.
            return color.WithAlpha(color.A * way * way * float.Lerp(FaintestLight, 1f, wave));
        }
    }

    protected override void Start() => image = GetComponent<Image>()!;

    protected override void Update() => image.MarkDirty();
}
