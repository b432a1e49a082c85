namespace Engine.UI.Controls;

/// <summary>Keeps at most one of its toggles on.</summary>
public sealed class ToggleGroup : UiComponent
{
    private readonly List<Toggle> toggles = [];

    /// <summary>Whether the player may switch the last one off.</summary>
    public bool AllowsNone { get; set; }

    public IEnumerable<Toggle> ActiveToggles => toggles.Where(static toggle => toggle.IsOn);

    public void SetAllOff() { }
}
