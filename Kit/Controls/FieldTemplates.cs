/*
 * Builds input controls on a place that the caller has already sized. The graphics and child
 * objects come first, because the engine component added after them is handed those parts to
 * drive. The switch and the dropdown measure the place once, while building, so parts computed
 * from its size do not follow a later resize. The text area is a text field restyled afterwards.
 * The dropdown's list is built hidden, with a single row as its pattern and a fitter that sets its
 * height.
 */
using Engine.Drawing;
using Engine.Text;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.Kit.Painting;
using PDLX.Kit.Sounds;

namespace PDLX.Kit.Controls;

/// <summary>What the player sets: switches, sliders, texts and choices.</summary>
public static class FieldTemplates
{
    private const float KnobWidth = 22f;
    private const float KnobHeight = 28f;
    private const float SlideHeight = 9f;
    private const float BulbShare = 0.72f;

    /// <summary>
    /// One instance is shared by the switch, the slider and the dropdown, so a change here reaches
    /// all three. A tint above 1 brightens, one below 1 darkens.
    /// </summary>
    private static readonly ControlLook Look = new()
    {
        Hover = new StateLook { Tint = new Color(1.08f, 1.08f, 1.08f) },
        Disabled = new StateLook { Tint = new Color(0.5f, 0.5f, 0.5f) },
    };

    private static readonly ControlLook OptionLook = new() { Hover = new StateLook { Tint = new Color(1.5f, 1.5f, 1.5f) } };

    private static readonly Sprite SwitchOff = new SurfaceSprite(
        "switch off",
        new Surface
        {
            Fill = new Gradient(Color.FromHex(0x0C0A0E), Color.FromHex(0x0C0A0E)),
            Line = Color.FromHex(0x6B6472),
            EdgeLight = 0f,
        }
    );

    private static readonly Sprite SwitchOn = new SurfaceSprite(
        "switch on",
        new Surface
        {
            Fill = new Gradient(Color.FromHex(0x0A9A50), Color.FromHex(0x12B562)),
            Line = Palette.GoLine,
            Glow = Palette.GoLine.WithAlpha(0.25f),
            GlowReach = 14f,
            EdgeLight = 0f,
        }
    );

    private static readonly Sprite Knob = new SurfaceSprite(
        "knob",
        new Surface
        {
            Fill = new Gradient(Color.FromHex(0xC9C3CE), Color.White),
            ShadowReach = 10f,
            ShadowDrop = 3f,
            ShadowDarkness = 0.6f,
        }
    );

    /// <summary>Turns something on and off; usually 78 by 34.</summary>
    public static Toggle AddSwitch(this SceneObject place, bool isOn = false)
    {
        place.Name = "Switch";
        var off = place.AddSurface(SwitchOff, leans: true);
        // The green surface covers the dark one completely. The toggle shows it as its check mark,
        // so switching on hides the off state without swapping sprites. It is no hit target, which
        // leaves the pointer to the surface below.
        var on = place.Fill().AddSurface(SwitchOn, leans: true);
        on.IsHitTarget = false;
        var size = Placement.WindowArea(place.Rect).Size;
        var bulb = place.Inside(Edge.Center, size.Y * BulbShare, size.Y * BulbShare);
        bulb.Name = "Bulb";
        bulb.AddPicture(Shapes.Disc);
        var toggle = place.AddComponent(
            new Toggle
            {
                CheckMark = on,
                TargetGraphic = off,
                Look = Look,
            }
        );
        // Set before the bulb receives the toggle, so that the bulb is handed a toggle already in
        // its starting state.
        toggle.SetSilently(isOn);
        place.AddComponent<ButtonClickSound>();
        // The bulb is placed in the centre, and this is its distance to either side. At 78 by 34
        // it is (78 - 34) / 2 = 22, which puts the bulb's centre 17 from the end, half the
        // switch's height, so the gap is even all round.
        bulb.AddComponent(new SwitchBulb { Toggle = toggle, Way = (size.X - size.Y) / 2f });
        return toggle;
    }

    /// <summary>Chooses a number from 0 to 1; the range can be changed.</summary>
    public static Slider AddSlider(this SceneObject place, float value = 0f)
    {
        place.Name = "Slider";
        // Track and fill ignore the pointer, so this invisible image lets the slider be grabbed
        // over the whole height of the place and not just along the 9 unit track.
        place.AddComponent(new Image { Color = Color.Clear });
        var track = place.Fill();
        // Both anchors lie at half height, so the track follows the width of the place while
        // SizeDelta alone gives its height.
        track.Rect.AnchorMin = new Vector2(0f, 0.5f);
        track.Rect.AnchorMax = new Vector2(1f, 0.5f);
        track.Rect.SizeDelta = new Vector2(0f, SlideHeight);
        track.AddSurface(Surfaces.Track, leans: true).IsHitTarget = false;
        // Inset by 1 unit on each side, so the track's edge stays visible around the fill.
        var fill = track
            .Fill(1f, 1f, 1f, 1f)
            .AddComponent(
                new Image
                {
                    Gradient = Palette.Heat,
                    IsGradientVertical = false,
                    LeanDegrees = BasicTemplates.LeanDegrees,
                    IsHitTarget = false,
                }
            );
        var knob = track.Inside(Edge.Center, KnobWidth, KnobHeight).AddSurface(Knob, leans: true);
        return place.AddComponent(
            new Slider
            {
                Fill = fill.Rect,
                Handle = knob.Rect,
                TargetGraphic = knob,
                Value = value,
                Look = Look,
            }
        );
    }

    /// <param name="hint">Stands there while the field is empty.</param>
    public static TextField AddTextField(this SceneObject place, string hint, ContentType content = ContentType.Standard)
    {
        place.Name = hint;
        var frame = place.AddSurface(TextField.Usual, leans: false);
        // Typed text and hint both sit inside this masked window, so long text is cut off at the
        // margin instead of running over the frame.
        var window = place.Fill(16f, 2f, 16f, 2f);
        window.Name = "Window";
        window.AddComponent<Mask>();
        var input = place.AddComponent(
            new TextInput
            {
                Label = window.Fill().AddText("", Lettering.Body),
                Placeholder = window.Fill().AddText(hint, Lettering.Body with { Wraps = false }, Palette.Ash),
                ContentType = content,
                CaretColor = Palette.Amber,
            }
        );
        return place.AddComponent(new TextField { Input = input, Frame = frame });
    }

    /// <summary>A text field for several lines.</summary>
    public static TextField AddTextArea(this SceneObject place, string hint)
    {
        var field = place.AddTextField(hint);
        field.Input.IsMultiLine = true;
        // This reaches the typed text and the hint alike, and the hint was created without
        // wrapping. Any label that was already in the place would be restyled too.
        foreach (var label in place.GetComponentsInChildren<Label>())
        {
            label.Style = label.Style with { Wraps = true, Vertical = VerticalAlignment.Top };
            // Together with the window's own margin of 2, the text keeps 14 units from the upper
            // and lower edges.
            label.Rect.Stretch(0f, 12f, 0f, 12f);
        }

        return field;
    }

    /// <summary>Chooses one of several, or any number of them.</summary>
    public static Dropdown AddDropdown(this SceneObject place, params IEnumerable<string> options)
    {
        const int Padding = 6;
        const float BarRoom = 16f;
        const float MaxListHeight = 330f;
        var height = Placement.WindowArea(place.Rect).Height;
        place.Name = "Dropdown";
        place.AddSurface(TextField.Usual, leans: false);
        // The 44 units on the right clear the arrow, which is 20 wide and 14 from the edge, with
        // 10 to spare.
        var caption = place
            .Fill(left: 16f, right: 44f)
            .AddText("", Lettering.Body with { Wraps = false, Overflow = TextOverflow.Ellipsis });
        place.Inside(Edge.Right, 20f, 20f, 14f).Fill().AddIcon("next", Palette.Amber).Rect.LocalEulerAngles = new Vector3(0f, 0f, -90f);

        // Anchored along the lower edge of the field with its pivot at the top, the list is as
        // wide as the field and hangs 4 units below it. Its height is 0 until the fitter sets it.
        var list = SceneObject.CreateUi("Options", place);
        list.Rect.AnchorMin = Vector2.Zero;
        list.Rect.AnchorMax = Vector2.UnitX;
        list.Rect.Pivot = new Vector2(0.5f, 1f);
        list.Rect.SizeDelta = Vector2.Zero;
        list.Rect.AnchoredPosition = new Vector2(0f, -4f);
        list.AddSurface(Surfaces.List, leans: false);
        // The right inset is 6 + 16 = 22 units, which keeps the options clear of the scroll bar.
        var scroll = list.Fill(Padding, Padding, Padding + BarRoom, Padding).AddScrollView(2f);
        AddOption(scroll.Content!.SceneObject.Cell(height: height * 0.84f));
        // The fitter adds the margins of 6 above and below to the height of the options: 200 units
        // of options give a list of 212, while 400 would give 412 and are held at 330.
        list.AddComponent(new OptionListFitter { View = scroll, MaxHeight = MaxListHeight });
        // The list is only a template here, so it stays hidden, and the fitter's Start waits for a
        // list that is active and has its options.
        list.IsActive = false;

        var dropdown = place.AddComponent(
            new Dropdown
            {
                Caption = caption,
                Template = list,
                Look = Look,
            }
        );
        place.AddComponent<ButtonClickSound>();
        dropdown.AddOptions(options);
        return dropdown;
    }

    /// <summary>
    /// Builds the pattern row. OptionListFitter searches the list for these toggles and scrolls to
    /// the first that is on, so a row without a Toggle would upset its count.
    /// </summary>
    private static void AddOption(SceneObject place)
    {
        place.Name = "Option";
        var ground = place.AddSurface(Surfaces.Row, leans: false);
        place.Fill(left: 10f).AddText("Option", Lettering.Body with { Wraps = false });
        var mark = place.Inside(Edge.Right, 18f, 18f, 10f).AddIcon("check", Palette.GoLine);
        place.AddComponent(
            new Toggle
            {
                CheckMark = mark,
                TargetGraphic = ground,
                Look = OptionLook,
            }
        );
        place.AddComponent<ButtonClickSound>();
    }
}
