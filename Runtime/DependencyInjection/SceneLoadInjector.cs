using Engine.Injection;

namespace Lattix.DependencyInjection;

/// <summary>
/// Gives the components of every scene that loads their services before any of them runs. There is one for each container,
/// and only one of them is enabled at a time.
/// </summary>
[InjectedClass]
public sealed class SceneLoadInjector(Container container) : IDisposable
{
    private bool isEnabled;

    public bool Enabled
    {
        set
        {
            if (isEnabled == value)
                return;

            isEnabled = value;
            if (value)
                World.Current.Scenes.SceneEntering += InjectLoadedScene;
            else
                World.Current.Scenes.SceneEntering -= InjectLoadedScene;
        }
    }

    /// <summary>Injects a scene that loaded earlier. Properties that are already set keep their values.</summary>
    public void InjectLoadedScene(Scene scene)
    {
        foreach (var component in InjectionTargets.Among(scene.FindAll<Component>(includeInactive: true)))
        {
            try
            {
                container.Inject(component);
            }
            catch (Exception failure)
            {
                // One component without its services must not leave the whole scene without them.
                Log.Ex(failure, logToCrashReport: true);
            }
        }
    }

    public void Dispose() => Enabled = false;
}
