using Engine.UI.Controls;

namespace PDLX.Menu.Hud.Options;

/// <summary>A setting with three states, which a click steps through.</summary>
public sealed class HudSettingThreggle : Component
{
    private int shownValue;

    public event Action<int>? ValueChanged;

    public required Button AdvanceButton { get; init; }

    /// <summary>One for each state.</summary>
    public required SceneObject[] Faces { get; init; }

    public void SetValue(int value)
    {
        Refresh(value);
        ValueChanged?.Invoke(value);
    }

    /// <summary>Shows a value without raising <see cref="ValueChanged"/>.</summary>
    public void Refresh(int value)
    {
        shownValue = value;
        foreach (var (state, face) in Faces.Index())
            face.IsActive = state == value;
    }

    protected override void Start() => AdvanceButton.Clicked.Add(() => SetValue((shownValue + 1) % Faces.Length));
}
