using Engine.Text;
using Engine.UI.Layout;
using Lattix.Saving;
using PDLX.FlyingCoins;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;

namespace PDLX.Menu.Balances;

/// <summary>Controls that show what the player has or can win, and keep themselves up to date.</summary>
public static class BalanceTemplates
{
    /// <summary>A counter that follows a currency and shakes when it cannot pay.</summary>
    /// <param name="hasMore">Adds a "+" button, <see cref="Counter.More"/>.</param>
    public static Counter AddBalance(this SceneObject place, CurrencyType type, bool hasMore = false)
    {
        var counter = place.AddCounter(type.IconName(), 0, hasMore);
        var displayer = place.AddComponent(
            new CurrencyBalanceDisplayer
            {
                CurrencyType = type,
                Text = counter.Amount.Text,
                NumberOnly = true,
            }
        );
        displayer.ItemUnaffordable.Bind(place.AddComponent<Refusal>().Play);
        place.AddComponent(new CurrencyFlyingCoinTarget { CurrencyType = type }).PulseOnLanding();
        return counter;
    }

    /// <summary>A plate with a flame and the player's heat.</summary>
    public static HeatBalanceDisplayer AddHeat(this SceneObject place)
    {
        place.Name = "Heat";
        place.AddSurface(Surfaces.NightPlate, leans: true);
        var text = place.Fill().AddText("", Lettering.Value with { Wraps = false }, null, HorizontalAlignment.Center);
        place.AddComponent<HeatFlyingCoinTarget>().PulseOnLanding();
        return place.AddComponent(new HeatBalanceDisplayer { HeatText = text, Format = "🔥 {0}" });
    }

    /// <summary>A row for the entries of a reward. Crates are as high as the place; texts shrink when the row is full.</summary>
    public static DisplayedRewardContainer AddRewards(
        this SceneObject place,
        float textSize = 18f,
        Alignment alignment = Alignment.MiddleLeft
    )
    {
        var height = MathF.Round(Placement.WindowArea(place.Rect).Height);
        place.Name = "Rewards";
        place.StackAcross(textSize * 0.8f, alignment);
        var text = place.Cell().AddText("", Lettering.Value with { Size = textSize, AutoSize = (11f, textSize), Wraps = false });
        var icon = place.Cell(height, height).AddPicture(null);
        text.SceneObject.IsActive = icon.SceneObject.IsActive = false;
        return place.AddComponent(new DisplayedRewardContainer { RewardText = text, RewardIcon = icon });
    }
}
