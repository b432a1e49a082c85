using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Startup;
using PDLX.Content.Data;
using PDLX.Content.Templates.Speakers;
using PDLX.Gameplay.PostPlayUI;
using PDLX.Menu.Dialogs;
using PDLX.Session;

namespace PDLX.Content.Scenes.Startup;

/// <summary>Starts the framework, and then the game.</summary>
internal static class StartScene
{
    /// <param name="nextScene">Opens in place of the game's own first one.</param>
    public static void Build(Scene scene, string? nextScene)
    {
        var start = new SceneObject("Start");
        start.AddComponent(new DialogInitializationWithPrefab { DialogPrefab = DialogTemplates.BuildDefault() });
        start.AddComponent(
            new DialogInitializationWithPrefab { DialogPrefab = DialogTemplates.BuildWait(), Style = WaitMessageHandler.Style }
        );
        start.AddComponent(new DialogInitializationWithPrefab { DialogPrefab = RaceResultTemplate.Build(), Style = ResultsMessage.Style });
        start.AddComponent(
            new ConfigurationHolder
            {
                Configuration = new LattixConfiguration { RatingsPrompt = new(), UpdateManager = new() },
            }
        );
        MenuSpeakers.AddGeneral(start, scene.World);
        start.AddComponent(new ConfigurationHolder { Configuration = CatalogueLoader.Load() });
        start.AddComponent(new RemoteConfigDefaults { Entries = [.. CatalogueLoader.LoadRemoteConfigDefaults().GetEntries()] });
        start.AddComponent(new GameStart { NextScene = nextScene });
        start.AddComponent<InitializationScript>();
        scene.Add(start);
    }
}
