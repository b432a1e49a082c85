/*
 * Builds a filterable catalogue of parts, grouped by type, with the effect of each part and
 * buttons to add, remove or level it. Build pairs each catalogue part with its owned instance, and
 * CreateControls takes the effects from a cache or has them calculated. The part buttons go
 * through CreateAction, which applies the change with PartCheats, drops the part's cached effects
 * and rebuilds. The cache outlives a rebuild, so new code that changes a part must drop its entry
 * too.
 */
using Engine.Injection;
using Lattix.DesignConsole.Controls;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.SaveData;

namespace PDLX.DesignConsole.Cars;

/// <summary>Lists every part of the catalogue with what it does to the selected car, and gives, takes and levels parts.</summary>
public sealed class DesignConsoleBrowsePartsScreen() : SaveGameCheatScreen("Parts")
{
    /// <summary>Working these out runs every formula of the car twice, so they are kept until their part changes.</summary>
    private readonly Dictionary<VehiclePart, PartEffects> effects = [];
    /// <summary>
    /// Blank text lets all parts through.
    /// </summary>
    private string filter = "";

    [InjectedProperty]
    private GameDataManager Owned { get; set; } = null!;

    [InjectedProperty]
    private PartCheats Cheats { get; set; } = null!;

    [InjectedProperty]
    private PartEffectsCalculator Calculator { get; set; } = null!;

    public override void OnShow() => Rebuild();

    protected override void Build()
    {
        AddAction("Max Out All Parts", MaxOutAllParts);
        AddTextField("Filter", () => filter, text => filter = text);

        // A lookup gives an empty sequence for a part that is not owned, so FirstOrDefault below
        // turns that into a null instance instead of failing on a missing key.
        var owned = Owned.GetAllOwnedParts().ToLookup(static instance => instance.Part);
        var parts = Configuration
            .Inventory.GetItems<VehiclePart>()
            .OrderBy(static part => part.PartType?.ID, StringComparer.InvariantCulture)
            .ThenBy(static part => part.Name, StringComparer.InvariantCulture);
        // Groups come out in the order their first part appears, so sorting by type ID beforehand
        // also puts the headings in order.
        foreach (var ofType in parts.GroupBy(static part => part.PartType))
        {
            AddText($"<b>=== {ofType.Key?.DisplayName} ===</b>");
            // The filter is tested in a callback, so typing does not depend on a rebuild to change
            // which parts are shown.
            foreach (var part in ofType)
                AddGroup(() => MatchesFilter(part), CreateControls(part, owned[part].FirstOrDefault()));
        }
    }

    private bool MatchesFilter(VehiclePart part) =>
        string.IsNullOrWhiteSpace(filter) || Matches(part.Name) || Matches(part.PartType?.DisplayName) || Matches(part.Rarity?.DisplayName);

    /// <summary>
    /// A missing name, type or rarity counts as no match. Case is ignored.
    /// </summary>
    private bool Matches(string? text) => text?.Contains(filter, StringComparison.InvariantCultureIgnoreCase) ?? false;

    private IEnumerable<DesignConsoleControl> CreateControls(VehiclePart part, VehiclePartInstanceData? instance)
    {
        // A part already in the cache is not calculated again, even when Build runs anew.
        if (!effects.TryGetValue(part, out var effect))
            effects[part] = effect = Calculator.Calculate(part, instance);

        yield return new DesignConsoleTextControl("Name: ", part.Name);
        // Level 0 stands for a part that is not owned.
        yield return new DesignConsoleTextControl("Level: ", $"{instance?.Level ?? 0}");
        yield return new DesignConsoleControlRow(CreateActions(part, instance));
        // Changes nothing itself, but CreateAction still drops the cached effects and rebuilds, so
        // this part is calculated afresh.
        yield return CreateAction("Refresh Display", part, static () => { });
        yield return new DesignConsoleTextControl("Part Type: ", part.PartType?.DisplayName);
        yield return new DesignConsoleTextControl("Rarity: ", part.Rarity?.DisplayName);
        yield return new DesignConsoleTextControl("Ability: ", effect.Ability);
        yield return new DesignConsoleTextControl(
            string.Concat(effect.Changes.Select(static change => $"{change.Variable}: {change.Amount:G15}\n"))
        );
    }

    private IEnumerable<DesignConsoleControl> CreateActions(VehiclePart part, VehiclePartInstanceData? instance)
    {
        if (instance is null)
        {
            yield return CreateAction("Add", part, () => Cheats.Add(part));
            yield break;
        }

        // An owned part at level 1 can only be removed, so these buttons never bring a level below
        // 1.
        yield return instance.Level > 1
            ? CreateAction("Downgrade", part, () => Cheats.ChangeLevel(instance, -1))
            : CreateAction("Remove", part, () => Cheats.Remove(part));
        // At the top level the button is left out, which keeps upgrades within
        // PartCheats.GetMaxLevel.
        if (instance.Level < PartCheats.GetMaxLevel(part))
            yield return CreateAction("Upgrade", part, () => Cheats.ChangeLevel(instance, 1));
    }

    /// <summary>
    /// The order matters: the change comes first, then the cached effects go, then the screen is
    /// rebuilt. Rebuilding before the removal would show the old figures again.
    /// </summary>
    private DesignConsoleButtonControl CreateAction(string title, VehiclePart part, Action change) =>
        new(
            title,
            () =>
            {
                change();
                effects.Remove(part);
                Rebuild();
            }
        );

    /// <summary>
    /// Any owned part may have changed level, so the whole cache is emptied.
    /// </summary>
    private void MaxOutAllParts()
    {
        Cheats.MaxOutOwnedParts();
        effects.Clear();
    }
}
