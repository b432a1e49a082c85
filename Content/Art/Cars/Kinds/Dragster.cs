/*
 * Describes a dragster to CarModel, which lofts the skin from Shape, places the wheels by Front
 * and Rear, and calls PaintMask and AddParts. The body only begins 1.72 m before the rear axle, so
 * everything behind that is built here as separate parts. AddParts runs once for each level of
 * detail, on threads of their own, and writes only to the assembly it is given. Coordinates are
 * metres: x from the middle, y from the ground, z forward from the rear axle. Many of them repeat
 * a number from another method, so moving one part usually means moving its neighbours.
 */
using Engine.Rendering.Meshes;
using PDLX.Content.Art.Cars.Parts;
using SkiaSharp;

namespace PDLX.Content.Art.Cars.Kinds;

/// <summary>A needle on four wheels: the driver sits before a naked engine, below a high wing.</summary>
public sealed class Dragster : CarKind
{
    /// <summary>
    /// Moves the block, its banks and the supercharger together. The header pipes in AddEngine have
    /// z values of their own and must be moved along by hand.
    /// </summary>
    private const float EngineZ = 1f;

    /// <summary>
    /// Each curve is a list of places along the car with a value at each: "1.72 .37" in Width is
    /// 0.37 m from the middle to the side at z 1.72. Width, Sill, Shoulder and Top share the ends
    /// 1.72 and 8.42, so change those in all four.
    /// </summary>
    public override BodyShape Shape { get; } =
        new()
        {
            Width = "1.72 .37, 2.4 .385, 3.2 .36, 4.2 .3, 6 .235, 7.62 .19, 8.2 .145, 8.42 .1",
            Sill = "1.72 .12, 3 .11, 5 .115, 7.2 .13, 8.42 .19",
            Shoulder = "1.72 .8, 2.3 .8, 2.9 .74, 3.6 .62, 4.6 .52, 6.2 .43, 7.62 .36, 8.2 .31, 8.42 .27",
            Top = "1.72 .86, 2.3 .86, 2.9 .86, 3.25 .8, 3.7 .69, 4.6 .57, 6.2 .46, 7.62 .385, 8.2 .33, 8.42 .28",
            Side = "0 .05, .12 .015, .4 0, .8 .012, 1 .03",
            Crown = "0 0, .4 .65, 1 1",
            Bow = 0.05f,
            TailBow = 0f,
            NoseRounding = new EndRounding(0.06f, 0.07f, 0.04f, 0.03f),
            TailRounding = new EndRounding(0.01f, 0.01f, 0.01f, 0.01f),
            EdgeRadius = 0.08f,
            SmoothDegrees = 62f,
            Views = new BodyViews(1.6f),
        };

    /// <summary>
    /// AddFrontAxle repeats this place and radius for its tube. The body is only 0.19 m to each
    /// side here, so the wheels stand clear of it and need no arches.
    /// </summary>
    public override Axle Front { get; } = new(7.62f, 0.42f, 0.285f, 0.095f, 0.7f);

    /// <summary>
    /// The inner face of the tyre is at 0.775 - 0.45 / 2 = 0.55 m, so the axle tube in AddFrame,
    /// which ends at 0.58, reaches 3 cm into the wheel.
    /// </summary>
    public override Axle Rear { get; } = new(0f, 0.775f, 0.457f, 0.45f, 0.45f);

    public override Vector3 Eyes { get; } = new(0f, 0.96f, 2.2f);

    public override bool BurnsAllTheWay => true;

    public override float FlameLength => 0.8f;

    public override float FollowDistance => 9f;

    public override float StartCameraHeight => 1.9f;

    public override void PaintMask(BodyPictures pictures, BodyCurves curves)
    {
        using var gaps = new PanelGaps(pictures, curves);
        // Both seams start near the sill and stop just below the shoulder, which lies at about
        // 0.67 m at z 3.3 and 0.475 m at z 5.4.
        gaps.Seam(3.3f, 0.12f, 0.66f).Seam(5.4f, 0.12f, 0.46f);
        using var hole = new SKPaint { Color = BodyPictures.Hole, IsAntialias = true };
        // In the top view the picture's x is the car's z, and its y is the car's x. The hole thus
        // runs from z 1.84 to 2.76 and 0.26 m to each side, around the driver at 2.12.
        pictures.Mask(BodyView.Top, canvas => canvas.DrawRoundRect(1.84f, -0.26f, 0.92f, 0.52f, 0.14f, 0.14f, hole));
    }

    public override void AddParts(CarAssembly car)
    {
        AddFrame(car.Parts);
        AddEngine(car);
        AddCockpit(car);
        AddFrontAxle(car);
        DragGear.AddWheelieBar(car.Parts, new Vector3(0.24f, 0.42f, -0.12f), 1.2f, 0.1f);
        // The two parachutes differ in colour, so they are added one by one and not mirrored.
        DragGear.AddParachute(car.Parts, new Vector3(-0.14f, 0.6f, -0.5f), Finish.Lacquer(car.Car.Lacquer));
        DragGear.AddParachute(car.Parts, new Vector3(0.14f, 0.6f, -0.5f), Finish.Lacquer(car.Car.Accent));
        AddHighWing(car);
    }

    private static void AddFrame(MeshBuilder parts)
    {
        // The callback builds the side with positive x, and the other side is its mirror image.
        // Anything that crosses the middle is added outside of it.
        parts.AddMirrored(static half =>
        {
            half.Color = Finish.Frame;
            // The lower rail. It ends at z 1.75, 3 cm inside the body, so no gap shows where the
            // frame goes in.
            half.Tube(
                MeshBuilder.Bend([new Vector3(0.25f, 0.2f, -0.15f), new Vector3(0.27f, 0.16f, 0.4f), new Vector3(0.33f, 0.15f, 1.75f)], 3),
                0.02f,
                6
            );
            // The upper rail passes over the axle, which lies at 0.457 m, while the lower one
            // passes below it.
            half.Tube(
                MeshBuilder.Bend(
                    [new Vector3(0.25f, 0.62f, -0.15f), new Vector3(0.28f, 0.56f, 0.45f), new Vector3(0.34f, 0.62f, 1.75f)],
                    3
                ),
                0.02f,
                6
            );
            // Starts and ends exactly where the two rails do, which closes the frame at the back.
            half.Tube(new Vector3(0.25f, 0.2f, -0.15f), new Vector3(0.25f, 0.62f, -0.15f), 0.018f, 6);
            half.Tube(new Vector3(0.27f, 0.17f, 0.42f), new Vector3(0.28f, 0.56f, 0.45f), 0.016f, 6);
            half.Tube(new Vector3(0.27f, 0.17f, 0.42f), new Vector3(0.33f, 0.61f, 1.6f), 0.014f, 6);
        });

        // The axle with its housing, and the clutch before it.
        parts.Color = Finish.Cast;
        parts.Tube(new Vector3(-0.58f, 0.457f, 0f), new Vector3(0.58f, 0.457f, 0f), 0.06f, 14);
        parts.Hull(
            [
                new HullRing(-0.2f, 0.457f, 0.1f, 0.11f),
                new HullRing(0f, 0.457f, 0.17f, 0.18f, 2.6f),
                new HullRing(0.2f, 0.45f, 0.12f, 0.13f),
                new HullRing(0.5f, 0.42f, 0.15f, 0.17f),
            ],
            18,
            2
        );
    }

    private static void AddEngine(CarAssembly car)
    {
        var parts = car.Parts;
        parts.Color = Finish.Cast;
        parts.RoundedBox(new Vector3(0f, 0.4f, EngineZ), new Vector3(0.34f, 0.4f, 0.62f), 0.03f, 2);
        // The bank is tilted about its own middle first and moved afterwards; the other way round,
        // the turn would swing it about the car's origin. At -0.75 radians, about 43 degrees, its
        // upper side leans outwards: the cover, 0.1 above the bank's middle, ends up near x 0.27,
        // y 0.69.
        parts.AddMirrored(half =>
            half.AddPlaced(
                Matrix4x4.CreateRotationZ(-0.75f) * Matrix4x4.CreateTranslation(0.2f, 0.62f, EngineZ),
                bank =>
                {
                    bank.Color = Finish.Polished;
                    bank.RoundedBox(Vector3.Zero, new Vector3(0.2f, 0.14f, 0.6f), 0.02f, 2);
                    bank.Color = Finish.Lacquer(car.Car.Accent);
                    bank.RoundedBox(new Vector3(0f, 0.1f, 0f), new Vector3(0.17f, 0.09f, 0.58f), 0.03f, 3);
                }
            )
        );
        Supercharger.Add(car, new Vector3(0f, 0.66f, EngineZ), car.Car.Induction);
        // The points lead a pipe out of the bank, past the frame and then steeply up and slightly
        // back, so it ends at 0.96 m, above the engine block.
        Exhaust.AddHeaders(
            car,
            [
                new Vector3(0.3f, 0.56f, 1.26f),
                new Vector3(0.46f, 0.5f, 1.24f),
                new Vector3(0.58f, 0.62f, 1.13f),
                new Vector3(0.64f, 0.96f, 0.98f),
            ],
            4,
            0.145f,
            0.034f,
            Finish.Black
        );
    }

    private static void AddCockpit(CarAssembly car)
    {
        var parts = car.Parts;
        parts.Color = Finish.Dark;
        // The walls stand at 0.3 m, between the rim of the painted hole at 0.26 and the skin at
        // 0.36 or more, so a look through the hole meets them first. The corners of all these
        // quads are ordered so that the cross product of the first two edges points into the
        // cockpit; reversing them turns the face away.
        parts.AddMirrored(static half =>
            half.Quad(
                new Vector3(0.3f, 0.9f, 1.75f),
                new Vector3(0.3f, 0.14f, 1.75f),
                new Vector3(0.3f, 0.14f, 3.2f),
                new Vector3(0.3f, 0.7f, 3.2f)
            )
        );
        parts.Quad(
            new Vector3(-0.3f, 0.14f, 1.75f),
            new Vector3(-0.3f, 0.14f, 3.2f),
            new Vector3(0.3f, 0.14f, 3.2f),
            new Vector3(0.3f, 0.14f, 1.75f)
        );
        parts.Quad(
            new Vector3(0.36f, 0.14f, 1.74f),
            new Vector3(0.36f, 0.84f, 1.74f),
            new Vector3(-0.36f, 0.84f, 1.74f),
            new Vector3(-0.36f, 0.14f, 1.74f)
        );
        Cockpit.AddDriver(car, new Vector3(0f, 0.22f, 2.12f));

        // The cage round the head, with a padded rest behind it.
        parts.AddMirrored(static half =>
        {
            half.Color = Finish.Frame;
            // The hoop ends at x 0, where it meets its mirror image and becomes one arch.
            half.Tube(
                MeshBuilder.Bend(
                    [
                        new Vector3(0.3f, 0.78f, 1.8f),
                        new Vector3(0.27f, 1.05f, 1.84f),
                        new Vector3(0.14f, 1.2f, 1.88f),
                        new Vector3(0f, 1.22f, 1.89f),
                    ],
                    4
                ),
                0.02f,
                8
            );
            // Runs from the hoop forward and down to 0.86 m, the height of the body's top there.
            half.Tube(
                MeshBuilder.Bend([new Vector3(0.2f, 1.16f, 1.87f), new Vector3(0.22f, 1.12f, 2.2f), new Vector3(0.26f, 0.86f, 2.62f)], 5),
                0.018f,
                8
            );
            half.Tube(new Vector3(0.16f, 1.18f, 1.88f), new Vector3(0.28f, 0.62f, 1.2f), 0.016f, 6);
        });
        parts.Color = Finish.Black;
        parts.RoundedBox(new Vector3(0f, 1f, 1.87f), new Vector3(0.34f, 0.24f, 0.07f), 0.03f, 2);
    }

    private static void AddFrontAxle(CarAssembly car)
    {
        var parts = car.Parts;
        parts.Color = Finish.Polished;
        parts.Tube(new Vector3(-0.4f, 0.285f, 7.62f), new Vector3(0.4f, 0.285f, 7.62f), 0.018f, 8);
        parts.Color = Finish.Lacquer(car.Car.Accent);
        // A flat wing across the nose, thickest in its middle ring and almost sharp at both edges.
        // It reaches 0.36 m to each side, well past the narrow body.
        parts.Hull(
            [
                new HullRing(8.02f, 0.2f, 0.36f, 0.004f, 9f),
                new HullRing(8.16f, 0.2f, 0.36f, 0.014f, 9f),
                new HullRing(8.3f, 0.195f, 0.34f, 0.005f, 9f),
            ],
            20,
            2
        );
    }

    private static void AddHighWing(CarAssembly car)
    {
        const float halfSpan = 0.76f;
        var parts = car.Parts;
        // From blade to blade the wing climbs, moves back, gets shorter from front to rear and
        // stands steeper: 4, 22, then 38 degrees.
        DragGear.AddBlade(parts, new Vector3(0f, 2.2f, -0.18f), halfSpan, 0.42f, 4f, Finish.Lacquer(car.Car.Accent));
        DragGear.AddBlade(parts, new Vector3(0f, 2.3f, -0.46f), halfSpan, 0.26f, 22f, Finish.Lacquer(car.Car.Lacquer));
        DragGear.AddBlade(parts, new Vector3(0f, 2.44f, -0.62f), halfSpan, 0.2f, 38f, Finish.Lacquer(car.Car.Accent));
        // The outline is given as z and y from the last argument: (0.72, 0.24) lands at z -0.02, y
        // 2.32. The plates sit 12 mm beyond the blades' ends, so they follow halfSpan.
        DragGear.AddEndPlates(
            car,
            [new(0f, 0f), new(0f, 0.5f), new(0.26f, 0.5f), new(0.72f, 0.24f), new(0.72f, 0f)],
            new Vector3(halfSpan + 0.012f, 2.08f, -0.74f)
        );
        parts.AddMirrored(static half =>
        {
            half.Color = Finish.Black;
            // The first two struts rise from beside the upper rail to the heights of the first two
            // blades; move them when the blades move.
            half.Tube(new Vector3(0.23f, 0.56f, 0.02f), new Vector3(0.26f, 2.2f, -0.1f), 0.018f, 6);
            half.Tube(new Vector3(0.23f, 0.56f, -0.13f), new Vector3(0.26f, 2.28f, -0.42f), 0.018f, 6);
            half.Tube(new Vector3(0.24f, 0.6f, 0.4f), new Vector3(0.25f, 1.5f, -0.05f), 0.012f, 6);
        });
        parts.Color = Finish.Black;
        // These two braces cross between the struts from side to side, so each is written out in
        // full.
        parts.Tube(new Vector3(-0.24f, 1.1f, -0.02f), new Vector3(0.25f, 1.7f, -0.06f), 0.009f, 5);
        parts.Tube(new Vector3(0.24f, 1.1f, -0.02f), new Vector3(-0.25f, 1.7f, -0.06f), 0.009f, 5);
    }
}
