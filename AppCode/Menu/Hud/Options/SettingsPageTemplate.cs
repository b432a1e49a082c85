/*
 * Builds the settings page: one row for each setting, with a control at its right end, all handed
 * to a HudSettingsSettings on the page. The Add helpers each place the graphics, attach the
 * matching HudSetting component and return it. Two-state and three-state controls stack their
 * faces in the same place, and the component shows the face that fits the value.
 */
using Engine.Text;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Sounds;

namespace PDLX.Menu.Hud.Options;

internal static class SettingsPageTemplate
{
    private const float ControlHeight = 36f;
    private const float SegmentWidth = 64f;

    /// <summary>
    /// The order counts: the first unit becomes the On face, shown for true, and the second the Off
    /// face.
    /// </summary>
    private static readonly string[] Units = ["MPH", "KPH"];
    /// <summary>
    /// The index is the value stored as the graphics quality, so reordering the names changes what
    /// a saved value means. The number of names also sets the number of steps and bulbs: after 2
    /// comes (2 + 1) % 3 = 0.
    /// </summary>
    private static readonly string[] GraphicsTiers = ["Low", "Fast", "High"];

    public static SceneObject Add(SceneObject page)
    {
        page.AddComponent(
            new HudSettingsSettings
            {
                Music = AddVolume(page.AddRow("note", "Music")),
                Sfx = AddVolume(page.AddRow("speaker", "Effects")),
                Notifications = AddSwitch(page.AddRow("inbox", "Notifications")),
                Vibration = AddSwitch(page.AddRow("vibration", "Vibration")),
                TeamInvites = AddSwitch(page.AddRow("team", "Team Invites")),
                SpeedometerUnits = AddUnits(page.AddRow("speedometer", "Speedometer")),
                GraphicsQuality = AddGraphics(page.AddRow("shine", "Graphics")),
            }
        );
        return page;
    }

    private static HudSettingSlider AddVolume(SceneObject row)
    {
        // Measured from the right: the slider covers 10 to 242, and the icon 262 to 282, which
        // leaves a gap of 20 between them.
        var icon = row.Inside(Edge.Right, 20f, 20f, 262f).AddIcon("speaker", Palette.Steel);
        var place = row.Inside(Edge.Right, 232f, ControlHeight, 10f);
        var slider = place.AddSlider();
        place.Name = row.Name;
        // Must be on the slider's own object, where the pointer release arrives that ends a drag.
        return place.AddComponent(new HudSettingSlider { Slider = slider, Icon = icon });
    }

    private static HudSettingToggle AddSwitch(SceneObject row)
    {
        var place = row.Inside(Edge.Right, 78f, 34f);
        var toggle = place.AddSwitch();
        place.Name = row.Name;
        return place.AddComponent(new HudSettingToggle { Toggle = toggle });
    }

    private static HudSettingToggle AddUnits(SceneObject row)
    {
        var place = AddControl(row, Units.Length * SegmentWidth);
        // Both units are first drawn as not chosen. The chosen faces come later and lie on top, so
        // hiding one uncovers the plain segment beneath it.
        foreach (var (index, unit) in Units.Index())
            AddSegment(Segment(index), unit, isChosen: false);
        return place.AddComponent(
            new HudSettingToggle
            {
                On = AddSegment(Segment(0), Units[0], isChosen: true),
                Off = AddSegment(Segment(1), Units[1], isChosen: true),
                Toggle = place.AddComponent<Toggle>(),
            }
        );

        // Segments are 62 wide, with a gap of 2 before each: index 0 covers 2 to 64, index 1
        // covers 66 to 128, the full width of the control.
        SceneObject Segment(int index) => place.Inside(Edge.Left, SegmentWidth - 2f, ControlHeight, (index * SegmentWidth) + 2f);
    }

    /// <summary>One button that steps through the tiers; its bulbs show how high the current one is.</summary>
    private static HudSettingThreggle AddGraphics(SceneObject row)
    {
        var place = AddControl(row, (2f * SegmentWidth) - 2f);
        // One full-size face for each tier, in the order of the names, because HudSettingThreggle
        // compares a face's index with the value.
        var faces = GraphicsTiers.Select((name, tier) => AddTier(place.Fill(), name, tier)).ToArray();
        return place.AddComponent(new HudSettingThreggle { AdvanceButton = place.AddComponent<Button>(), Faces = faces });
    }

    private static SceneObject AddTier(SceneObject face, string name, int tier)
    {
        face.AddSurface(Surfaces.ChosenTab, leans: true);
        face.Fill(left: 18f).AddText(name, Lettering.Display(15f), Palette.Ink);
        // Bulbs up to the tier's own index are solid and the rest faint: tier 1 has two solid and
        // one faint. They start at 70, 84 and 98, so the last ends at 108 of the 126 units.
        for (var bulb = 0; bulb < GraphicsTiers.Length; bulb++)
            face.Inside(Edge.Left, 10f, 10f, 70f + (bulb * 14f)).AddPicture(Shapes.Disc, Palette.Ink.WithAlpha(bulb <= tier ? 1f : 0.25f));
        return face;
    }

    private static SceneObject AddControl(SceneObject row, float width)
    {
        var place = row.Inside(Edge.Right, width, ControlHeight);
        place.Name = row.Name;
        // Invisible, but it gives the Toggle or Button that the caller adds to this object a hit
        // area over its full width.
        place.AddComponent(new Image { Color = Color.Clear });
        place.AddComponent<ButtonClickSound>();
        return place;
    }

    private static SceneObject AddSegment(SceneObject place, string title, bool isChosen)
    {
        place.AddSurface(isChosen ? Surfaces.ChosenTab : Surfaces.Tab, leans: true);
        place.Fill().AddText(title, Lettering.Display(15f), isChosen ? Palette.Ink : Palette.Steel, HorizontalAlignment.Center);
        return place;
    }
}
