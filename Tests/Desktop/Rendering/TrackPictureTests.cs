/*
 * Checks for each place that the town behind the finish adds light to the picture when the sun is
 * low and leaves no trace when it is high. The track is loaded as a scene, then its camera is
 * aimed by hand and draws into a small texture. For each height of the sun the same view is drawn
 * with and without the town, and the two pictures are compared byte by byte.
 */
using Engine.Rendering.Cameras;
using Engine.Rendering.Materials;
using PDLX.Content.Art.Places;
using PDLX.Content.Scenes.Tracks;
using PDLX.Desktop.Rendering;
using PDLX.Shared;

namespace Tests.Desktop.Rendering;

[Collection(WindowFixture.Collection)]
public class TrackPictureTests(WindowFixture fixture)
{
    public static TheoryData<string> Places => [.. PlaceLibrary.Ids];

    /// <summary>Its lamps are no more than squares. A long lens behind the finish would show them in the sky.</summary>
    [Theory]
    [MemberData(nameof(Places))]
    public void Nothing_is_seen_of_the_town_but_its_light(string place) =>
        fixture.Run(_ =>
        {
            using var test = new TestWorld();
            TrackScenes.Register(test.World);
            test.World.Scenes.Load(TrackScenes.AddressOf(place));
            test.AdvanceFrames(1);
            var (sun, town) = (
                test.World.Scenes.Find<RacingGameComponents>()!.Sun!,
                test.World.Scenes.FindAll<TrackLamps>().Single(static lamps => lamps.Name == "Town")
            );
            var (camera, target) = (test.World.Rendering.MainCamera!, new RenderTexture("picture", 320, 180));
            // Switched off first, so that the position and the lens set here hold while frames
            // advance.
            camera.GetComponent<CameraBrain>()!.IsEnabled = false;
            camera.Transform.SetPositionAndRotation(new Vector3(0f, 1f, TrackLayout.FinishZ), Quaternion.Identity);
            (camera.FieldOfView, camera.Target) = (4f, target);
            using var renderer = new PictureRenderer(test.World.Rendering);

            foreach (var (altitude, isLit) in ((float, bool)[])[(55f, false), (9f, false), (7f, true), (2f, true), (-14f, true)])
            {
                sun.EulerAngles = new Vector3(altitude, 0f, 0f);
                town.SceneObject.IsActive = true;
                // Frames pass only before the first picture. None pass between the two, so the
                // town is their one difference.
                test.AdvanceFrames(3);
                var with = Draw();
                town.SceneObject.IsActive = false;
                var without = Draw();

                // Bytes subtract as integers, so a darker value comes out negative. Nothing may
                // darken by more than 2, and a rise above 2 must occur exactly when the lamps
                // should be lit: not at 9 degrees, but at 7.
                var changes = with.Zip(without, static (now, before) => now - before).ToArray();
                Assert.True(
                    changes.Min() >= -2 && changes.Max() > 2 == isLit,
                    $"The sun at {altitude}: {changes.Min()} to {changes.Max()}"
                );
            }

            byte[] Draw()
            {
                renderer.Draw(320, 180);
                return renderer.Read(target).Bytes;
            }
        });
}
