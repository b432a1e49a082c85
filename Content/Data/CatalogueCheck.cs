using Engine.Frames;
using Lattix.Saving;
using PDLX.Content.Data.Career;
using PDLX.GameData;
using PDLX.SaveData;

namespace PDLX.Content.Data;

/// <summary>
/// Finds what is wrong with the catalogue before anybody plays with it: formulas that cannot be read, pictures, cars, sounds and prizes
/// that do not exist, and what breaks the rules. References between items are safe once the files have been read.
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
