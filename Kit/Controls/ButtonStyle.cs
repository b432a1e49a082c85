using Engine.Drawing;
using Engine.UI.Controls;
using PDLX.Kit.Painting;

namespace PDLX.Kit.Controls;

/// <summary>How a button looks. Which one a button gets depends on what it does.</summary>
public sealed class ButtonStyle
{
    private static readonly Color Hovered = new(1.08f, 1.08f, 1.08f);

    private static readonly Sprite Disabled = new SurfaceSprite(
        "disabled button",
        new Surface
        {
            Fill = new Gradient(Color.FromHex(0x211E25), Color.FromHex(0x211E25)),
            Line = Palette.Seam,
            EdgeLight = 0f,
        }
    );

    private ButtonStyle(string name, Color text, Surface surface, Sprite? disabled = null)
    {
        (Text, Surface) = (text, new SurfaceSprite(name, surface));
        Look = new ControlLook
        {
            Hover = new StateLook { Tint = Hovered },
            Pressed = new StateLook
            {
                Offset = new Vector2(0f, -SurfaceSprite.FootHeight),
                Sprite = new SurfaceSprite(
                    $"pressed {name}",
                    surface with
                    {
                        IsRaised = false,
                        IsPressed = true,
                        ShadowReach = 4f,
                        ShadowDrop = 1f,
                    }
                ),
            },
            Disabled = new StateLook { Sprite = disabled ?? Disabled },
        };
    }

    /// <summary>The style of ordinary buttons.</summary>
    public static ButtonStyle Default { get; } = new("button", Palette.Chalk, Raised(Palette.Control));

    /// <summary>Confirms, claims or upgrades.</summary>
    public static ButtonStyle Confirm { get; } = new("confirming button", Palette.Ink, Glowing(Palette.Go, Palette.GoLine));

    /// <summary>Leads to a race.</summary>
    public static ButtonStyle Race { get; } =
        new("race button", Palette.Ink, Glowing(Palette.Heat, Color.FromHex(0xFF6A1F)) with { RunsAcross = true });

    /// <summary>Spends something.</summary>
    public static ButtonStyle Spend { get; } = new("spending button", Palette.Ink, Glowing(Palette.AmberFill, Palette.Amber));

    /// <summary>The style of buttons over the 3D scene.</summary>
    public static ButtonStyle Outline { get; } =
        new(
            "outlined button",
            Palette.Chalk,
            new Surface
            {
                Fill = new Gradient(Palette.Night.WithAlpha(0.8f), Palette.Night.WithAlpha(0.8f)),
                Line = Color.White.WithAlpha(0.3f),
                LineWidth = 1.5f,
                EdgeLight = 0f,
            }
        );

    /// <summary>The style of a minor button inside another control.</summary>
    public static ButtonStyle Small { get; } =
        new("small button", Palette.Amber, new Surface { Fill = Palette.Control, EdgeLight = 0.06f });

    /// <summary>A page number. The current page cannot be pressed, and shows as chosen.</summary>
    public static ButtonStyle PageNumber { get; } =
        new("page number", Palette.Chalk, Raised(Palette.Control), Surfaces.ChosenTab) { DisabledText = Palette.Ink };

    /// <summary>The colour of the title and the icon.</summary>
    public Color Text { get; }

    public Color DisabledText { get; private init; } = Palette.Ash;

    public Sprite Surface { get; }

    public ControlLook Look { get; }

    private static Surface Raised(Gradient fill) =>
        new()
        {
            Fill = fill,
            IsRaised = true,
            ShadowReach = 12f,
            ShadowDrop = 4f,
        };

    private static Surface Glowing(Gradient fill, Color glow) => Raised(fill) with { Glow = glow.WithAlpha(0.3f), EdgeLight = 0.4f };
}
