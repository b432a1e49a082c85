/*
 * Builds what shows through the windows into car.Parts: a tub from the body's curves, a driver
 * placed at the seat, and a tube cage fitted under the roof. AddInside calls the three with one
 * floor height and seat position, so they match; AddDriver can also be used alone. The driver is
 * modelled around the seat's foot with Z ahead, whereas tub and cage use the car's own
 * coordinates. Colours are set on the builder before each group of shapes, so the order of
 * statements matters.
 */
using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Cars.Parts;

/// <summary>What is seen through the windows: floor, seat, cage and driver.</summary>
public static class Cockpit
{
    private const float TubeRadius = 0.02f;

    /// <summary>The inside of a car with a cabin.</summary>
    /// <param name="seatZ">Where the driver sits.</param>
    /// <param name="seatX">Right of the middle, as seen by the driver.</param>
    public static void AddInside(CarAssembly car, float seatX, float seatZ, float floor = 0.3f)
    {
        AddTub(car, floor);
        AddDriver(car, new Vector3(seatX, floor, seatZ));
        AddCage(car, seatZ, floor);
    }

    /// <summary>A helmeted driver in a bucket seat with hands at the wheel.</summary>
    /// <param name="seat">Where the seat stands on the floor.</param>
    public static void AddDriver(CarAssembly car, Vector3 seat) =>
        car.Parts.AddPlaced(
            Matrix4x4.CreateTranslation(seat),
            parts =>
            {
                parts.Color = Finish.Black;
                parts.RoundedBox(new Vector3(0f, 0.36f, -0.2f), new Vector3(0.46f, 0.66f, 0.09f), 0.04f);
                parts.RoundedBox(new Vector3(0f, 0.1f, 0.04f), new Vector3(0.46f, 0.12f, 0.46f), 0.04f);
                parts.AddMirrored(static half =>
                    half.RoundedBox(new Vector3(0.235f, 0.36f, -0.08f), new Vector3(0.035f, 0.3f, 0.26f), 0.015f, 2)
                );

                var suit = Gloss.Paint(car.Car.Accent, 0.12f);
                parts.Color = suit;
                parts.Hull(
                    [
                        new HullRing(-0.15f, 0.37f, 0.17f, 0.2f, 3f),
                        new HullRing(-0.06f, 0.36f, 0.21f, 0.23f, 3f),
                        new HullRing(0.05f, 0.32f, 0.16f, 0.18f, 2.5f),
                    ],
                    16,
                    2
                );
                // Arm, leg, glove and belt are modelled for one side only. The colour is set again
                // inside because it changes on the way to the glove and the belt.
                parts.AddMirrored(half =>
                {
                    half.Color = suit;
                    half.Tube(
                        MeshBuilder.Bend(
                            [new Vector3(0.19f, 0.5f, -0.05f), new Vector3(0.26f, 0.32f, 0.1f), new Vector3(0.15f, 0.42f, 0.34f)],
                            3
                        ),
                        0.05f,
                        8
                    );
                    half.Tube(
                        MeshBuilder.Bend(
                            [new Vector3(0.1f, 0.2f, 0.05f), new Vector3(0.13f, 0.28f, 0.35f), new Vector3(0.12f, 0.08f, 0.66f)],
                            3
                        ),
                        0.07f,
                        8
                    );
                    half.Color = Finish.Black;
                    // The glove encloses the end of the arm at (0.15, 0.42, 0.34) and reaches the
                    // rim of the wheel, whose middle is at height 0.44 and depth 0.39. Moving the
                    // wheel means moving arm and glove as well.
                    half.Sphere(new Vector3(0.145f, 0.43f, 0.36f), 0.045f, 8);

                    // Belts over the shoulders.
                    half.Color = Finish.White;
                    half.Box(new Vector3(0.09f, 0.47f, 0.035f), new Vector3(0.05f, 0.24f, 0.01f));
                });

                // The helmet reaches 0.145 below its middle, to 0.575, and so sinks into the
                // torso, which ends at 0.59; no neck is needed.
                AddHelmet(car, new Vector3(0f, 0.72f, 0f));
                parts.Color = Finish.Black;
                // The wheel is made in the plane of Y and Z. The quarter turn sets it across the
                // car, the tilt of 0.35, about 20 degrees, leans its top ahead, and the shift
                // comes last so that it turns around its own middle.
                parts.AddPlaced(
                    Matrix4x4.CreateRotationY(-MathF.PI / 2f)
                        * Matrix4x4.CreateRotationX(0.35f)
                        * Matrix4x4.CreateTranslation(0f, 0.44f, 0.39f),
                    AddSteeringWheel
                );
            }
        );

    /// <param name="place">The middle of the head.</param>
    private static void AddHelmet(CarAssembly car, Vector3 place)
    {
        var parts = car.Parts;
        parts.Color = Gloss.Paint(car.Car.Helmet, 0.85f);
        parts.Hull(
            [
                new HullRing(-0.145f, 0.01f, 0.02f, 0.02f),
                new HullRing(-0.13f, 0.01f, 0.07f, 0.075f),
                new HullRing(-0.07f, 0.005f, 0.12f, 0.13f),
                new HullRing(0.02f, 0f, 0.128f, 0.145f),
                new HullRing(0.09f, -0.01f, 0.11f, 0.13f),
                new HullRing(0.135f, -0.03f, 0.07f, 0.085f, 2.5f),
                new HullRing(0.148f, -0.04f, 0.03f, 0.04f),
            ],
            20,
            2,
            place
        );
        parts.Color = Gloss.Paint(Color.FromHex(0x0B0C10), 0.95f);
        // The visor's rings are 3 to 4 mm wider than the helmet at the same depth, 0.131 against
        // 0.128 at 0.02, so it lies over the shell without flickering through it.
        parts.Hull(
            [
                new HullRing(0.02f, 0.02f, 0.131f, 0.045f, 2.8f),
                new HullRing(0.09f, 0.02f, 0.114f, 0.05f, 2.8f),
                new HullRing(0.132f, 0.018f, 0.075f, 0.045f, 2.8f),
                new HullRing(0.147f, 0.016f, 0.03f, 0.03f),
            ],
            18,
            2,
            place
        );
    }

    /// <summary>Floor, doors, bulkheads and dashboard below the windows.</summary>
    private static void AddTub(CarAssembly car, float floor)
    {
        var (parts, curves) = (car.Parts, car.Curves);
        // The tub spans only this stretch; both bulkheads and the dashboard use the same two ends.
        var (rear, front) = curves.CabinAbove(0.07f);
        parts.Color = Finish.Trim;
        var steps = parts.Corners(10, 4);
        for (var i = 0; i < steps; i++)
        {
            var (z0, z1) = (float.Lerp(rear, front, i / (float)steps), float.Lerp(rear, front, (i + 1f) / steps));
            var (a, b) = (Edge(z0), Edge(z1));
            parts.AddMirrored(half =>
            {
                // A ledge from the glass inwards hides the body's cut edge; the door goes down from there.
                half.Quad(a with { X = a.X + 0.075f }, a, b, b with { X = b.X + 0.075f });
                half.Quad(a, a with { Y = floor }, b with { Y = floor }, b);
            });
            // The floor reaches from side to side in one piece, so it stays outside the mirrored
            // part.
            parts.Quad(new Vector3(-a.X, floor, z0), new Vector3(-b.X, floor, z1), b with { Y = floor }, a with { Y = floor });
        }

        var (back, dash) = (Edge(rear), Edge(front));
        // The corners of the two end walls go round in opposite directions, so that each faces the
        // cabin.
        parts.Quad(back with { X = -back.X, Y = floor }, back with { Y = floor }, back, back with { X = -back.X });
        parts.Quad(dash with { Y = floor }, dash with { X = -dash.X, Y = floor }, dash with { X = -dash.X }, dash);
        parts.Color = Finish.Black;
        // The dashboard reaches 2 cm above the ledge and from 0.25 behind the front wall to 0.05
        // beyond it, which covers the wall's upper edge.
        parts.RoundedBox(new Vector3(0f, dash.Y - 0.06f, front - 0.1f), new Vector3(dash.X * 2f, 0.16f, 0.3f), 0.05f);

        // The upper edge of the door, 8 cm inside the cabin's foot. The ledge goes 7.5 cm back out
        // and so ends 5 mm short of the glass.
        Vector3 Edge(float z) => new(curves.CabinHalfWidth(z, curves.CabinFoot(z)) - 0.08f, curves.Shoulder.Evaluate(z) + 0.012f, z);
    }

    /// <summary>A hoop behind the seat, one round the windscreen, and the bars that join them.</summary>
    private static void AddCage(CarAssembly car, float seatZ, float floor)
    {
        var (parts, curves) = (car.Parts, car.Curves);
        parts.Color = Finish.Frame;
        // Both follow the seat. The rear hoop's tube begins at -0.26, 1.5 cm behind the backrest,
        // which ends at -0.245.
        var (hoopZ, frontZ) = (seatZ - 0.28f, seatZ + 0.62f);
        var hoop = Hoop(hoopZ);
        var front = Hoop(frontZ);
        // One tube from floor to floor, left to right, instead of two mirrored halves, so the bar
        // under the roof has no joint in the middle.
        parts.Tube(
            MeshBuilder.Bend(
                [
                    hoop[0] with
                    {
                        X = -hoop[0].X,
                        Y = floor,
                    },
                    hoop[0] with
                    {
                        X = -hoop[0].X,
                    },
                    hoop[1] with
                    {
                        X = -hoop[1].X,
                    },
                    hoop[1],
                    hoop[0],
                    hoop[0] with
                    {
                        Y = floor,
                    },
                ],
                4
            ),
            TubeRadius,
            8
        );
        // The front hoop gets only its bar under the roof here; its sides are the mirrored tubes
        // below, which run on ahead and down along the windscreen.
        parts.Tube(front[1] with { X = -front[1].X }, front[1], TubeRadius, 8);
        parts.Tube(
            new Vector3(-hoop[0].X, curves.Shoulder.Evaluate(hoopZ) + 0.05f, hoopZ),
            new Vector3(hoop[0].X, curves.Shoulder.Evaluate(hoopZ) + 0.05f, hoopZ),
            TubeRadius,
            8
        );
        parts.AddMirrored(half =>
        {
            half.Tube(hoop[1], front[1], TubeRadius, 8);
            half.Tube(
                MeshBuilder.Bend(
                    [front[1], front[0], front[0] with { Z = frontZ + 0.35f, Y = curves.Shoulder.Evaluate(frontZ + 0.3f) - 0.05f }],
                    4
                ),
                TubeRadius,
                8
            );
            half.Tube(hoop[0] with { Y = floor + 0.35f }, front[0] with { Y = floor + 0.2f, Z = frontZ + 0.2f }, TubeRadius, 8);
            // The stay drops from the hoop's upper corner to 5 cm below the shoulder line, 0.6
            // further back.
            half.Tube(hoop[1], new Vector3(hoop[1].X, curves.Shoulder.Evaluate(hoopZ - 0.6f) - 0.05f, hoopZ - 0.6f), TubeRadius, 8);
        });

        // Just inside the roof: where its side ends, and where it is nearly level.
        Vector3[] Hoop(float z)
        {
            var (edge, roof) = (curves.CabinEdge(z), curves.Roof(z));
            var half = curves.CabinHalfWidth(z, edge);
            // Right-hand points only, the side first and the roof second; callers negate X for the
            // left. With edge 1.1, roof 1.3 and half width 0.6 they are (0.54, 1.04) and (0.36,
            // 1.205). The distances keep the tube, 2 cm in radius, below the roof skin.
            return [new Vector3(half - 0.06f, edge - 0.06f, z), new Vector3(half * 0.6f, float.Lerp(edge, roof, 0.8f) - 0.055f, z)];
        }
    }

    private static void AddSteeringWheel(MeshBuilder parts)
    {
        const float radius = 0.15f;
        const float thickness = 0.014f;
        var corners = parts.Corners(20, 10);
        // One point more than corners: the last falls on the first and closes the rim, though the
        // tube itself is built as an open one.
        var path = new Vector3[corners + 1];
        for (var i = 0; i <= corners; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / corners);
            path[i] = new Vector3(0f, cos * radius, sin * radius);
        }

        parts.Tube(path, thickness, 6, isClosed: false);
        // A single upright spoke across the whole wheel.
        parts.Tube(new Vector3(0f, -radius, 0f), new Vector3(0f, radius, 0f), thickness, 5);
    }
}
