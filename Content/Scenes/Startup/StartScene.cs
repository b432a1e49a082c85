/*
 * Gathers what the framework needs for its start on one object: initializers, configurations,
 * speakers, default values for the remote configuration and the start-up script. The object is
 * filled outside the scene and added at the end, so its components are complete when they enter
 * it. The name of the next scene is only passed on.
 */
using Lattix.GameData;
using Lattix.Startup;
using PDLX.Content.Art.Pictures;
using PDLX.Content.Data;
using PDLX.Content.Sounds;
using PDLX.Content.Templates.Speakers;
using PDLX.Menu.Dialogs;
using PDLX.Screens;
using PDLX.Startup;

namespace PDLX.Content.Scenes.Startup;

/// <summary>Starts the framework, and then the game.</summary>
internal static class StartScene
{
    /// <param name="nextScene">Opens in place of the game's own first one.</param>
    public static void Build(Scene scene, string? nextScene)
    {
        SoundLibrary.Prepare(MusicSounds.MenuTune);
        var start = new SceneObject("Start");
        ScreenList.AddInitializers(start);
        start.AddComponent(
            new ConfigurationHolder
            {
                Configuration = new LattixConfiguration { RatingsPrompt = new(), UpdateManager = new() },
            }
        );
        // Takes the world from the scene, as the start object is not part of it yet.
        MenuSpeakers.AddGeneral(start, scene.World);
        var catalogue = CatalogueLoader.Load();
        // Uses the same catalogue that the second ConfigurationHolder carries, so pictures and
        // data match.
        EventPictures.Register(scene.World.Content, catalogue);
        start.AddComponent(new ConfigurationHolder { Configuration = catalogue });
        start.AddComponent(new RemoteConfigDefaults { Entries = [.. CatalogueLoader.LoadRemoteConfigDefaults().GetEntries()] });
        start.AddComponent(new AppInitialization { NextScene = nextScene });
        start.AddComponent<InitializationScript>();
        scene.Create("Splash").AddComponent(new SplashSceneController { ContentCatalogConfiguration = new() });
        DialogLayer.AddTo(scene);
        scene.Add(start);
    }
}
