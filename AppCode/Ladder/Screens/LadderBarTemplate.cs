/*
 * Builds the ladder bar's scene objects in a given place and wires them to one LadderBar. Add
 * makes the plate, trophy, track and fill first, because the component takes its parts as required
 * values. Only then can the trophy's coin event and the button's click be bound to the bar's
 * methods. The texts start empty and are left for the bar to fill.
 */
using Engine.Text;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.FlyingCoins;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Sounds;
using PDLX.Menu.Balances;

namespace PDLX.Ladder.Screens;

/// <summary>A plate with a trophy, the rank, the points and a bar, and the heat beside it. Pressing it opens the ladder.</summary>
internal static class LadderBarTemplate
{
    public static LadderBar Add(SceneObject place)
    {
        const float TextLeft = 56f;
        const float TextRight = 18f;

        var plate = place.AddSurface(Surfaces.NightPlate, leans: true);
        var trophy = place.Inside(Edge.Left, 28f, 28f, 16f);
        trophy.AddIcon("trophy");

        var track = place.Strip(11f, 9f, TextLeft, TextRight);
        // Neither the track nor the fill takes hits, so they do not come between the pointer and
        // the plate that the button uses.
        track.AddSurface(Surfaces.Track, leans: true).IsHitTarget = false;
        var fill = track.Fill();
        fill.AddComponent(
            new Image
            {
                Gradient = Palette.Heat,
                IsGradientVertical = false,
                LeanDegrees = BasicTemplates.LeanDegrees,
                IsHitTarget = false,
            }
        );

        // The rank and the progress share one strip, one from the left and one from the right, so
        // neither may wrap.
        var style = Lettering.Value with { Size = 16f, Wraps = false };
        var bar = place.AddComponent(
            new LadderBar
            {
                Bar = fill.Rect,
                CurrentRankText = place.Strip(23f, 24f, TextLeft, TextRight).AddText("", style),
                CurrentProgressText = place.Strip(23f, 24f, TextLeft, TextRight).AddText("", style, null, HorizontalAlignment.Right),
                Badge = place.AddBadge(),
                TrophyTarget = trophy.AddComponent<SingleFlyingCoinTargetComponent>(),
            }
        );
        bar.TrophyTarget.PulseOnLanding();
        bar.TrophyTarget.CoinCollected.Bind(bar.OnTrophyCoinCollected);

        // The negative inset moves the heat out past the right edge: 84 wide and 91 out, it leaves
        // a gap of 7.
        place.Inside(Edge.Right, 84f, place.Rect.Size.Y, -91f).AddHeat();

        place.Name = "Ladder bar";
        place.AddComponent<ButtonClickSound>();
        place
            .AddComponent(
                new Button
                {
                    TargetGraphic = plate,
                    Look = new ControlLook { Hover = new StateLook { Tint = new Color(2f, 2f, 2f) } },
                }
            )
            .Clicked.Bind(bar.OpenLadderProgress);
        return bar;
    }
}
