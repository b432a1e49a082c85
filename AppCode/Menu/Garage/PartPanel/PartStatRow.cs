using Engine.UI;
using Engine.UI.Graphics;
using Lattix.Actions;
using PDLX.Menu.Garage.Model;
using static PDLX.Menu.Garage.Model.PartViewModel;

namespace PDLX.Menu.Garage.PartPanel;

/// <summary>One stat in the part panel: its text, its bar, and a band up to the value of the next level.</summary>
public sealed class PartStatRow : Component
{
    public required PartStat Stat { get; init; }

    public required Label AmountText { get; init; }

    /// <summary>Stretched between its anchors, as is the band.</summary>
    public required RectTransform AmountBar { get; init; }

    public required RectTransform UpgradeAmountBar { get; init; }

    /// <summary>A stat that the part does not change is hidden.</summary>
    public void Show(StatInfo? stat)
    {
        SceneObject.IsActive = stat?.Text is not null;
        if (stat is not { Text: { } text } info)
            return;

        AmountText.Text = text;
        SetSpan(AmountBar, 0f, (float)info.FillAmount);
        UpgradeAmountBar.SceneObject.IsActive = HasPreview(info);
        SetSpan(UpgradeAmountBar, (float)info.FillAmount, GetBandEnd(info));
    }

    /// <summary>Bar and text run from what is on screen to the new level's value.</summary>
    public IAction? AnimateValue(PartStatsUpgradeTransition upgrade, StatInfo after, float seconds)
    {
        if (!SceneObject.IsActive || after.Text is null)
            return null;

        return new RunnableBezierAction(seconds, Apply, [0f, 1f], [AmountBar.AnchorMax.X, (float)after.FillAmount]);

        void Apply(float[] values)
        {
            AmountText.Text = StatLineText.FormatStatLinePhase1(upgrade.Before[Stat], upgrade.After[Stat], values[0]) ?? AmountText.Text;
            SetSpan(AmountBar, 0f, values[1]);
        }
    }

    /// <summary>The band moves on to the level after the new one, or shrinks to nothing when there is none.</summary>
    public IAction? AnimatePreview(PartStatsUpgradeTransition upgrade, StatInfo after, float seconds)
    {
        if (after.Text is null)
            return null;

        var (band, fill) = (UpgradeAmountBar, (float)after.FillAmount);
        var (start, end) = SceneObject.IsActive && band.SceneObject.IsActive ? (band.AnchorMin.X, band.AnchorMax.X) : (fill, fill);
        return new RunnableBezierAction(seconds, Apply, [0f, 1f], [start, fill], [end, GetBandEnd(after)]);

        void Apply(float[] values)
        {
            SceneObject.IsActive = band.SceneObject.IsActive = true;
            AmountText.Text = StatLineText.FormatStatLinePhase2(upgrade.After[Stat], values[0]) ?? AmountText.Text;
            SetSpan(AmountBar, 0f, fill);
            SetSpan(band, values[1], values[2]);
        }
    }

    private static bool HasPreview(StatInfo info) => info.UpgradeFillAmount >= info.FillAmount;

    private static float GetBandEnd(StatInfo info) => (float)(HasPreview(info) ? info.UpgradeFillAmount : info.FillAmount);

    private static void SetSpan(RectTransform bar, float from, float to)
    {
        bar.AnchorMin = new Vector2(Math.Clamp(from, 0f, 1f), 0f);
        bar.AnchorMax = new Vector2(Math.Clamp(to, 0f, 1f), 1f);
    }
}
