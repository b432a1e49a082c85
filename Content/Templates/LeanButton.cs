/*
 * Builds buttons from two stacked plates: a dark foot on the root and a lighter face that ends a
 * little above it. CreateEmpty makes both, with the light on the upper edge and the button
 * component, and Create or CreateIcon then puts a text or a picture on the face. Because the
 * content hangs below the face, it moves along when a press pushes the face down over the foot.
 */
using Engine.Drawing;
using Engine.Text;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using PDLX.Content.Art;

namespace PDLX.Content.Templates;

/// <param name="Fill">From the lower edge up.</param>
/// <param name="Foot">The darker edge below, which vanishes when the button is pressed.</param>
internal sealed record ButtonColors(Gradient Fill, Color Foot, Color Text)
{
    public static ButtonColors Default { get; } = new(Palette.Control, Color.FromHex(0x1B181F), Palette.Chalk);

    /// <summary>For what confirms, claims or upgrades.</summary>
    public static ButtonColors Go { get; } = new(Palette.Go, Color.FromHex(0x087A41), Palette.Ink);
}

/// <summary>Builds the game's leaning buttons.</summary>
internal static class LeanButton
{
    private const float LeanDegrees = 10f;
    private const float FootHeight = 3f;
    private const float TextShare = 0.4f;

    /// <summary>
    /// All buttons share this one look. The pressed offset equals the height of the foot, so the
    /// face lands exactly on it; changing one without the other leaves a rim or overshoots.
    /// </summary>
    private static readonly ControlLook Look = new()
    {
        Hover = new StateLook { Tint = new Color(1.08f, 1.08f, 1.08f) },
        Pressed = new StateLook { Tint = new Color(0.94f, 0.94f, 0.94f), Offset = new Vector2(0f, -FootHeight) },
        Disabled = new StateLook { Tint = new Color(0.5f, 0.5f, 0.5f) },
    };

    /// <summary>
    /// The text follows the height: a button of 60 gets letters of 24, which may shrink to 12 for a
    /// long title, as it does not wrap.
    /// </summary>
    public static Button Create(SceneObject parent, string title, ButtonColors colors, float height = 60f)
    {
        var (button, face) = CreateEmpty(parent, title, colors, height);
        var label = SceneObject.CreateUi("Label", face).AddComponent(new Label
        {
            Text = title,
            Style = Lettering.Display(height * TextShare) with
            {
                Horizontal = HorizontalAlignment.Center, Vertical = VerticalAlignment.Middle, AutoSize = (12f, height * TextShare), Wraps = false,
            },
            Color = colors.Text,
            IsHitTarget = false,
        });
        label.Rect.Stretch(left: 16f, right: 16f);
        return button;
    }

    public static Button CreateIcon(SceneObject parent, string name, Sprite icon, ButtonColors colors, float height)
    {
        var (button, face) = CreateEmpty(parent, name, colors, height);
        var image = SceneObject.CreateUi("Icon", face).AddComponent(new Image { Sprite = icon, Color = colors.Text, IsHitTarget = false });
        // One number for both sides makes the icon square, 30 units on a button of 60.
        image.Rect.SizeDelta = new Vector2(height / 2f);
        return button;
    }

    /// <summary>
    /// Returns the face along with the button, since callers must add their content there and not
    /// to the root.
    /// </summary>
    private static (Button Button, SceneObject Face) CreateEmpty(SceneObject parent, string name, ButtonColors colors, float height)
    {
        var root = SceneObject.CreateUi(name, parent);
        root.AddComponent(new LayoutElement { MinHeight = height, PreferredHeight = height });
        // The root's plate is the one that keeps taking hits; the images and labels above it have
        // that turned off, so they cannot intercept the pointer.
        root.AddComponent(new Image { Sprite = Plates.Lean, Color = colors.Foot, LeanDegrees = LeanDegrees });

        var face = SceneObject.CreateUi("Face", root);
        // Leaves the lowest 3 units of the root uncovered, where the foot shows.
        face.Rect.Stretch(bottom: FootHeight);
        var image = face.AddComponent(new Image { Sprite = Plates.Lean, Gradient = colors.Fill, LeanDegrees = LeanDegrees, IsHitTarget = false });

        var light = SceneObject.CreateUi("Light", face).AddComponent(new Image { Color = Palette.Chalk.WithAlpha(0.14f), IsHitTarget = false });
        // The upper edge of a leaning plate sits sideways of its middle by the lean times half the
        // height, and the light, one unit thin, has to follow it there.
        var shift = Lettering.Lean * height / 2f;
        (light.Rect.AnchorMin, light.Rect.AnchorMax, light.Rect.Pivot) = (Vector2.UnitY, Vector2.One, new Vector2(0.5f, 1f));
        (light.Rect.SizeDelta, light.Rect.AnchoredPosition) = (new Vector2(-2f, 1f), new Vector2(shift, 0f));
        return (root.AddComponent(new Button { TargetGraphic = image, MovingPart = face.Rect, Look = Look }), face);
    }
}
