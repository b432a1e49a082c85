/*
 * Puts together the main menu from one rendering camera, the garage stage, a second view of the
 * strip, the menu itself and its sounds. The garage stage is shared: the menu template and
 * MenuStage both get it, so it is built before them. MenuStage later switches the strip camera on
 * and off as the player moves between the strip and the garage.
 */
using Engine.Audio;
using Engine.Rendering.Cameras;
using PDLX.Content.Sounds;
using PDLX.Content.Templates;
using PDLX.Content.Templates.Speakers;
using PDLX.Menu;
using PDLX.Menu.Garage.Stage;

namespace PDLX.Content.Scenes.Menu;

/// <summary>The main menu with its cameras, the player's car and its sounds. The places around the car are in <see cref="MenuBackground"/>.</summary>
internal static class MainMenuScene
{
    private static readonly Vector3 StripCameraPlace = new(0f, 1.2f, 10f);
    /// <summary>
    /// Seen from the camera's place this lies 6 ahead and 0.15 higher, so the view rises by about
    /// 1.4 degrees.
    /// </summary>
    private static readonly Vector3 StripCameraTarget = new(0f, 1.35f, 16f);

    public static void Build(Scene scene)
    {
        var camera = scene.Create("Camera");
        var garage = GarageStageTemplate.Build(camera.AddComponent<Camera>());
        camera.AddComponent<AudioListener>();
        // A cut, because the car jumps between strip and workshop in the same step as the view.
        camera.AddComponent(new CameraBrain { DefaultBlend = CameraBlend.Cut });

        var stripCamera = scene.Create("Strip camera").AddComponent(new VirtualCamera { FieldOfView = 44f, Priority = 1 });
        // The position comes first, since LookAt takes its direction from where the camera stands
        // at that moment.
        stripCamera.Transform.Position = StripCameraPlace;
        stripCamera.Transform.LookAt(StripCameraTarget);

        GradingTemplate.AddTo(scene, "menu");
        scene.Add(garage.SceneObject);
        scene
            .Create("Stage")
            .AddComponent(
                new MenuStage
                {
                    Menu = MainMenuTemplate.AddTo(scene, garage),
                    Workshop = garage,
                    StripCamera = stripCamera,
                }
            );

        var sounds = scene.Create("Sounds");
        sounds.AddComponent(new SceneMusic { Tune = MusicSounds.MenuTune });
        MenuSpeakers.AddMenu(sounds);
    }
}
