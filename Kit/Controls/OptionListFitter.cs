using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Layout;

namespace PDLX.Kit.Controls;

/// <summary>Makes a dropdown's open list as high as its options, up to a limit beyond which they scroll, and shows the chosen one.</summary>
public sealed class OptionListFitter : UiComponent
{
    public required ScrollView View { get; set; }

    public required float MaxHeight { get; set; }

    protected override void Start()
    {
        var options = View.Content!;
        options.RebuildLayout();
        var margins = Rect.Size.Y - View.Rect.Size.Y;
        Rect.SetSize(Rect.Size with { Y = Math.Min(options.Size.Y + margins, MaxHeight) });

        var toggles = options.SceneObject.GetComponentsInChildren<Toggle>().ToList();
        var chosen = Math.Max(0, toggles.FindIndex(static toggle => toggle.IsOn));
        View.NormalizedPosition = new Vector2(0f, 1f - (chosen / Math.Max(1f, toggles.Count - 1f)));
    }
}
