/*
 * Builds a high-standing drag coupe out of another car's body. Shape copies the FiftiesCoupe's
 * curves and changes only the wheel arches, and PaintMask hands over to that same car, so changes
 * to the FiftiesCoupe show here too. Axles, Lift and Rake give the stance, and AddParts mounts
 * engine, trim and exhaust before AddAxle and AddTank build what only shows because the nose is
 * up.
 */
using Engine.Rendering.Meshes;
using PDLX.Content.Art.Cars.Parts;

namespace PDLX.Content.Art.Cars.Kinds;

/// <summary>A fifties coupe on stilts, its nose in the air.</summary>
public sealed class Gasser : CarKind
{
    /// <summary>
    /// Shared by all instances and used only as a source for the body shape and the mask; it is not
    /// the car being assembled.
    /// </summary>
    private static readonly FiftiesCoupe Original = new();

    /// <summary>
    /// Arch heights are measured on the body before it is raised, so they lie below the wheel
    /// centres: at the rear 0.4 less the Lift of 0.12 gives 0.28. The front is lower still, as Rake
    /// tips the nose up. A change to Lift, Rake or an axle needs new heights here.
    /// </summary>
    public override BodyShape Shape { get; } =
        Original.Shape with
        {
            Arches = [new WheelArch(0f, 0.28f, 0.47f), new WheelArch(2.92f, 0.1f, 0.42f)],
        };

    public override Axle Front { get; } = new(2.92f, 0.76f, 0.335f, 0.13f, 0.62f);

    public override Axle Rear { get; } = new(0f, 0.73f, 0.40f, 0.30f);

    public override float Lift => 0.12f;

    public override float Rake => 2.6f;

    public override Vector3 Eyes { get; } = new(-0.35f, 1.3f, 0.7f);

    public override void PaintMask(BodyPictures pictures, BodyCurves curves) => Original.PaintMask(pictures, curves);

    public override void AddParts(CarAssembly car)
    {
        Supercharger.Add(car, car.Surface.FromTop(0f, 2.75f), car.Car.Induction);
        Cockpit.AddInside(car, -0.35f, 0.6f);
        Bodywork.AddRoundHeadlamps(car, 0.7f, 0.84f, 0.095f);
        Bodywork.AddGrille(car, 0.5f, 0.6f, 0.84f, 8, Finish.Chrome, Finish.Chrome);
        Bodywork.AddRoundTaillamps(car, 0.68f, 0.8f, 0.06f);
        Bodywork.AddMirrors(car, 1.72f, Finish.Chrome);
        Bodywork.AddDoorHandles(car, 0.6f, 0.86f);
        Exhaust.AddPair(
            car,
            [
                new Vector3(0.7f, 0.62f, 2.5f),
                new Vector3(0.96f, 0.6f, 2.42f),
                new Vector3(1.0f, 0.42f, 2.2f),
                new Vector3(1.0f, 0.26f, 1.95f),
                new Vector3(1.0f, 0.24f, 1.5f),
            ],
            0.055f,
            Finish.Chrome
        );
        // AddAxle and AddTank set the builder's colour themselves before they add anything, so
        // they don't depend on what came before.
        AddAxle(car.Parts);
        AddTank(car);
        DragGear.AddParachute(car.Parts, new Vector3(0f, 0.5f, -1.56f), Finish.Lacquer(car.Car.Accent));
    }

    /// <summary>A straight axle on leaf springs, and the frame that shows above it.</summary>
    private static void AddAxle(MeshBuilder parts)
    {
        parts.Color = Finish.Chrome;
        // The ends stand at 0.08 because this too is measured on the unraised body: 0.335 for the
        // wheel, less 0.12 of Lift and about 0.13 that a Rake of 2.6 degrees adds over 2.92 m. The
        // z of 2.92 must stay that of the front axle.
        parts.Tube(
            MeshBuilder.Bend(
                [
                    new Vector3(-0.72f, 0.08f, 2.92f),
                    new Vector3(-0.5f, 0.02f, 2.92f),
                    new Vector3(0.5f, 0.02f, 2.92f),
                    new Vector3(0.72f, 0.08f, 2.92f),
                ],
                5
            ),
            0.03f,
            10
        );
        parts.AddMirrored(static half =>
        {
            half.Color = Finish.Frame;
            half.Box(new Vector3(0.42f, 0.24f, 2.4f), new Vector3(0.07f, 0.1f, 2.3f));
            // The spring sags to 0.06 just over the axle tube and climbs at both ends towards the
            // frame.
            half.Sweep(
                MeshBuilder.Bend([new Vector3(0.42f, 0.2f, 3.45f), new Vector3(0.42f, 0.06f, 2.95f), new Vector3(0.42f, 0.18f, 2.35f)], 5),
                new Vector2(0.035f, 0.05f),
                Vector3.UnitY,
                8
            );
            half.Tube(new Vector3(0.46f, 0.05f, 2.85f), new Vector3(0.5f, 0.2f, 1.1f), 0.018f, 6);
        });
    }

    /// <summary>The fuel lies before the grille.</summary>
    private static void AddTank(CarAssembly car)
    {
        var parts = car.Parts;
        // Taken from the surface, so the tank follows the nose if the body changes.
        var front = car.Surface.FromFront(0f, 0.5f).Z;
        parts.Color = Finish.Chrome;
        // The profile starts and ends at radius 0, which closes the tank at both ends.
        parts.Lathe(
            [new(-0.36f, 0f), new(-0.34f, 0.06f), new(-0.28f, 0.1f), new(0.28f, 0.1f), new(0.34f, 0.06f), new(0.36f, 0f)],
            28,
            new Vector3(0f, 0.44f, front + 0.14f)
        );
        parts.AddMirrored(half =>
        {
            half.Color = Finish.Frame;
            // The brackets start 0.2 behind the nose, inside the body, and end under the tank's
            // centre. At 0.08 below it they cut into the tank's radius of 0.1, so no gap shows.
            half.Tube(new Vector3(0.24f, 0.36f, front - 0.2f), new Vector3(0.24f, 0.36f, front + 0.14f), 0.02f, 6);
        });
    }
}
