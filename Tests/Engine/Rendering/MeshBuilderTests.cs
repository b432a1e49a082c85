/*
 * Builds each basic shape of MeshBuilder and checks triangle by triangle that winding and normals
 * face outwards. Shapes supplies a name and a building action per case, and the test runs each at
 * two levels of detail under a rotation. Outwards is judged from the origin, so a new shape has to
 * be placed around it.
 */
using Engine.Rendering.Meshes;

namespace Tests.Engine.Rendering;

public class MeshBuilderTests
{
    /// <summary>
    /// For a new entry the origin must lie strictly behind every face, and the mesh needs at least
    /// 12 triangles, as many as a plain box has.
    /// </summary>
    public static TheoryData<string, Action<MeshBuilder>> Shapes =>
        new()
        {
            { "box", builder => builder.Box(Vector3.Zero, Vector3.One) },
            { "rounded box", builder => builder.RoundedBox(Vector3.Zero, new Vector3(2f, 1f, 1.5f), 0.2f) },
            { "sphere", builder => builder.Sphere(Vector3.Zero, 1f) },
            { "tube", builder => builder.Tube([new Vector3(-1f, 0f, 0f), Vector3.Zero, new Vector3(0.9f, 0.3f, 0f)], 0.2f) },
            {
                "hull",
                builder =>
                    builder.Hull([
                        new HullRing(-1f, 0f, 0.3f, 0.2f),
                        new HullRing(0f, 0.1f, 0.8f, 0.5f, 4f),
                        new HullRing(0.8f, 0f, 0.1f, 0.1f),
                    ])
            },
            {
                "plate",
                builder =>
                    builder.Plate(
                        [new Vector2(-0.5f, -0.4f), new Vector2(-0.4f, 0.6f), new Vector2(0.7f, 0.3f), new Vector2(0.5f, -0.5f)],
                        0f,
                        0.1f
                    )
            },
            { "mirrored box", builder => builder.AddMirrored(static half => half.Box(Vector3.Zero, Vector3.One)) },
            {
                "lathe",
                builder => builder.Lathe([new Vector2(-1f, 0f), new Vector2(-1f, 0.5f), new Vector2(0.5f, 0.7f), new Vector2(1f, 0f)])
            },
        };

    /// <summary>A face that is turned the wrong way is invisible, and a normal that is off by a half turn is black.</summary>
    [Theory]
    [MemberData(nameof(Shapes))]
    public void Every_face_and_normal_of_a_shape_points_outwards(string shape, Action<MeshBuilder> add)
    {
        foreach (var detail in new[] { 1f, 0.4f })
        {
            // The rotation shows whether normals are turned along with positions. It goes around
            // the origin, which therefore stays inside.
            var builder = new MeshBuilder(detail) { Placement = Matrix4x4.CreateRotationY(0.7f) };
            add(builder);
            var mesh = builder.Build(shape);

            // An empty mesh would pass the loop below without a single check.
            Assert.True(mesh.TriangleCount >= 12, $"{shape} has {mesh.TriangleCount} triangles");
            for (var i = 0; i < mesh.Indices.Length; i += 3)
            {
                var (a, b, c) = (mesh.Vertices[mesh.Indices[i]], mesh.Vertices[mesh.Indices[i + 1]], mesh.Vertices[mesh.Indices[i + 2]]);
                // The cross product follows the order of the corners, so swapping two of them
                // reverses it.
                var face = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
                // Triangles that have shrunk to a line or a point have no usable direction.
                if (face.Length() < 1e-6f)
                    continue;

                var middle = (a.Position + b.Position + c.Position) / 3f;
                Assert.True(Vector3.Dot(face, a.Normal + b.Normal + c.Normal) > 0f, $"{shape}: face {i / 3} is turned against its normals");
                // The dot product is positive when the origin lies behind the plane of the face.
                // The tube bends, so it is held only to the comparison with its normals.
                Assert.True(shape == "tube" || Vector3.Dot(face, middle) > 0f, $"{shape}: face {i / 3} points inwards");
            }
        }
    }
}
