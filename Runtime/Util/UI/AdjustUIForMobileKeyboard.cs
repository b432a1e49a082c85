using Engine.Platform;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Layout;

namespace Lattix.Util.UI;

/// <summary>
/// Keeps a text input in sight while the on-screen keyboard is up: a spacer in the layout becomes as high as the keyboard
/// reaches into the container.
/// </summary>
public sealed class AdjustUIForMobileKeyboard : UiComponent
{
    private const float SmallestTabletInches = 6.5f;

    private float appliedHeight;
    private float pendingHeight;

    /// <summary>Acts as if a keyboard were there, to try a layout.</summary>
    public bool TestKeyboardVisible { get; set; }

    /// <summary>When set, only the keyboard for this input counts.</summary>
    public TextInput? InputField { get; set; }

    /// <summary>Takes the height of the keyboard, so that the fields move above it.</summary>
    public LayoutElement ResizeForKeyboardParent { get; set; } = null!;

    private float KeyboardHeight
    {
        get
        {
            var height = ScreenUtils.GetAndroidKeyboardHeight();
            if ((height <= 0 && !TestKeyboardVisible) || InputField is { IsFocused: false })
                return 0f;

            return height > 0 ? height : Estimate(World.Platform.Screen);
        }
    }

    protected override void Start() => ResizeForKeyboardParent.SceneObject.IsActive = false;

    protected override void Update()
    {
        // A keyboard that is still moving changes in every frame.
        var height = KeyboardHeight;
        if (height != appliedHeight && height == pendingHeight)
            Apply(height);
        pendingHeight = height;
    }

    /// <summary>The share of the screen that keyboards usually cover.</summary>
    private static float Estimate(ScreenInfo screen)
    {
        var isTablet = new Vector2(screen.Width, screen.Height).Length() / screen.Dpi >= SmallestTabletInches;
        var isPortrait = screen.Height > screen.Width;
        return screen.Height
            * (
                isTablet ? (isPortrait ? 0.3f : 0.4f)
                : isPortrait ? 0.425f
                : 0.65f
            );
    }

    private void Apply(float height)
    {
        appliedHeight = height;
        ResizeForKeyboardParent.SceneObject.IsActive = height > 0f;
        if (height <= 0f || Canvas is not { } canvas)
            return;

        Span<Vector3> corners = stackalloc Vector3[4];
        ResizeForKeyboardParent.Rect.ParentRect!.GetWorldCorners(corners);
        ResizeForKeyboardParent.MinHeight = Math.Max(0f, (height - corners[0].Y) / canvas.Root.ScaleFactor);
    }
}
