/*
 * Turns the mesh of an image into a grid of thin rectangles whose alpha rises with the distance
 * from the middle. Add puts this modifier and the image on one object and leaves it switched off,
 * so that whoever shows the effect has to activate it.
 */
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Content.Art;

namespace PDLX.Content.Templates.Hud;

/// <summary>Draws an image as thin lines that fade out towards the middle, where the race is.</summary>
internal sealed class SlowMotionGrid : UiComponent, IMeshModifier
{
    private const float Cell = 80f;
    private const float LineWidth = 1.5f;

    public static Image Add(SceneObject place)
    {
        (place.Name, place.IsActive) = ("Slow motion", false);
        place.AddComponent<SlowMotionGrid>();
        return place.AddComponent(new Image { Color = Palette.Amber.WithAlpha(0.4f), Glow = 1f, IsHitTarget = false });
    }

    public void ModifyMesh(UiMesh mesh)
    {
        var area = Rect.Rect;
        // The colour has to be read before Clear, which removes the vertices that carry it.
        var color = mesh.Vertices[0].Color;
        mesh.Clear();
        // Starting half a cell out and mirroring gives lines at 40, 120, 200 and their negatives,
        // evenly 80 apart with none through the middle.
        for (var x = Cell / 2f; x < area.Right; x += Cell)
        {
            AddLine(x);
            AddLine(-x);
        }

        for (var y = Cell / 2f; y < area.Top; y += Cell)
        {
            AddRow(y);
            AddRow(-y);
        }

        void AddLine(float x)
        {
            // Squaring keeps the middle clear: a line halfway to the edge has a share of 0.5 and a
            // quarter of the alpha.
            var share = MathF.Abs(x) / area.Right;
            mesh.AddRect(new Rect(x, area.Y, LineWidth, area.Height), color.WithAlpha(color.A * share * share));
        }

        void AddRow(float y)
        {
            var share = MathF.Abs(y) / area.Top;
            mesh.AddRect(new Rect(area.X, y, area.Width, LineWidth), color.WithAlpha(color.A * share * share));
        }
    }
}
