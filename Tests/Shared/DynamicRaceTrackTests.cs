/*
 * Checks the strip that a race track lays along a spline: its vertices and material parts, the
 * side its faces are seen from, and how it follows a wanted length. Lay builds a straight strip
 * from the origin to a given end and adds it to the scene, after which the mesh can be read from
 * its MeshRenderer. FrontFacesSeenFrom then tells which triangles face a given eye.
 */
using Engine.Rendering;
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using Engine.Splines;
using PDLX.Shared;

namespace Tests.Shared;

public class DynamicRaceTrackTests
{
    private static readonly Material Concrete = new(new Shader("Concrete", ""));

    /// <summary>
    /// Walls raise a section from 4 corners to 12. A second part appears only when there are walls
    /// and they have a material of their own; a wall material without walls changes nothing.
    /// </summary>
    [Theory]
    [InlineData("walls with a material of their own", true, true, 12, 2)]
    [InlineData("walls that look like the deck", true, false, 12, 1)]
    [InlineData("no walls", false, true, 4, 1)]
    public void Walls_add_corners_and_parts(string rule, bool hasWalls, bool hasMaterial, int cornersOfSection, int parts)
    {
        using var test = new TestWorld();
        var track = Lay(
            test,
            new Vector3(0f, 0f, 20f),
            track => (track.AddLeftWall, track.AddRightWall, track.WallMaterial) = (hasWalls, hasWalls, hasMaterial ? Concrete : null)
        );
        var renderer = track.GetComponent<MeshRenderer>()!;

        // A way of 20 sampled at a resolution of 1 gives 20 sections, so 240 vertices with walls
        // and 80 without.
        Assert.True(renderer.Mesh!.Vertices.Length == cornersOfSection * 20, rule);
        Assert.True(renderer.Mesh.SubMeshes.Count == parts && renderer.Materials.Length == parts, rule);
    }

    [Fact]
    public void Whoever_drives_on_it_sees_deck_and_walls_from_the_front()
    {
        using var test = new TestWorld();
        var mesh = Lay(test, new Vector3(0f, 0f, 20f)).GetComponent<MeshRenderer>()!.Mesh!;
        // The eye is above the middle of the deck, between walls expected at 2.5 to either side.
        var eye = new Vector3(0f, 0.8f, 10f);

        // Each pair is a point on a surface and the direction in which one looks at it: down at
        // the deck, left and right at the walls.
        foreach (
            var (point, direction) in ((Vector3, Vector3)[])
                [(new(1f, 0.25f, 12f), -Vector3.UnitY), (new(-2.5f, 0.8f, 11f), -Vector3.UnitX), (new(2.5f, 0.8f, 11f), Vector3.UnitX)]
        )
            Assert.True(
                FrontFacesSeenFrom(mesh, eye)
                    .Any(face => Vector3.Dot(face.Normal, direction) < -0.9f && face.Bounds.Expanded(new Vector3(0.01f)).Contains(point)),
                $"{point}"
            );
    }

    [Fact]
    public void The_strip_and_the_finish_follow_the_wanted_length_and_a_spline_without_way_takes_the_strip_away()
    {
        using var test = new TestWorld();
        var track = Lay(test, new Vector3(0f, 0f, 20f));
        var manager = test
            .Scene.Create("Manager")
            .AddComponent(new TrackManager { Track = track.SceneObject, FinishLine = test.Scene.Create("Finish").Transform });
        var renderer = track.GetComponent<MeshRenderer>()!;

        manager.UpdateTrackLength(5f);
        // A wanted length of 5 leaves the strip at its 20, so it is not shortened.
        Assert.Equal(20f, renderer.Mesh!.Bounds.Max.Z, 3);

        manager.UpdateTrackLength(400f);
        // For a length of 400 the finish stands exactly at 400 while the strip runs on to 500,
        // leaving 100 beyond the line.
        Assert.Equal((500f, 400f), (MathF.Round(renderer.Mesh.Bounds.Max.Z), manager.FinishLine!.Position.Z));

        // One knot is left and with it no way to cover. The change to the spline alone must clear
        // both meshes, as no frame is advanced here.
        track.GetComponent<SplineContainer>()!.Spline!.RemoveAt(1);
        Assert.True(renderer.Mesh is null && track.ColliderMesh is null);
    }

    /// <summary>
    /// The strip joins the scene last, so that the track starts with its spline, its renderer and
    /// whatever the callback changed already in place.
    /// </summary>
    private static DynamicRaceTrack Lay(TestWorld test, Vector3 end, Action<DynamicRaceTrack>? change = null)
    {
        var strip = new SceneObject("Strip");
        strip.AddComponent(new SplineContainer { Spline = new Spline(SplineKnot.Corner(default), SplineKnot.Corner(end)) });
        strip.AddComponent<MeshRenderer>();
        var track = strip.AddComponent(new DynamicRaceTrack { SamplingResolution = 1f, TrackMaterial = Concrete });
        change?.Invoke(track);
        test.Scene.Add(strip);
        return track;
    }

    private static IEnumerable<(Vector3 Normal, Bounds Bounds)> FrontFacesSeenFrom(Mesh mesh, Vector3 eye)
    {
        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            var (a, b, c) = (
                mesh.Vertices[mesh.Indices[i]].Position,
                mesh.Vertices[mesh.Indices[i + 1]].Position,
                mesh.Vertices[mesh.Indices[i + 2]].Position
            );
            // The winding decides the side: edges along z and then x give a normal along +y, so
            // such a triangle is seen from above. The sign of the dot product is enough here, and
            // the length is normalised only for the result.
            var normal = Vector3.Cross(b - a, c - a);
            if (Vector3.Dot(normal, eye - a) > 0f)
                yield return (Vector3.Normalize(normal), Bounds.Empty.With(a).With(b).With(c));
        }
    }
}
