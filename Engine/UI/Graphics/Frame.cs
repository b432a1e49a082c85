/*
 * Builds a border from four filled boxes, which do not overlap while the thickness is at most half
 * the width and half the height, and then shears them together about the centre.
 */
namespace Engine.UI.Graphics;

/// <summary>A line along the edges of its rectangle, on the inside.</summary>
public sealed class Frame : MeshGraphic
{
    public float Thickness
    {
        get;
        set => SetLook(ref field, value);
    } = 2f;

    /// <summary>Shears the shape about its centre, top to the right.</summary>
    public float LeanDegrees
    {
        get;
        set => SetLook(ref field, value);
    }

    protected override void BuildMesh(UiMesh mesh) => Build(mesh, Area, Thickness, Color, LeanDegrees);

    internal static void Build(UiMesh mesh, Rect area, float thickness, Color color, float leanDegrees)
    {
        var softness = mesh.SoftnessUnder(leanDegrees);
        // The sides stand between the bottom and top strips, so corners are not painted twice:
        // height 10 with thickness 2 leaves 6. A thickness beyond half the height gives 0, not a
        // negative height.
        var sideHeight = Math.Max(0f, area.Height - (2f * thickness));
        mesh.AddBox(area with { Height = thickness }, color, softness);
        mesh.AddBox(area with { Y = area.Top - thickness, Height = thickness }, color, softness);
        mesh.AddBox(new Rect(area.X, area.Y + thickness, thickness, sideHeight), color, softness);
        mesh.AddBox(new Rect(area.Right - thickness, area.Y + thickness, thickness, sideHeight), color, softness);
        mesh.Transform(FlatTransforms.Lean(area.Center, leanDegrees));
    }
}
