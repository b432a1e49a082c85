/*
 * Checks how the strength of the weather spreads to its effects and how rain is kept around the
 * camera. In the first case a container on the parent object passes its weight to fog and a
 * post-processing volume on the children. In the second a controller fills grid cells with copies
 * of a particle prefab and moves them as the view turns. Frames are advanced before reading, so
 * that the components have started or caught up.
 */
using Engine.Rendering;
using Engine.Rendering.Particles;
using Engine.Rendering.PostProcessing;
using PDLX.Shared.TrackConditions;

namespace Tests.Shared.TrackConditions;

public class TrackConditionTests
{
    [Fact]
    public void The_strength_of_the_weather_reaches_every_active_effect()
    {
        using var test = new TestWorld();
        var weather = test.Scene.Create("Weather");
        var fog = new SceneObject("Fog", weather).AddComponent(new EnableFog { FogDensity = 0.01f });
        var volume = new SceneObject("Look", weather).AddComponent(
            new Volume { SharedProfile = new VolumeProfile("rain").With<DepthOfField>(static _ => { }) }
        );
        volume.SceneObject.AddComponent(
            new TrackConditionVolumeWeightSetter
            {
                Volume = volume,
                ControlDepthOfField = true,
                MinStartDepthOfFieldWeight = 100f,
                MaxStartDepthOfFieldWeight = 20f,
                MinEndDepthOfFieldWeight = 400f,
                MaxEndDepthOfFieldWeight = 40f,
            }
        );
        var container = weather.AddComponent<TrackConditionContainer>();
        test.AdvanceFrames(1);

        container.SetWeight(0.25f);

        // Half the way between both distances, and four times that because the volume counts by a quarter.
        var focus = volume.Profile!.Get<DepthOfField>()!;
        // The start is halfway between 100 and 20, so 60, and 60 / 0.25 = 240. The end is halfway
        // between 400 and 40, so 220, and 220 / 0.25 = 880.
        Assert.Equal((0.25f, 240f, 880f), (volume.Weight, focus.GaussianStart.Value, focus.GaussianEnd.Value));
        // The density is scaled by the weight: 0.01 * 0.25 = 0.0025.
        Assert.True(test.World.Rendering.Look is { HasFog: true, FogDensity: 0.0025f });

        fog.SceneObject.IsActive = false;
        container.SetWeight(1f);
        // Inactive fog is passed over: the density keeps its earlier value instead of rising to
        // 0.01 with the full weight.
        Assert.True(test.World.Rendering.Look is { HasFog: false, FogDensity: 0.0025f });
    }

    [Fact]
    public void It_rains_above_the_ground_where_the_camera_looks_and_cells_move_with_it()
    {
        using var test = new TestWorld();
        var camera = test.Scene.Create("Camera").AddComponent<Camera>();
        camera.Transform.Position = new Vector3(0f, 3f, 0f);
        var rain = test
            .Scene.Create("Rain")
            .AddComponent(
                new GridParticleSystemController
                {
                    RainParticleSystemPrefab = new SceneObject("Drops").AddComponent(
                        new ParticleSystem { EmissionRate = 40f, StartSpeed = 25f }
                    ),
                }
            );
        test.AdvanceFrames(2);

        // The cells are copied because the active ones change once the camera turns.
        var ahead = rain.ActiveCells.ToArray();
        // The camera looks along +z, so cells reach at most one behind it, and none lies below the
        // ground.
        Assert.All(ahead, static cell => Assert.True(cell is { Y: >= 0, Z: >= -1 }));
        Assert.Contains(ahead, static cell => cell.Z == 3);

        camera.Transform.EulerAngles = new Vector3(0f, 180f, 0f);
        test.AdvanceFrames(2);
        Assert.DoesNotContain(rain.ActiveCells, static cell => cell.Z > 0);
        // Cells that fall out of view are used again for those that come into it, so a full turn
        // may add two objects at most.
        Assert.InRange(rain.SceneObject.Children.Count, ahead.Length, ahead.Length + 2);

        rain.SetWeight(2f);
        var drops = rain.SceneObject.GetComponentsInChildren<ParticleSystem>().First();
        // A weight of 2 does not raise the emission above the 40 of the prefab.
        Assert.Equal((40f, 2f), (drops.EmissionRate, drops.StartLifetime.Constant));
        Assert.True(drops.ParticleCount > 0, "A cell that comes into view has no drops yet.");
    }
}
