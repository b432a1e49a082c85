/*
 * Writes the heat into a label once at start and again on each HeatChanged event, until the
 * component is destroyed.
 */
using System.Globalization;
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using PDLX.SaveData;

namespace PDLX.Menu.Balances;

/// <summary>Shows the player's heat and follows its changes.</summary>
public sealed class HeatBalanceDisplayer : Component, IInjectOnLoad
{
    public required Label HeatText { get; set; }

    /// <summary>{0} is the heat.</summary>
    public string Format { get; set; } = "🔥{0}";

    [InjectedProperty]
    private HeatManager HeatManager { get; set; } = null!;

    protected override void Start()
    {
        // The event only brings later changes, so the current value is drawn first; otherwise the
        // label would wait for one.
        Show(HeatManager.CurrentHeat);
        HeatManager.HeatChanged += Show;
    }

    protected override void OnDestroyed() => HeatManager.HeatChanged -= Show;

    private void Show(int heat) => HeatText.Text = string.Format(CultureInfo.InvariantCulture, Format, heat);
}
