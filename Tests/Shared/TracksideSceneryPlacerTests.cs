/*
 * Places scenery along a track in a windowless test world and compares the names and positions of
 * what was placed as the track length changes. The list taken after the first frame is the
 * yardstick for the later checks, so the steps depend on their order.
 */
using PDLX.Shared;

namespace Tests.Shared;

public class TracksideSceneryPlacerTests
{
    [Fact]
    public void Scenery_keeps_its_distances_and_comes_back_with_the_old_length()
    {
        using var test = new TestWorld();
        var placer = test
            .Scene.Create("Land")
            .AddComponent(new TracksideSceneryPlacer { BuildingPrefabs = [new("House")], TreePrefabs = [new("Tree"), new("Bush")] });
        test.AdvanceFrames(1);
        var first = Places();

        // No frame runs between this call and the check, so only its immediate effect is tested.
        placer.UpdateTrackLength(449.9f);
        Assert.Equal(first, Places());

        placer.UpdateTrackLength(1000f);
        test.AdvanceFrames(1);
        Assert.True(Places().Count > first.Count);

        placer.UpdateTrackLength(400f);
        test.AdvanceFrames(1);
        Assert.Equal(first, Places());

        Assert.InRange(first.Count(object3 => object3.Name.StartsWith("Building", StringComparison.Ordinal)), 20, 30);
        Assert.All(first, object3 => Assert.True(MathF.Abs(object3.Position.X) >= 5f + 3f));
        for (var i = 0; i < first.Count; i++)
            Assert.All(first.Skip(i + 1), other => Assert.True(Vector3.Distance(first[i].Position, other.Position) >= 4f));

        // Single also fails the test when the placer has no child or more than one.
        List<(string Name, Vector3 Position)> Places() =>
            [.. placer.SceneObject.Children.Single().Children.Select(static child => (child.Name, child.Transform.Position))];
    }
}
