/*
 * Tracks toggles while they are enabled; one that turns on calls SwitchOffOthers, which turns the
 * rest off through their own setters.
 */
namespace Engine.UI.Controls;

/// <summary>Keeps at most one of its toggles on.</summary>
public sealed class ToggleGroup : UiComponent
{
    private readonly List<Toggle> toggles = [];

    /// <summary>Whether the player may switch the last one off.</summary>
    public bool AllowsNone { get; set; }

    public IEnumerable<Toggle> ActiveToggles => toggles.Where(static toggle => toggle.IsOn);

    internal void Enter(Toggle toggle)
    {
        // Enabling a toggle and assigning its group both lead here, so the same one may come
        // twice.
        if (!toggles.Contains(toggle))
            toggles.Add(toggle);
    }

    internal void Leave(Toggle toggle) => toggles.Remove(toggle);

    internal void SwitchOffOthers(Toggle chosen, bool tellsListeners)
    {
        // Walks a copy, since a listener may disable a toggle and so change the list mid-loop.
        foreach (var toggle in toggles.ToArray())
        {
            if (toggle != chosen)
                SwitchOff(toggle, tellsListeners);
        }
    }

    private static void SwitchOff(Toggle toggle, bool tellsListeners)
    {
        if (tellsListeners)
            toggle.IsOn = false;
        else
            toggle.SetSilently(false);
    }
}
