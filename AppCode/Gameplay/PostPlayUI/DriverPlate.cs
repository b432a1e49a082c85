/*
 * Builds and fills the heading of one driver's column on the time slip. AddDriverPlate lays out
 * the background, frame, names and tag once, with empty names, and Show then fills them in for a
 * driver and may be called again for another.
 */
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;

namespace PDLX.Gameplay.PostPlayUI;

/// <summary>Says whose column of a time slip is below it, and how the race ended for that driver.</summary>
public sealed class DriverPlate : UiComponent
{
    /// <summary>Around the winner.</summary>
    public required Image Frame { get; set; }

    public required Label DriverName { get; set; }

    public required Label CarName { get; set; }

    public required Label Tag { get; set; }

    /// <summary>
    /// Background of Tag; Show changes its colour together with the wording.
    /// </summary>
    public required Image TagPlate { get; set; }

    /// <param name="driver">Null hides the plate.</param>
    public void Show(RaceSlip.Driver? driver, bool hasWon)
    {
        // Hides the whole object, not only the texts, when the slip has no such driver.
        SceneObject.IsActive = driver is not null;
        (DriverName.Text, CarName.Text) = (driver?.Name ?? "", driver?.Car ?? "");
        // The frame is built in the winner's colour, so it only has to be switched on or off.
        Frame.IsEnabled = hasWon;
        (Tag.Text, TagPlate.Color) = hasWon ? ("Winner", Palette.Amber) : ("Defeat", Palette.Ash);
    }
}

public static class DriverPlateTemplate
{
    public static DriverPlate AddDriverPlate(this SceneObject place)
    {
        place.AddSurface(Surfaces.NightPlate, leans: false);
        var frame = place.Fill().AddSurface(Surfaces.PictureFrame(Palette.Amber), leans: false);
        var tag = place.Inside(Edge.TopRight, 92f, 24f, -2f, -12f);
        // The initializers run in the order written, and AddTag has to dress the tag's object
        // before TagPlate looks for an Image on it.
        return place.AddComponent(
            new DriverPlate
            {
                Frame = frame,
                DriverName = place
                    .Strip(34f, 30f, 16f, 12f)
                    .AddText("", Lettering.Value with { Wraps = false, IsRich = false, AutoSize = (12f, 20f) }),
                CarName = place.Strip(12f, 22f, 16f, 12f).AddText("", Lettering.Label with { Wraps = false }, Palette.Steel),
                Tag = tag.AddTag("Winner", Palette.Amber),
                TagPlate = tag.GetComponent<Image>()!,
            }
        );
    }
}
