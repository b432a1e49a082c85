using Lattix.Saving;
using PDLX.GameData;

namespace PDLX.Menu.Garage.Model;

/// <summary>Cars that the player restores by collecting project parts. All lists are in catalogue order.</summary>
public sealed class CarRestorationModel(
    AppConfiguration configuration,
    InventoryManager inventory,
    RewardDataContext context,
    SaveData.GameData gameData,
    ProjectPartConverter converter
)
{
    private const string Source = "Car Restoration";

    private List<string> KnownStarted => gameData.CarRestoration.LastKnownStartedProjectIds;

    public IReadOnlyList<ProjectPart> GetAllParts() => configuration.Inventory.GetItems<ProjectPart>();

    public List<ProjectPart> GetStartedProjects() => [.. GetAllParts().Where(part => inventory.OwnAny(part.ID))];

    /// <summary>Started, but the player has not been told yet.</summary>
    public List<ProjectPart> GetNewlyStartedProjects() => GetStartedProjects().FindAll(part => !KnownStarted.Contains(part.ID));

    public List<ProjectPart> GetInProgressProjects() => GetStartedProjects().FindAll(part => !IsComplete(part) && LacksCar(part));

    /// <summary>Those with all their parts, whether or not the car has been granted.</summary>
    public List<ProjectPart> GetCompleteProjects() => [.. GetAllParts().Where(IsComplete)];

    /// <summary>Those whose car is still to be granted.</summary>
    public List<ProjectPart> GetCompletedProjects() => GetCompleteProjects().FindAll(LacksCar);

    /// <summary>Null for a car that is not restored.</summary>
    public ProjectPart? GetProjectPartFor(VehicleBody? body) =>
        body is null ? null : GetAllParts().FirstOrDefault(part => part.UnlockedVehicleBody == body);

    public int PartsOwned(ProjectPart part) => inventory[part.ID];

    public int PartsOwnedClamped(ProjectPart part) => Math.Clamp(PartsOwned(part), 0, part.QuantityNeeded);

    public CarRestorationEntryViewModel GetRestorationEntryViewModel(ProjectPart part) => new(part, PartsOwnedClamped(part));

    /// <summary>The projects in progress.</summary>
    public Dictionary<VehicleBody, CarRestorationEntryViewModel> GetRestorationEntryByUnownedVehicleBody() =>
        GetInProgressProjects().ToDictionary(static part => part.UnlockedVehicleBody!, GetRestorationEntryViewModel);

    public void AddLastKnownStartedProject(string id)
    {
        if (!KnownStarted.Contains(id))
            KnownStarted.Add(id);
    }

    public void MarkAllProjectsAsKnownStarted() => GetStartedProjects().ForEach(part => AddLastKnownStartedProject(part.ID));

    /// <summary>Grants the car of a complete project, once. The project parts stay.</summary>
    public void RewardCompletedProject(ProjectPart? project)
    {
        if (project is not null && IsComplete(project) && LacksCar(project))
            new RewardData().AddInventory(project.UnlockedVehicleBody!.ID, 1).Apply(context, Source);
    }

    /// <inheritdoc cref="ProjectPartConverter.Convert"/>
    public RewardData ConvertProjectParts(RewardData rewardData) => converter.Convert(rewardData);

    private bool IsComplete(ProjectPart part) => PartsOwned(part) >= part.QuantityNeeded;

    private bool LacksCar(ProjectPart part) => part.UnlockedVehicleBody is { } body && !inventory.OwnAny(body.ID);
}
