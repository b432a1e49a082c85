using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.SaveData;

namespace PDLX.Menu.Garage.PartList;

/// <summary>Finds what the part list shows: the owned parts and cars, and the cars that are being restored.</summary>
public sealed class PartListSource(
    GameDataManager gameData,
    CarRestorationModel restorations,
    GarageModel garage,
    AppConfiguration configuration
)
{
    /// <summary>Kept, because every instance gets a view model that lives as long as the save game.</summary>
    private readonly Dictionary<VehicleBody, VehiclePartInstanceData> placeholders = [];

    /// <param name="searchText">Terms separated by spaces; an entry must match all of them.</param>
    public IEnumerable<VehiclePartInstanceData> Find(string searchText)
    {
        var terms = searchText.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return gameData
            .GetAllOwnedParts()
            .Concat(restorations.GetRestorationEntryByUnownedVehicleBody().Keys.Select(GetPlaceholder))
            .Where(entry => Array.TrueForAll(terms, term => Matches(entry, term)));
    }

    /// <summary>Null unless the entry is a car that is being restored.</summary>
    public CarRestorationEntryViewModel? GetRestoration(VehiclePartInstanceData entry) =>
        entry.Part is VehicleBody body ? restorations.GetRestorationEntryByUnownedVehicleBody().GetValueOrDefault(body) : null;

    private VehiclePartInstanceData GetPlaceholder(VehicleBody body)
    {
        if (!placeholders.TryGetValue(body, out var placeholder))
            placeholders[body] = placeholder = new VehiclePartInstanceData(body, level: 1, alreadySeen: false);
        return placeholder;
    }

    private bool Matches(VehiclePartInstanceData entry, string term) =>
        entry.SearchableKeywords.Contains(term)
        || entry.SearchableKeywordsByPrefix.Any(word => word.StartsWith(term, StringComparison.OrdinalIgnoreCase))
        || entry.GetAbilityKeywords(configuration, garage.StatsContext ?? new EvaluatorVariables()).Contains(term);
}
