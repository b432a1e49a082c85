using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using PDLX.Kit;
using PDLX.Kit.Icons;

namespace PDLX.Menu.Garage.Crew;

/// <summary>The portraits of the crew on duty, on the garage's main view.</summary>
public sealed class CrewColumn : Component, IInjectOnLoad
{
    /// <summary>One for each slot.</summary>
    public required Image[] Portraits { get; init; }

    [InjectedProperty]
    private CrewModel Crew { get; set; } = null!;

    public void Refresh()
    {
        var limit = Crew.ActiveCrewLimit;
        foreach (var (slot, portrait) in Portraits.Index())
        {
            var member = Crew.GetActiveCrewSlot(slot);
            portrait.Sprite = GameIcons.Find(slot < limit ? "plus" : "lock");
            portrait.Color = Palette.Ash;
            portrait.Transform.LocalScale = member is null ? new Vector3(0.36f) : Vector3.One;
            member?.LoadIcon(portrait);
        }
    }

    /// <summary>The crew changes only on its own page, during which this view is inactive.</summary>
    protected override void OnEnabled() => Refresh();
}
