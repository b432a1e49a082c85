using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Cars;

/// <summary>Where fire and smoke leave a car.</summary>
public readonly record struct PipeEnd(Vector3 Position, Vector3 Direction);

/// <summary>A car while its parts are put together, at one level of detail.</summary>
public sealed class CarAssembly(CarData car, BodyCurves curves, BodySurface surface, MeshBuilder skin)
{
    public CarData Car { get; } = car;

    public BodyCurves Curves { get; } = curves;

    /// <summary>For finding places to mount things on.</summary>
    public BodySurface Surface { get; } = surface;

    /// <summary>What shows the painted pictures.</summary>
    public MeshBuilder Skin { get; } = skin;

    /// <summary>Everything that has just a colour.</summary>
    public MeshBuilder Parts { get; } = new(skin.Detail);

    public MeshBuilder Headlamps { get; } = new(skin.Detail);

    public MeshBuilder Taillamps { get; } = new(skin.Detail);

    public List<PipeEnd> PipeEnds { get; } = [];
}
