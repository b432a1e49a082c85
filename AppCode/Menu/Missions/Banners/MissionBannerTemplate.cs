/*
 * Builds one mission banner out of nested objects and gives it, inactive, to the container as its
 * template. The outer slot keeps the banner's room, while the plate inside it is the part that can
 * move. Surfaces go in before the texts so that they lie behind them.
 */
using Engine.Text;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;

namespace PDLX.Menu.Missions.Banners;

/// <summary>Banners that come out of the window's right edge, one below the other. The left edge belongs to the sponsors' cards.</summary>
internal static class MissionBannerTemplate
{
    private const float Gap = 8f;
    private const float Left = 24f;
    private const float Right = 36f;

    /// <param name="place">That of the first banner.</param>
    public static MissionProgressBannerContainer Add(SceneObject place)
    {
        // The negative inset makes the slot 8 taller than the place: a place 60 high gives a slot
        // of 68, which leaves the gap below the plate.
        var slot = place.Fill(bottom: -Gap);
        slot.Name = "Mission banner";
        slot.IsActive = false;

        // Held at the slot's right edge, so its horizontal pivot decides on which side of that
        // edge it lies.
        var plate = slot.Inside(Edge.TopRight, place.Rect.Size.X, place.Rect.Size.Y);

        plate.AddSurface(Surfaces.Toast, leans: true).IsHitTarget = false;

        var completed = plate.Fill().AddSurface(Surfaces.Frame(Palette.GoLine), leans: true);
        completed.IsHitTarget = false;
        var style = Lettering.Value with { Size = 16f, Wraps = false };
        var line = plate.Strip(26f, 32f, Left, Right).StackAcross(5f);
        // Initializers run in written order, which is also the order of the cells: title,
        // progress, slash, total.
        var banner = slot.AddComponent(
            new MissionProgressBanner
            {
                Container = plate.Rect,
                MissionTitleText = line.Cell(0f).AddText("", style with { AutoSize = (11f, 16f), Wraps = true }),
                ProgressText = line.Cell().AddText("", style, Palette.Amber),
                ProgressMaxText = AddTotal(line, style),
                ProgressBar = plate.Strip(13f, 10f, Left, Right).AddProgressBar().Fill,
                CompletedOverlay = completed.SceneObject,
            }
        );
        return place.AddComponent(new MissionProgressBannerContainer { BannerTemplate = banner });
    }

    private static Label AddTotal(SceneObject line, TextStyle style)
    {
        line.Cell().AddText("/", style, Palette.Steel);
        return line.Cell().AddText("", style, Palette.Steel);
    }
}
