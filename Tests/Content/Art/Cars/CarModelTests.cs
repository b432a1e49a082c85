/*
 * Builds a model for each id in CarLibrary and checks its meshes as pure geometry. The full and
 * the reduced skin are probed for holes, with the body curves telling where the surface should be.
 * Then the skin, the parts and both wheels are checked vertex by vertex, and their reduced forms
 * must really be smaller.
 */
using Engine.Rendering.Meshes;
using PDLX.Content.Art.Cars;

namespace Tests.Content.Art.Cars;

public class CarModelTests
{
    public static TheoryData<string> Cars => [.. CarLibrary.Ids];

    [Theory]
    [MemberData(nameof(Cars))]
    public void Every_car_can_be_built_and_lit_and_has_no_holes(string id)
    {
        var model = CarModel.Build(CarLibrary.Find(id));
        AssertClosed(new BodySurface(model.Skin.Full), model.Curves);
        AssertClosed(new BodySurface(model.Skin.Reduced), model.Curves);

        foreach (var pair in new[] { model.Skin, model.Parts, model.FrontWheel, model.RearWheel })
        {
            AssertLit(pair.Full);
            AssertLit(pair.Reduced);
            // At least one triangle must remain and at most 60 % of them: of 1000, 600 pass and
            // 601 fail.
            Assert.InRange(pair.Reduced.TriangleCount, 1, pair.Full.TriangleCount * 0.6f);
        }
    }

    /// <summary>Looks at the body from all sides. Through a hole one sees its other side, or nothing.</summary>
    private static void AssertClosed(BodySurface surface, BodyCurves curves)
    {
        var middle = (curves.Rear + curves.Front) / 2f;
        for (var step = 1; step < 200; step++)
        {
            var z = float.Lerp(curves.Rear, curves.Front, step / 200f);
            var (shoulder, halfWidth) = (curves.Shoulder.Evaluate(z), curves.Width.Evaluate(z));
            Assert.True(surface.FromSide(z, shoulder - 0.05f).X > 0f, $"There is a hole in the side at {z}.");
            // The top is probed halfway between the middle line and the side, and only where the
            // curves don't count the middle point as inside.
            if (!curves.IsInside(0f, z, 0f))
                Assert.True(surface.FromTop(halfWidth * 0.5f, z).Y > shoulder - 0.15f, $"There is a hole in the top at {z}.");
        }

        for (var step = -9; step < 10; step++)
        {
            // Runs from -0.75 to 0.75 of the half width, so the outer corners of nose and tail are
            // left out.
            var share = step / 12f;
            Assert.True(
                surface.FromFront(curves.Width.Evaluate(curves.Front) * share, HeightAt(curves.Front)).Z > middle,
                $"There is a hole in the nose at {share}."
            );
            Assert.True(
                surface.FromRear(curves.Width.Evaluate(curves.Rear) * share, HeightAt(curves.Rear)).Z < middle,
                $"There is a hole in the tail at {share}."
            );
        }

        float HeightAt(float z) => (curves.Sill.Evaluate(z) + curves.Top.Evaluate(z)) / 2f;
    }

    /// <summary>A single normal without a direction spreads as a black block over the picture.</summary>
    private static void AssertLit(Mesh mesh)
    {
        Assert.All(
            mesh.Vertices,
            vertex =>
            {
                Assert.InRange(vertex.Normal.Length(), 0.99f, 1.01f);
                // One sum is enough, since a NaN or an infinity in any term leaves the sum without
                // a finite value.
                Assert.True(float.IsFinite(vertex.Position.X + vertex.Position.Y + vertex.Position.Z + vertex.Uv.X + vertex.Uv.Y));
            }
        );
    }
}
