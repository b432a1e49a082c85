using PDLX.GameData;
using PDLX.Menu.Garage.Model;

namespace PDLX.Menu.Garage.PartList;

/// <summary>The entries of the part list by part type, and which tab and page are open.</summary>
public sealed class PartListModel(int partsPerPage, int vehiclesPerPage)
{
    private readonly OrderedDictionary<VehiclePartType, List<VehiclePartInstanceData>> entries = [];
    private VehiclePartType? vehicleType;

    /// <summary>In the order of the tabs.</summary>
    public IReadOnlyList<VehiclePartType> PartTypes => entries.Keys;

    /// <summary>Tab by tab, each in display order.</summary>
    public IEnumerable<VehiclePartInstanceData> AllEntries => entries.Values.SelectMany(static parts => parts);

    /// <summary>Null for a car without part types.</summary>
    public VehiclePartType? SelectedType { get; private set; }

    public bool ShowsVehicles => SelectedType == vehicleType;

    public int PageIndex { get; private set; }

    public int PageCount => Math.Max(1, (SelectedEntries.Count + PageSize - 1) / PageSize);

    public IEnumerable<VehiclePartInstanceData> Page => SelectedEntries.Skip(PageIndex * PageSize).Take(PageSize);

    private int PageSize => Math.Max(1, ShowsVehicles ? vehiclesPerPage : partsPerPage);

    private List<VehiclePartInstanceData> SelectedEntries => SelectedType is null ? [] : entries[SelectedType];

    /// <summary>Lists the parts for a car. Tab and page stay open where they still exist.</summary>
    public void Fill(VehicleBody body, IEnumerable<VehiclePartInstanceData> parts)
    {
        var byType = GarageController.OrderPartsForDisplay(parts).ToLookup(static entry => entry.Part.PartType);
        vehicleType = body.PartType;
        entries.Clear();
        foreach (var type in body.PartTypes)
            entries[type] = [.. byType[type]];

        if (SelectedType is not null && entries.ContainsKey(SelectedType))
            GoToPage(PageIndex);
        else
            SelectType(entries.Keys.FirstOrDefault());
    }

    /// <summary>Opens the first page of a tab.</summary>
    public void SelectType(VehiclePartType? type)
    {
        SelectedType = type;
        PageIndex = 0;
    }

    public void GoToPage(int index) => PageIndex = Math.Clamp(index, 0, PageCount - 1);

    /// <summary>Opens the tab and page of a part; nothing changes when it is not listed.</summary>
    public void Reveal(VehiclePart? part)
    {
        if (
            part?.PartType is not { } type
            || entries.GetValueOrDefault(type)?.FindIndex(entry => entry.Part == part) is not (>= 0 and var index)
        )
            return;

        SelectedType = type;
        PageIndex = index / PageSize;
    }
}
