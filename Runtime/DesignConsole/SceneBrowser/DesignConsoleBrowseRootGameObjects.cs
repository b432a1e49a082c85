/*
 * Offers a button for each root object of the loaded scenes and the persistent one, plus a search
 * over all objects. UpdateRoots builds the controls in the constructor and again whenever the
 * screen appears or is shown. In between the list stands still, so each button checks for itself
 * whether its target is alive.
 */
using Lattix.DesignConsole.Controls;

namespace Lattix.DesignConsole.SceneBrowser;

/// <summary>Lists the root objects of every loaded scene as they were when the screen last came to the front.</summary>
public sealed class DesignConsoleBrowseRootGameObjects : DesignConsoleScreen
{
    public DesignConsoleBrowseRootGameObjects()
        : base("Browse Root Objects") => UpdateRoots();

    public override void OnAppear() => UpdateRoots();

    public override void OnShow() => UpdateRoots();

    private static DesignConsoleScreen MakeSearchScreen()
    {
        var screen = new DesignConsoleScreen();
        // An object is matched by its own name or by the full type name of a component, so typing
        // a component type finds the objects that carry it.
        screen.AddFilteredList(
            World.Current.Scenes.FindAllObjects().OrderBy(static found => found.Name, StringComparer.InvariantCulture),
            static found => found.Components.Select(static component => component.GetType().FullName).Append(found.Name),
            static found => [BrowseButton(found)]
        );
        return screen;
    }

    /// <summary>
    /// The label and the click each test the target when they run, so a button whose object has
    /// gone turns grey and does nothing.
    /// </summary>
    private static DesignConsoleButtonControl BrowseButton(SceneObject target) =>
        new(
            () => target.IsAlive() ? target.Name : "<color=grey>Destroyed Game Object</color>",
            click =>
            {
                if (target.IsAlive())
                    click.Displayer.PushScreen(new DesignConsoleBrowseGameObjectsScreen($"Browse {target.Name}", target));
            }
        );

    private void UpdateRoots()
    {
        // Without clearing, each return to this screen would append a second copy of the list.
        RemoveAllControls();
        AddScreenButton("Search", MakeSearchScreen);
        AddSpace();
        var scenes = World.Current.Scenes;
        foreach (var scene in scenes.Loaded.Append(scenes.Persistent))
        {
            AddText(scene.Name);
            foreach (var root in scene.RootObjects)
                AddControl(BrowseButton(root));
        }
    }
}
