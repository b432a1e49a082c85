using Engine.Frames;
using Lattix.Saving;
using PDLX.Content.Data;
using PDLX.GameData;
using PDLX.SaveData;
using Tools.Trials.Career;

namespace Tools.Trials;

/// <summary>
/// Validates the catalogue: formulas that do not parse; pictures, cars, sounds and prizes that do not exist; and broken rules. References
/// between items are already checked when the files are read.
/// </summary>
public static class CatalogueCheck
{
    /// <summary>One line for each mistake, with the file and the item that it is in.</summary>
    public static IReadOnlyList<string> FindMistakes(World world)
    {
        // Formulas parse only once the functions they call are known.
        FormulaTypes.Register();
        InventoryManager.Initialize();
        GarageFunctions.AddEquippedCarFunctions();
        GarageFunctions.AddSaveGameFunctions();
        var catalogue = new CatalogueLoader();
        var check = new SettingsCheck(world, catalogue.Result);
        return
        [
            .. from item in catalogue.Items
            from mistake in check.FindMistakes(item.Item)
            select $"{item.File} '{item.Item.AssetName}': {mistake}",
            .. CatalogueRules.FindMistakes(catalogue),
            .. ProgressRules.FindMistakes(catalogue.Result),
            .. CareerRules.FindMistakes(catalogue.Result),
            .. MenuRules.FindMistakes(world, catalogue),
        ];
    }
}
