using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using PDLX.Content.Art.Cars.Kinds;
using PDLX.Content.Art.Cars.Parts;
using PDLX.Kit.Painting;

namespace PDLX.Content.Art.Cars;

/// <summary>The same thing twice: in full, and with few triangles for shadows, reflections and low quality.</summary>
public readonly record struct MeshPair(Mesh Full, Mesh Reduced);

/// <summary>All meshes and pictures of a car. Made without a window, on any thread.</summary>
public sealed class CarModel
{
    private const float ReducedDetail = 0.4f;

    /// <summary>A coarse body lies inside the full one, or its shadow would show on it in spots.</summary>
    private static readonly Matrix4x4 ReducedScale = Matrix4x4.CreateScale(0.99f, 0.993f, 1f);

    /// <summary>In place of the pictures of a car that nobody sees.</summary>
    private static readonly PaintedTexture Blank = new("blank", new TexturePixels(1, 1, new byte[4]));

    private CarModel(CarData car, CarKind kind, bool isPainted)
    {
        (Car, Kind, Curves) = (car, kind, new BodyCurves(kind.Shape));
        CarAssembly? full = null,
            reduced = null;
        Parallel.Invoke(
            () => (Colors, Mask) = isPainted ? PaintPictures() : (Blank, Blank),
            () => full = Assemble(1f),
            () => reduced = Assemble(ReducedDetail),
            () => FrontWheel = Pair(builder => AddWheel(builder, kind.Front, car.FrontRims)),
            () => RearWheel = Pair(builder => AddWheel(builder, kind.Rear, car.RearRims)),
            () => Cabin = Pair(builder => CabinLoft.Add(builder, Curves))
        );
        Skin = Pair(full!.Skin, reduced!.Skin);
        Parts = Pair(full.Parts, reduced.Parts);
        Headlamps = Pair(full.Headlamps, reduced.Headlamps);
        Taillamps = Pair(full.Taillamps, reduced.Taillamps);

        var shell = Matrix4x4.CreateRotationX(-kind.Rake * MathF.PI / 180f) * Matrix4x4.CreateTranslation(0f, kind.Lift, 0f);
        PipeEnds = full.PipeEnds.ConvertAll(pipe => new PipeEnd(
            Vector3.Transform(pipe.Position, shell),
            Vector3.TransformNormal(pipe.Direction, shell)
        ));
        Box = full
            .Surface.Bounds.Transformed(shell)
            .With(new Vector3(kind.Rear.X, kind.Rear.Radius, -kind.Rear.Radius))
            .With(new Vector3(-kind.Rear.X, kind.Rear.Radius, -kind.Rear.Radius));
    }

    public CarData Car { get; }

    public CarKind Kind { get; }

    public BodyCurves Curves { get; }

    public PaintedTexture Colors { get; private set; } = null!;

    public PaintedTexture Mask { get; private set; } = null!;

    public MeshPair Skin { get; }

    public MeshPair Cabin { get; private set; }

    public MeshPair Parts { get; }

    public MeshPair Headlamps { get; }

    public MeshPair Taillamps { get; }

    /// <summary>Its second part is the ring with the lettering.</summary>
    public MeshPair FrontWheel { get; private set; }

    public MeshPair RearWheel { get; private set; }

    public IReadOnlyList<PipeEnd> PipeEnds { get; }

    /// <summary>Around the body, without wings and wheels.</summary>
    public Bounds Box { get; }

    /// <summary>Height of bonnet, roof or boot in the middle of the car.</summary>
    public float TopAt(float z) =>
        Kind.Lift + (z * MathF.Tan(Kind.Rake * MathF.PI / 180f)) + Math.Max(Curves.Top.Evaluate(z), Curves.HasCabin ? Curves.Roof(z) : 0f);

    /// <param name="isPainted">Clear it where nothing is drawn: painting takes most of the time.</param>
    public static CarModel Build(CarData car, bool isPainted = true) => new(car, CarKinds.Find(car.Kind), isPainted);

    private (PaintedTexture Colors, PaintedTexture Mask) PaintPictures()
    {
        using var pictures = new BodyPictures(Kind.Shape.Views, Car.Lacquer.ToSkia(), Car.Metallic);
        foreach (var layer in Car.Livery)
            layer.Paint(pictures, Curves);
        Kind.PaintFace(pictures);
        Kind.PaintMask(pictures, Curves);
        return pictures.Finish(Car.Id);
    }

    private CarAssembly Assemble(float detail)
    {
        var skin = new MeshBuilder(detail) { Placement = detail < 1f ? ReducedScale : Matrix4x4.Identity };
        BodyLoft.Add(skin, Curves);
        skin.Placement = Matrix4x4.Identity;
        var assembly = new CarAssembly(Car, Curves, new BodySurface(skin.Build(Car.Id)), skin);
        Underbody.Add(assembly);
        Kind.AddParts(assembly);
        return assembly;
    }

    private void AddWheel(MeshBuilder builder, Axle axle, RimStyle rims)
    {
        var wheel = new Wheel(axle.Radius, axle.Width, rims, axle.RimShare);
        wheel.AddTo(builder, Finish.Lacquer(Car.Accent));
        builder.BeginSubMesh();
        wheel.AddLettering(builder);
    }

    private MeshPair Pair(Action<MeshBuilder> add)
    {
        var (full, reduced) = (new MeshBuilder(), new MeshBuilder(ReducedDetail) { Placement = ReducedScale });
        add(full);
        add(reduced);
        return Pair(full, reduced);
    }

    private MeshPair Pair(MeshBuilder full, MeshBuilder reduced) => new(full.Build(Car.Id), reduced.Build(Car.Id));
}
