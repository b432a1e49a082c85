using PDLX.Content.Art.Cars.Liveries;
using PDLX.Content.Art.Cars.Parts;

namespace PDLX.Content.Art.Cars;

/// <summary>How one car looks: the file that stands for it in <c>Data/Cars</c>.</summary>
public sealed record CarData
{
    /// <summary>The file's name.</summary>
    public string Id { get; init; } = "";

    public required string Name { get; init; }

    /// <summary>The performance group, after which the file's folder is named.</summary>
    public string Group { get; init; } = "";

    /// <summary>A name from <see cref="Kinds.CarKinds"/>.</summary>
    public required string Kind { get; init; }

    public required Color Lacquer { get; init; }

    /// <summary>0 plain to 1 metallic lacquer.</summary>
    public float Metallic { get; init; } = 0.6f;

    /// <summary>For wheels, scoop and wing.</summary>
    public required Color Accent { get; init; }

    public RimStyle FrontRims { get; init; } = RimStyle.FiveSpoke;

    public RimStyle RearRims { get; init; } = RimStyle.FiveSpoke;

    public Induction Induction { get; init; }

    public bool HasWing { get; init; }

    public Color Helmet { get; init; } = Color.FromHex(0xE8E2D6);

    /// <summary>Painted one over the other.</summary>
    public IReadOnlyList<LiveryLayer> Livery { get; init; } = [];
}
