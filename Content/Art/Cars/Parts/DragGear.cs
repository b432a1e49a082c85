using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Cars.Parts;

/// <summary>What a car needs to stay on the road and to stop: wheelie bar, parachutes and wings.</summary>
public static class DragGear
{
    /// <summary>Two long arms with small wheels that keep the nose down.</summary>
    /// <param name="root">Where the right arm leaves the axle.</param>
    public static void AddWheelieBar(MeshBuilder parts, Vector3 root, float length, float wheelHeight = 0.09f)
    {
        const float radius = 0.05f;
        var end = new Vector3(root.X * 0.72f, wheelHeight, root.Z - length);
        parts.AddMirrored(half =>
        {
            half.Color = Finish.Frame;
            half.Tube(root, end, 0.014f, 6);
            half.Tube(root with { Y = root.Y - 0.16f }, end, 0.012f, 6);
            half.Tube(Vector3.Lerp(root, end, 0.45f), Vector3.Lerp(root with { Y = root.Y - 0.16f }, end, 0.45f), 0.009f, 5);
            AddSmallWheel(half, end, radius);
        });
        parts.Color = Finish.Polished;
        parts.Tube(end with { X = -end.X }, end, 0.012f, 6);
        parts.Color = Finish.Frame;
        var middle = Vector3.Lerp(root, end, 0.6f);
        parts.Tube(middle with { X = -middle.X }, middle, 0.009f, 5);
    }

    /// <summary>A packed parachute on its bracket.</summary>
    public static void AddParachute(MeshBuilder parts, Vector3 place, uint color)
    {
        parts.Color = Finish.Frame;
        parts.Tube(place + new Vector3(0f, 0f, 0.3f), place, 0.02f, 6);
        parts.Color = color;
        parts.RoundedBox(place, new Vector3(0.19f, 0.17f, 0.3f), 0.06f);
        parts.Color = Finish.Black;
        parts.RoundedBox(place - new Vector3(0f, 0f, 0.145f), new Vector3(0.1f, 0.09f, 0.03f), 0.012f, 2);
        parts.RoundedBox(place + new Vector3(0f, 0f, 0.02f), new Vector3(0.196f, 0.176f, 0.025f), 0.05f, 2);
    }

    /// <summary>A plate that shows the wing's painted picture on its outside, and its twin on the left.</summary>
    /// <param name="outline">Places along z and y from the rear lower corner, clockwise as seen from the right.</param>
    /// <param name="corner">Where the right plate's rear lower corner stands.</param>
    public static void AddEndPlates(CarAssembly car, ReadOnlySpan<Vector2> outline, Vector3 corner)
    {
        var middle = Vector2.Zero;
        foreach (var point in outline)
            middle += point / outline.Length;

        var views = car.Curves.Shape.Views;
        for (var i = 0; i < outline.Length; i++)
        {
            Vector3[] triangle =
            [
                new(0f, middle.Y, middle.X),
                new(0f, outline[i].Y, outline[i].X),
                new(0f, outline[(i + 1) % outline.Length].Y, outline[(i + 1) % outline.Length].X),
            ];
            AddFace(BodyView.WingRight, Vector3.UnitX, triangle, Array.ConvertAll(triangle, point => corner + point));
            (triangle[1], triangle[2]) = (triangle[2], triangle[1]);
            AddFace(BodyView.WingLeft, -Vector3.UnitX, triangle, Array.ConvertAll(triangle, point => BodyFaces.Mirror(corner) + point));
        }

        var shape = outline.ToArray();
        car.Parts.Color = Finish.Black;
        car.Parts.AddMirrored(half =>
            half.AddPlaced(Matrix4x4.CreateTranslation(corner.X - 0.009f, corner.Y, corner.Z), plate => plate.Plate(shape, 0f, 0.014f))
        );

        void AddFace(BodyView view, Vector3 normal, Vector3[] painted, Vector3[] placed)
        {
            var first = car.Skin.VertexCount;
            for (var i = 0; i < 3; i++)
                car.Skin.Vertex(placed[i], normal, views.Uv(view, painted[i]));
            car.Skin.Triangle(first, first + 1, first + 2);
        }
    }

    /// <summary>A wing on struts over the boot, with painted end plates.</summary>
    /// <param name="middle">Of its blade.</param>
    /// <param name="plate">Length and height of the end plates.</param>
    public static void AddWing(CarAssembly car, Vector3 middle, float halfSpan, float depth, Vector2 plate)
    {
        AddBlade(car.Parts, middle, halfSpan, depth, 9f, Finish.Black);
        AddEndPlates(
            car,
            [new(0f, 0f), new(0f, plate.Y), new(plate.X * 0.72f, plate.Y), new(plate.X, plate.Y * 0.5f), new(plate.X, 0f)],
            middle + new Vector3(halfSpan + 0.01f, plate.Y * -0.5f, plate.X * -0.52f)
        );
        foreach (var x in new[] { halfSpan * 0.35f, halfSpan * 0.42f })
        {
            var foot = car.Surface.FromTop(x, middle.Z + 0.12f) - new Vector3(0f, 0.02f, 0f);
            car.Parts.AddMirrored(half =>
            {
                half.Color = Finish.Black;
                half.Tube(foot, middle + new Vector3(x, 0f, 0.05f), 0.014f, 6);
                half.Tube(foot + new Vector3(0f, 0f, 0.12f), middle + new Vector3(x, 0f, -0.05f), 0.01f, 6);
            });
        }
    }

    /// <summary>A shelf that goes on where the boot ends, between tall painted plates.</summary>
    public static void AddTailSpoiler(CarAssembly car)
    {
        var rear = car.Curves.Rear;
        var deck = car.Surface.FromTop(0f, rear + 0.05f);
        var halfWidth = car.Curves.Width.Evaluate(rear + 0.1f) + 0.02f;
        AddBlade(car.Parts, deck + new Vector3(0f, 0.07f, -0.16f), halfWidth, 0.5f, 16f, Finish.Lacquer(car.Car.Lacquer));
        AddEndPlates(
            car,
            [new(0f, 0.05f), new(0f, 0.44f), new(0.34f, 0.4f), new(0.72f, 0.1f), new(0.66f, 0f)],
            new Vector3(halfWidth + 0.012f, deck.Y - 0.2f, deck.Z - 0.5f)
        );
    }

    /// <summary>A wing's blade across the car.</summary>
    /// <param name="angle">Degrees that its rear edge stands up.</param>
    public static void AddBlade(MeshBuilder parts, Vector3 middle, float halfSpan, float depth, float angle, uint color)
    {
        parts.Color = color;
        parts.AddPlaced(
            Matrix4x4.CreateRotationX(angle * MathF.PI / 180f) * Matrix4x4.CreateTranslation(middle),
            blade =>
                blade.Hull(
                    [
                        new HullRing(-depth * 0.5f, 0.004f, halfSpan, 0.005f, 9f),
                        new HullRing(0f, 0f, halfSpan, 0.016f, 9f),
                        new HullRing(depth * 0.32f, -0.004f, halfSpan, 0.018f, 9f),
                        new HullRing(depth * 0.5f, -0.006f, halfSpan, 0.006f, 9f),
                    ],
                    24,
                    2
                )
        );
    }

    private static void AddSmallWheel(MeshBuilder parts, Vector3 place, float radius)
    {
        parts.Color = Finish.Rubber;
        parts.Lathe(
            [
                new(-0.02f, 0f),
                new(-0.02f, radius * 0.85f),
                new(-0.014f, radius),
                new(0.014f, radius),
                new(0.02f, radius * 0.85f),
                new(0.02f, radius * 0.5f),
            ],
            18,
            place
        );
        parts.Color = Finish.Polished;
        parts.Lathe([new(0.02f, radius * 0.5f), new(0.022f, 0f)], 12, place);
    }
}
