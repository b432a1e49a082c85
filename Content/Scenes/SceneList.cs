/*
 * Ties the names of scenes to the methods that build them, so that the rest of the program can
 * open a scene by its name. Register hands over builders and builds nothing itself. A builder that
 * needs more than the scene is wrapped in a lambda that supplies the rest, such as the next scene
 * or the id of a car.
 */
using PDLX.Menu.Navigation;
using PDLX.StateMachine;
using PDLX.StateMachine.App;
using PDLX.StateMachine.Game;

namespace PDLX.Content.Scenes;

/// <summary>All scenes of the game, a line each.</summary>
public static class SceneList
{
    /// <summary>Where the program begins.</summary>
    public const string First = "First";

    internal const string Start = "Start";

    /// <param name="afterStart">The scene to open when everything has started; null for the game's own.</param>
    public static void Register(SceneManager scenes, string? afterStart = null)
    {
        // Gets the name of the scene to go on with, so FirstScene needs no knowledge of this list.
        scenes.Register(First, scene => Startup.FirstScene.Build(scene, Start));
        scenes.Register(Start, scene => Startup.StartScene.Build(scene, afterStart));
        scenes.Register(LoadMainMenuState.Scene, Menu.MainMenuScene.Build);
        // Registered apart from the menu as a background scene; its component finds the menu's
        // MenuWorld through the world's scenes.
        scenes.Register(MenuWorld.BackgroundScene, Menu.MenuBackground.Build, inBackground: true);
        scenes.Register(ReloadToBeginningState.Scene, Startup.ReloadScene.Build);
        scenes.Register(ErrorSceneState.SceneName, Startup.ErrorScene.Build);

        scenes.Register("Cars", Development.Cars.CarShow.Build);
        scenes.Register("Controls", Development.Gallery.ControlGallery.Build);
        scenes.Register("Dialogs", Development.DialogBoard.Build);
        scenes.Register("Garage", scene => Garage.Build(scene, "Emberjack"));
        scenes.Register("Icons", scene => scene.Create("Icons").AddComponent<Development.IconSheet>());
        scenes.Register("Sounds", scene => scene.Create("Sounds").AddComponent<Development.SoundBoard>());
    }
}
