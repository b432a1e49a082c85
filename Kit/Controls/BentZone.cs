using Engine.UI;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

/// <summary>
/// Bends the image on its object into an arc about the pivot that carries the zone. The zone's height is the arc's visible height.
/// </summary>
public sealed class BentZone : UiComponent, IMeshModifier
{
    private const int Steps = 12;

    /// <summary>The rectangle that the image fills.</summary>
    public required RectTransform Zone { get; set; }

    public void ModifyMesh(UiMesh mesh)
    {
        var (area, color) = (Rect.Rect, mesh.Vertices[0].Color);
        var margin = GetComponent<Image>()?.ShownSprite?.Margin ?? 0f;
        var inner = Zone.AnchoredPosition.X;
        var middle = inner + (area.Width / 2f);
        var turn = Zone.ParentRect!.LocalEulerAngles.Z * MathF.PI / 180f;
        var half = MathF.Asin(Math.Clamp(area.Height / (2f * middle * MathF.Cos(turn)), 0f, 1f));
        mesh.Clear();
        for (var i = 0; i < Steps; i++)
        {
            var (from, to) = (float.Lerp(-half, half, i / (float)Steps), float.Lerp(-half, half, (i + 1) / (float)Steps));
            mesh.AddQuad(
                Corner(-margin, from, 0f),
                Corner(-margin, to, 0f),
                Corner(area.Width + margin, to, 1f),
                Corner(area.Width + margin, from, 1f)
            );
        }

        MeshVertex Corner(float x, float angle, float u)
        {
            var (sin, cos) = MathF.SinCos(angle);
            return new MeshVertex(new Vector2(((inner + x) * cos) - inner + area.X, (inner + x) * sin), color, mesh.Uv(u, 0.5f));
        }
    }
}
