/*
 * Checks how a seated crowd is divided into instanced batches and how people placed singly in the
 * scene are absorbed into it. Both cases fill a crowd object, add it to the scene and advance a
 * frame, then inspect what is handed to rendering. Person builds the plain box that serves as
 * everybody's mesh.
 */
using Engine.Rendering;
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using PDLX.Shared;

namespace Tests.Shared;

public class SeatedCrowdRendererTests
{
    private static readonly Material Clothes = new(new Shader("Crowd", ""));

    [Fact]
    public void A_crowd_is_cut_into_compact_batches_that_cover_everybody()
    {
        using var test = new TestWorld();
        // The 2047 seats form 89 rows of 23, and the number is two full batches of 1023 plus one.
        // Shuffling them means that cutting the array in its given order would spread every batch
        // over all rows.
        var seats = Enumerable
            .Range(0, 2047)
            .Select(number => Matrix4x4.CreateTranslation(number % 23, 0f, number / 23))
            .OrderBy(static _ => SeededRandom.Shared.Next())
            .ToArray();
        var crowd = new SceneObject("Crowd");
        crowd.Transform.LocalPosition = new Vector3(100f, 0f, 0f);
        crowd.AddComponent(
            new SeatedCrowdRenderer
            {
                CrowdMesh = Person(),
                CrowdMaterial = Clothes,
                LocalMatrices = seats,
            }
        );
        test.Scene.Add(crowd);
        test.AdvanceFrames(1);

        var drawn = test.World.Rendering.InstancedMeshes.ToArray();
        Assert.Equal([1023, 1023, 1], drawn.Select(static batch => batch.Batch.Matrices.Length));
        Assert.All(
            drawn,
            static batch =>
                Assert.All(
                    batch.Batch.Matrices,
                    matrix => Assert.True(batch.Bounds.Contains(matrix.Translation + new Vector3(0f, 0.4f, 0f)))
                )
        );
        // The whole crowd is 88 deep, and 1023 neighbouring seats fill about 45 rows, so 70 leaves
        // room without accepting a scattered batch.
        Assert.True(drawn[0].Bounds.Size.Z < 70f, "The first batch is spread over the whole crowd.");
    }

    [Fact]
    public void People_who_stand_in_the_scene_are_taken_over_in_one_line()
    {
        using var test = new TestWorld();
        // The error has to be announced before the crowd enters the scene, where it is raised.
        test.ExpectError("still has 3 crowd objects");
        var crowd = new SceneObject("Crowd");
        for (var i = 0; i < 3; i++)
            new SceneObject("Person", crowd)
                .AddComponent(new MeshRenderer { Mesh = Person(), Materials = [Clothes] })
                .Transform.LocalPosition = new Vector3(2f, 0f, i);

        // A limit of 0 is treated as 1, so the three people end up in three batches of one.
        var renderer = crowd.AddComponent(new SeatedCrowdRenderer { MaxInstancesPerBatch = 0 });
        test.Scene.Add(crowd);
        test.AdvanceFrames(1);

        Assert.Equal([0f, 1f, 2f], renderer.Batches.Select(static batch => batch.Batch.Matrices.Single().Translation.Z));
        // The single renderers must no longer draw, or each person would appear twice.
        Assert.Equal(0, test.World.Rendering.Meshes.Length);
    }

    private static Mesh Person()
    {
        var builder = new MeshBuilder();
        builder.Box(new Vector3(0f, 0.5f, 0f), new Vector3(0.4f, 1f, 0.4f));
        return builder.Build("person");
    }
}
