/*
 * Stacks a front and a back on an object and gives both to a TwoSidedCard, which shows one or the
 * other by its angle. The caller puts its content into Front.
 */
using Engine.UI;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

/// <summary>Builds cards that can be turned over.</summary>
public static class TwoSidedCardTemplate
{
    /// <summary>An empty face, and a back with the game's three bars.</summary>
    public static TwoSidedCard AddTwoSidedCard(this SceneObject place)
    {
        var front = place.Fill();
        front.Name = "Front";
        // The Degrees setter hides the face through this group's alpha and relies on it being
        // there.
        front.AddComponent<CanvasGroup>();

        var back = place.Fill();
        back.Name = "Back";
        back.AddCard(Palette.Amber).IsChosen = true;
        var size = Placement.WindowArea(place.Rect).Size;
        for (var bar = 0; bar < 3; bar++)
        {
            // On a card 200 wide the bars are 22 wide and their middles lie at -32, 0 and 32.
            back.Inside(Edge.Center, size.X * 0.11f, size.Y * 0.38f, (bar - 1) * size.X * 0.16f)
                .AddComponent(
                    new Image
                    {
                        Color = Palette.Heat.Evaluate(bar / 2f),
                        LeanDegrees = BasicTemplates.LeanDegrees,
                        IsHitTarget = false,
                    }
                );
        }

        // Matches the starting angle of 0, for which the setter has not run.
        back.IsActive = false;
        return place.AddComponent(new TwoSidedCard { Front = front, Back = back });
    }
}
