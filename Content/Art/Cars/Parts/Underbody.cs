/*
 * Closes the body from within: a tub per wheel arch on both sides and one floor from rear to
 * front. Add sets the dark colour once, and AddTub and AddFloor rely on it. Both use TubDepth and
 * BodyLoft.ArchLip, so that the floor beside an arch ends about where the tub's inner wall stands.
 */
namespace PDLX.Content.Art.Cars.Parts;

/// <summary>Dark tubs behind the wheel arches and a floor, so that nobody looks into an empty shell, not even during a wheelie.</summary>
public static class Underbody
{
    private const float TubDepth = 0.45f;

    public static void Add(CarAssembly car)
    {
        car.Parts.Color = Finish.Dark;
        foreach (var arch in car.Curves.Shape.Arches)
            AddTub(car, arch);
        AddFloor(car);
    }

    private static void AddTub(CarAssembly car, WheelArch arch)
    {
        var halfWidth = car.Curves.Width.Evaluate(arch.Z) - BodyLoft.ArchLip;
        // Stays 0.03 under the body's top line, so that a large arch does not push its tub through
        // the wing.
        var ceiling = car.Curves.Top.Evaluate(arch.Z) - 0.03f;
        var radius = arch.Radius + 0.01f;
        var steps = car.Parts.Corners(12);
        var depth = new Vector3(-TubDepth, 0f, 0f);
        car.Parts.AddMirrored(half =>
        {
            // The first loop sweeps the arc inwards; the second closes the tub with a wall from
            // the arc's inner edge to a height of 0.2.
            for (var i = 0; i < steps; i++)
                half.Quad(Point(i), Point(i + 1), Point(i + 1) + depth, Point(i) + depth);
            for (var i = 0; i < steps; i++)
                half.Quad(
                    Point(i) + depth,
                    Point(i + 1) + depth,
                    new Vector3(halfWidth - TubDepth, 0.2f, Point(i + 1).Z),
                    new Vector3(halfWidth - TubDepth, 0.2f, Point(i).Z)
                );
        });

        Vector3 Point(int step)
        {
            // Step 0 lies at the rear of the arch, the middle step at its top and the last at its
            // front. Where the ceiling is lower than the arc, the arc is cut flat.
            var (sin, cos) = MathF.SinCos(MathF.PI * step / steps);
            return new Vector3(halfWidth, Math.Min(arch.Y + (radius * sin), ceiling), arch.Z - (radius * cos));
        }
    }

    private static void AddFloor(CarAssembly car)
    {
        var curves = car.Curves;
        var steps = car.Parts.Corners(24, 8);
        for (var i = 0; i < steps; i++)
        {
            var (a, b) = (Edge(i), Edge(i + 1));
            car.Parts.Quad(a, b, b with { X = -b.X }, a with { X = -a.X });
        }

        Vector3 Edge(int step)
        {
            var z = float.Lerp(curves.Rear + 0.02f, curves.Front - 0.02f, step / (float)steps);
            // The margin of 0.05 narrows the floor slightly before the arch begins, so it keeps
            // clear of the wheel's opening.
            var isInArch = curves.Shape.Arches.Any(arch => MathF.Abs(z - arch.Z) < arch.Radius + 0.05f);
            var low = curves.Sill.Evaluate(z);
            return new Vector3(
                isInArch ? curves.Width.Evaluate(z) - BodyLoft.ArchLip - TubDepth : curves.SideX(z, low) - 0.01f,
                low + 0.015f,
                z
            );
        }
    }
}
