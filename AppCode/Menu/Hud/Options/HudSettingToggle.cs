using Engine.UI.Controls;

namespace PDLX.Menu.Hud.Options;

/// <summary>A setting with two states, and optionally a face for each.</summary>
public sealed class HudSettingToggle : Component
{
    public event Action<bool>? ValueChanged;

    public required Toggle Toggle { get; init; }

    public SceneObject? On { get; init; }

    public SceneObject? Off { get; init; }

    /// <summary>Shows a value without raising <see cref="ValueChanged"/>.</summary>
    public void Refresh(bool value)
    {
        Toggle.SetSilently(value);
        On?.IsActive = value;
        Off?.IsActive = !value;
    }

    protected override void Start() => Toggle.Changed.Add(OnChanged);

    private void OnChanged(bool value)
    {
        Refresh(value);
        ValueChanged?.Invoke(value);
    }
}
