using Engine.Rendering.Materials;
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Gameplay.Timing;

namespace PDLX.Gameplay.Hud;

/// <summary>Colours the image on its object in bands from bottom to top: green where a value would be perfect, red above it.</summary>
public sealed class VerticalGaugeColorizer : UiComponent, IMeshModifier, IMaterialModifier
{
    /// <summary>The distance between two sections that meet in a hard edge.</summary>
    private const float HardEdge = 0.0001f;

    private Image? image;
    private Material? ownMaterial;

    /// <param name="StartT">From 0 at the bottom to 1 at the top; the colour runs on to that of the next section.</param>
    public readonly record struct Section(float StartT, Color Color);

    public Section[] Sections { get; set; } =
    [
        new(0f, new Color(0.06f, 0.08f, 0.2f)),
        new(0.12f, new Color(0.23f, 0.33f, 0.65f)),
        new(0.24f, new Color(0.3f, 0.64f, 0.37f)),
        new(0.4f, new Color(0.3f, 0.64f, 0.37f)),
        new(0.4f + HardEdge, new Color(1f, 0.5f, 0f)),
        new(1f, new Color(0.75f, 0f, 0f)),
    ];

    /// <summary>Multiplies the brightness of all colours.</summary>
    public float ColorMultiplier
    {
        get;
        set
        {
            field = value;
            image?.MarkDirty();
        }
    } = 1f;

    /// <summary>Moves the six sections to where the window lies on the scale of a gauge.</summary>
    public void SetQTESections(float valueMin, float valueMax, QTEWindowRange windowRange)
    {
        var perfectEnd = ShareOf(windowRange.PerfectWindowEnd);
        ReadOnlySpan<float> starts =
        [
            0f,
            ShareOf(windowRange.PerfectWindowStart / 2f),
            ShareOf(windowRange.PerfectWindowStart),
            perfectEnd,
            perfectEnd + HardEdge,
            1f,
        ];
        for (var i = 0; i < starts.Length; i++)
            Sections[i] = Sections[i] with { StartT = starts[i] };
        image?.MarkDirty();

        float ShareOf(float value) => GaugeScale.ToShare(value, valueMin, valueMax);
    }

    /// <summary>The colour at a height from 0 to 1.</summary>
    public Color EvaluateColor(float t)
    {
        if (Sections is [])
            return Color.White;
        if (t <= Sections[0].StartT)
            return Sections[0].Color;
        if (t >= Sections[^1].StartT)
            return Sections[^1].Color;

        var next = 1;
        while (Sections[next].StartT < t)
            next++;
        var (from, to) = (Sections[next - 1], Sections[next]);
        return Color.Lerp(from.Color, to.Color, from.StartT.IsCloseTo(to.StartT) ? 0f : (t - from.StartT) / (to.StartT - from.StartT));
    }

    void IMeshModifier.ModifyMesh(UiMesh mesh)
    {
        var area = Rect.Rect;
        if (Sections is [] || area.Width <= 0f || area.Height <= 0f)
            return;

        Array.Sort(Sections, static (left, right) => left.StartT.CompareTo(right.StartT));
        mesh.Clear();
        var from = 0f;
        foreach (var section in Sections)
        {
            var to = Math.Clamp(section.StartT, 0f, 1f);
            AddBand(mesh, area, from, to);
            from = to;
        }

        AddBand(mesh, area, from, 1f);
    }

    Material IMaterialModifier.GetModifiedMaterial(Material material)
    {
        ownMaterial ??= new Material(material);
        return ownMaterial.Set(UiMaterials.ColorMultiplier, ColorMultiplier);
    }

    protected override void OnCreated() => image = GetComponent<Image>();

    protected override void OnEnabled() => image?.MarkDirty();

    private void AddBand(UiMesh mesh, Rect area, float from, float to)
    {
        if (from >= to)
            return;

        var tint = image?.Color ?? Color.White;
        var (lower, upper) = (tint * EvaluateColor(from), tint * EvaluateColor(to));
        if (lower.A <= HardEdge && upper.A <= HardEdge)
            return;

        var (bottom, top) = (area.Y + (area.Height * from), area.Y + (area.Height * to));
        mesh.AddQuad(
            new MeshVertex(new Vector2(area.X, bottom), lower, mesh.Uv(0f, from)),
            new MeshVertex(new Vector2(area.Right, bottom), lower, mesh.Uv(1f, from)),
            new MeshVertex(new Vector2(area.Right, top), upper, mesh.Uv(1f, to)),
            new MeshVertex(new Vector2(area.X, top), upper, mesh.Uv(0f, to))
        );
    }
}
