using Engine.Rendering.Meshes;
using PDLX.Content.Art.Cars;

namespace Tests.Content.Art.Cars;

public class CarModelTests
{
    public static TheoryData<string> Cars => [.. CarLibrary.Ids];

    [Theory]
    [MemberData(nameof(Cars))]
    public void Every_car_can_be_built_and_lit(string id)
    {
        var model = CarModel.Build(CarLibrary.Find(id));

        foreach (var pair in new[] { model.Skin, model.Parts, model.FrontWheel, model.RearWheel })
        {
            AssertLit(pair.Full);
            AssertLit(pair.Reduced);
            Assert.InRange(pair.Reduced.TriangleCount, 1, pair.Full.TriangleCount * 0.6f);
        }
    }

    /// <summary>A single normal without a direction spreads as a black block over the picture.</summary>
    private static void AssertLit(Mesh mesh)
    {
        Assert.All(mesh.Vertices, vertex =>
        {
            Assert.InRange(vertex.Normal.Length(), 0.99f, 1.01f);
            Assert.True(float.IsFinite(vertex.Position.X + vertex.Position.Y + vertex.Position.Z + vertex.Uv.X + vertex.Uv.Y));
        });
    }
}
