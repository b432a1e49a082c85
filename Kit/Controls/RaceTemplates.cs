/*
 * Builds two overlays for a race: a plate with feedback text and a pair of lights along the
 * window's sides. Each method fills the given place and returns the component that holds the
 * images for later changes. None of these images takes the pointer, so they do not block what lies
 * under them.
 */
using Engine.Text;
using Engine.UI.Graphics;
using PDLX.Kit.Motion;
using PDLX.Kit.Pictures;

namespace PDLX.Kit.Controls;

public static class RaceTemplates
{
    /// <summary>Adds a feedback plate that punches whenever it is activated.</summary>
    public static FeedbackPlate AddFeedbackPlate(this SceneObject place, string text = "")
    {
        var plate = place.AddSurface(RaceSprites.FeedbackPlate, leans: true);
        plate.IsHitTarget = false;
        var label = place
            .Fill(left: 24f, right: 24f)
            .AddText(text, Lettering.Title with { AutoSize = (14f, 34f) }, null, HorizontalAlignment.Center);
        place.Name = "Feedback";
        place.AddComponent(new Punch { PlaysWhenShown = true });
        return place.AddComponent(new FeedbackPlate { Plate = plate, Text = label });
    }

    /// <param name="page">The whole window.</param>
    public static EdgeGlow AddEdgeGlow(this SceneObject page)
    {
        // The strips cover 0 to 0.18 and 0.82 to 1 of the width, and the middle stays free.
        var (left, right) = (AddLight(page.At(Edge.Left, 0f, 0f, .18f, 1f)), AddLight(page.At(Edge.Right, .82f, 0f, .18f, 1f)));
        // Both sides use the same sprite; the negative x scale mirrors it for the right edge.
        right.Rect.LocalScale = new Vector3(-1f, 1f, 1f);
        return page.AddComponent(new EdgeGlow { Left = left, Right = right });
    }

    private static Image AddLight(SceneObject place)
    {
        place.Name = "Edge glow";
        return place.AddComponent(
            new Image
            {
                Sprite = RaceSprites.EdgeLight,
                Color = Color.Black,
                Glow = 1f,
                IsHitTarget = false,
            }
        );
    }
}
