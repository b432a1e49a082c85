using Engine.Rendering.Materials;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

/// <summary>A ring, or an arc that starts at the top, with an optional soft edge.</summary>
public sealed class RingGraphic : MeshGraphic
{
    public float StrokeWidth
    {
        get;
        set => SetLook(ref field, value);
    } = 10f;

    /// <summary>Segments of the full circle, 3 to 360.</summary>
    public int Segments
    {
        get;
        set => SetLook(ref field, Math.Clamp(value, 3, 360));
    } = 64;

    /// <summary>The share of the circle that is drawn, rounded up to a whole segment.</summary>
    public float FillAmount
    {
        get;
        set => SetLook(ref field, Math.Clamp(value, 0f, 1f));
    } = 1f;

    public bool Clockwise
    {
        get;
        set => SetLook(ref field, value);
    } = true;

    /// <summary>The share of the stroke that fades out on either side, up to 0.5.</summary>
    public float EdgeFade
    {
        get;
        set => SetLook(ref field, Math.Clamp(value, 0f, 0.5f));
    }

    /// <summary>Wrapped round the ring; null draws the plain colour.</summary>
    public Texture? Texture
    {
        get;
        set => SetLook(ref field, value);
    }

    protected override Texture? MeshTexture => Texture;

    protected override void BuildMesh(UiMesh mesh)
    {
        if (StrokeWidth <= 0f)
            return;

        var outer = Math.Min(Area.Width, Area.Height) / 2f;
        var inner = Math.Max(outer - StrokeWidth, 0f);
        var fade = (outer - inner) * EdgeFade;
        ReadOnlySpan<Rim> rims =
            fade > 0f
                ? [new(outer, 1f, Alpha: 0f), new(outer - fade, 0.75f), new(inner + fade, 0.25f), new(inner, 0f, Alpha: 0f)]
                : [new(outer, 1f), new(inner, 0f)];

        var steps = (int)MathF.Ceiling(FillAmount * Segments);
        for (var step = 0; step < steps; step++)
        {
            for (var band = 0; band < rims.Length - 1; band++)
            {
                var (outside, inside) = (rims[band], rims[band + 1]);
                mesh.AddQuad(
                    Vertex(mesh, inside, step),
                    Vertex(mesh, outside, step),
                    Vertex(mesh, outside, step + 1),
                    Vertex(mesh, inside, step + 1)
                );
            }
        }
    }

    private MeshVertex Vertex(UiMesh mesh, Rim rim, int step)
    {
        var around = step / (float)Segments;
        var (sin, cos) = MathF.SinCos(around * MathF.Tau);
        var direction = new Vector2(Clockwise ? sin : -sin, cos);
        return new MeshVertex(Area.Center + (rim.Radius * direction), Color.WithAlpha(Color.A * rim.Alpha), mesh.Uv(around, rim.V));
    }

    private readonly record struct Rim(float Radius, float V, float Alpha = 1f);
}
