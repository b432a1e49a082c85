using Engine.UI;
using Engine.UI.Layout;
using PDLX.Menu.Widgets;

namespace PDLX.Menu.Hud;

/// <summary>The panel that slides down behind the HUD. Its height follows its contents, which it clips meanwhile.</summary>
public sealed class HudDrawer : UiComponent
{
    private const float AnimationSpeed = 12f;
    private const float SettledWithin = 0.1f;

    /// <summary>Below this height only the panel's edge would be left, at the top of the window.</summary>
    private const float HiddenBelow = 8f;

    /// <summary>A column that sizes itself to what is active in it.</summary>
    public required RectTransform Contents { get; init; }

    public bool IsOpen { get; private set; }

    public void Open()
    {
        IsOpen = true;
        SceneObject.IsActive = true;
        Contents.AnchoredPosition = new Vector2(0f, -NotchUtil.NotchHeight);
        Contents.RebuildLayout();
    }

    public void Close() => IsOpen = false;

    protected override void Update()
    {
        var target = IsOpen ? NotchUtil.NotchHeight + Contents.Size.Y : 0f;
        var height = Rect.Size.Y;
        if (!IsOpen && height < HiddenBelow)
            SceneObject.IsActive = false;
        else if (MathF.Abs(target - height) > SettledWithin)
            Rect.SetSize(Rect.Size with { Y = float.Lerp(height, target, Math.Clamp(AnimationSpeed * Clock.DeltaTime, 0f, 1f)) });
    }
}
