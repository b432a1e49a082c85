using Engine.Text;
using PDLX.Kit;
using PDLX.Kit.Controls;

namespace PDLX.Menu.Missions.Banners;

/// <summary>Banners that come out of the window's left edge, one below the other.</summary>
internal static class MissionBannerTemplate
{
    private const float Gap = 8f;
    private const float Left = 36f;
    private const float Right = 24f;

    /// <param name="place">That of the first banner.</param>
    public static MissionProgressBannerContainer Add(SceneObject place)
    {
        var slot = place.Fill(bottom: -Gap);
        slot.Name = "Mission banner";
        slot.IsActive = false;

        // Mirrored twice: the content reads normally, while a pivot of 1 lies at the window's edge.
        var mirror = slot.Inside(Edge.TopLeft, 0f, 0f);
        mirror.Transform.LocalScale = new Vector3(-1f, 1f, 1f);
        var container = mirror.Inside(Edge.TopLeft, place.Rect.Size.X, place.Rect.Size.Y);
        var plate = container.Fill();
        plate.Transform.LocalScale = mirror.Transform.LocalScale;
        plate.AddSurface(Surfaces.Toast, leans: true).IsHitTarget = false;

        var completed = plate.Fill().AddSurface(Surfaces.Frame(Palette.GoLine), leans: true);
        completed.IsHitTarget = false;
        var style = Lettering.Value with { Size = 16f, AutoSize = (11f, 16f), Wraps = false };
        var line = plate.Strip(28f, 26f, Left, Right).StackAcross(10f);
        var banner = slot.AddComponent(
            new MissionProgressBanner
            {
                Container = container.Rect,
                MissionTitleText = line.Cell(0f).AddText("", style),
                ProgressText = line.Cell().AddText("", style with { AutoSize = null }, Palette.Amber, HorizontalAlignment.Right),
                ProgressBar = plate.Strip(13f, 10f, Left, Right).AddProgressBar().Fill,
                CompletedOverlay = completed.SceneObject,
            }
        );
        return place.AddComponent(new MissionProgressBannerContainer { BannerTemplate = banner });
    }
}
