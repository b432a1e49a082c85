using Lattix.Saving;
using Lattix.Util.Time;
using PDLX.Analytics;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;

namespace PDLX.SaveData;

/// <summary>
/// Owns the player's part instances, cars and loadouts. Ownership itself is in the inventory; the instances are synchronised with it
/// whenever they are read.
/// </summary>
public sealed class GameDataManager
{
    private static readonly string[] CountedRarities = ["Common", "Rare", "Epic", "Legendary", "Mythical"];

    private readonly GameData gameData;
    private readonly InventoryManager inventory;
    private readonly AppConfiguration configuration;
    private readonly EvaluatorVariablesFactory variables;
    private readonly ITimeSource time;

    public GameDataManager(
        GameData gameData,
        InventoryManager inventory,
        AppConfiguration configuration,
        EvaluatorVariablesFactory variables,
        ITimeSource time
    )
    {
        this.gameData = gameData;
        this.inventory = inventory;
        this.configuration = configuration;
        this.variables = variables;
        this.time = time;
        GarageFunctions.AddEquippedCarFunctions();
    }

    private List<VehiclePart> DefaultParts => configuration.VehiclePartsConfig.DefaultParts;

    public void BecomeCurrentGame()
    {
        foreach (var rarity in CountedRarities)
            variables.Template.SetVariable(
                $"NumPartsOwned_{rarity}",
                () => GetAllOwnedParts().Count(owned => owned.Part.Rarity?.DisplayName == rarity)
            );
        GarageFunctions.AddSaveGameFunctions();
        AnalyticsStoryEvents.SetStoriesReadPct(gameData.ReadCarStories.Count, gameData.OwnedVehicles.Count);
    }

    [SuppressMessage("Performance", "CA1822", Justification = "The counterpart of BecomeCurrentGame.")]
    public void ResignCurrentGame() => GarageFunctions.RemoveSaveGameFunctions();

    /// <summary>In a new game, the first call grants the starter car and its parts.</summary>
    public VehicleLoadout GetCurrentLoadout()
    {
        if (gameData.Loadouts.Count == 0)
        {
            var starter = GrantDefaultLoadout(DefaultParts.OfType<VehicleBody>().First());

            // A listener of the inventory may have asked for the loadout while the parts were granted.
            if (gameData.Loadouts.Count == 0)
                gameData.Loadouts.Add(starter);
        }

        if (!IsLoadoutIndex(gameData.CurrentLoadoutIndex))
            gameData.CurrentLoadoutIndex = 0;
        return gameData.Loadouts[gameData.CurrentLoadoutIndex];
    }

    public IReadOnlyList<VehicleLoadout> GetAllLoadouts() => gameData.Loadouts;

    /// <returns>The index of the new loadout, which has the default parts and is not made current.</returns>
    public int CreateLoadoutForBody(VehicleBody body)
    {
        gameData.Loadouts.Add(GrantDefaultLoadout(body));
        return gameData.Loadouts.Count - 1;
    }

    public void SwitchToLoadout(int index)
    {
        if (IsLoadoutIndex(index))
            gameData.CurrentLoadoutIndex = index;
    }

    /// <summary>The only loadout cannot be deleted. Deleting the current one makes the next one current.</summary>
    public void DeleteLoadout(int index)
    {
        if (!IsLoadoutIndex(index) || gameData.Loadouts.Count == 1)
            return;

        gameData.Loadouts.RemoveAt(index);
        if (gameData.CurrentLoadoutIndex >= gameData.Loadouts.Count)
            gameData.CurrentLoadoutIndex = gameData.Loadouts.Count - 1;
        else if (index < gameData.CurrentLoadoutIndex)
            gameData.CurrentLoadoutIndex--;
    }

    /// <summary>The part of this type in the current loadout; null for an empty slot.</summary>
    public VehiclePartInstanceData? GetSelectedPart(VehiclePartType partType) =>
        GetCurrentLoadout()[partType] is { } part ? EnsureOwned(part) : null;

    /// <summary>Fits an owned part to the current car. A car body is ignored: cars are changed by switching loadouts.</summary>
    public void SelectPart(VehiclePartInstanceData partData)
    {
        if (partData.Part is not VehicleBody && gameData.OwnedParts.Contains(partData))
            GetCurrentLoadout()[partData.Part.PartType!] = partData.Part;
    }

    public IReadOnlyList<VehiclePartInstanceData> GetAllOwnedParts()
    {
        UpdateOwnedParts();
        return gameData.OwnedParts;
    }

    public IReadOnlyList<VehicleInstanceData> GetAllOwnedVehicles()
    {
        UpdateOwnedParts();
        return gameData.OwnedVehicles;
    }

    public VehicleInstanceData? GetOwnedVehicle(VehicleBody? body) => GetAllOwnedVehicles().FirstOrDefault(car => car.Vehicle == body);

    /// <summary>None or one.</summary>
    public List<VehiclePartInstanceData> GetOwnedInstances(VehiclePart part) => [.. GetAllOwnedParts().Where(owned => owned.Part == part)];

    /// <summary>The owned instances of a loadout's parts, the body first.</summary>
    public List<VehiclePartInstanceData> GetOwnedInstances(VehicleLoadout loadout)
    {
        UpdateOwnedParts();
        return [.. loadout.Select(FindInstance).OfType<VehiclePartInstanceData>()];
    }

    public List<VehiclePartInstanceData> GetOwnedParts(VehiclePartType partType) =>
        [.. GetAllOwnedParts().Where(owned => owned.Part.PartType == partType)];

    public List<VehiclePartInstanceData> GetUnseenParts() => [.. GetAllOwnedParts().Where(static owned => !owned.HasSeen)];

    [SuppressMessage("Performance", "CA1822", Justification = "Owned parts are changed only through their manager.")]
    public void MarkPartAsSeen(VehiclePartInstanceData partData) => partData.HasSeen = true;

    public void MarkAllPartsAsSeen() => GetUnseenParts().ForEach(MarkPartAsSeen);

    /// <summary>Also grants the part if the inventory does not hold it, and adds the car of a body.</summary>
    public void AddOwnedPart(VehiclePartInstanceData part)
    {
        if (!gameData.OwnedParts.Contains(part))
            gameData.OwnedParts.Add(part);
        EnsureVehicle(part);

        // Granted last: a listener that reads the owned parts would otherwise add a second instance.
        if (inventory[part.Part.ID] == 0)
            inventory.AwardInGame(part.Part.ID, 1);
    }

    public VehicleInstanceData CreateVehicleInstance(VehiclePartInstanceData part) => new(part) { History = { Acquired = time.Now } };

    /// <summary>Adds unseen instances for what the inventory has gained, and removes all traces of what it has lost.</summary>
    public void UpdateOwnedParts()
    {
        var instances = new Dictionary<VehiclePart, VehiclePartInstanceData>(gameData.OwnedParts.Count);
        foreach (var owned in gameData.OwnedParts)
            instances.TryAdd(owned.Part, owned);

        foreach (var part in configuration.Inventory.GetItems<VehiclePart>())
        {
            if (inventory[part.ID] == 0)
            {
                if (instances.Remove(part))
                    RemoveOwnedPart(part);
            }
            else if (instances.TryGetValue(part, out var owned))
            {
                EnsureVehicle(owned);
            }
            else
            {
                AddOwnedPart(instances[part] = new VehiclePartInstanceData(part, part.StartingLevel, alreadySeen: false));
            }
        }

        RemoveFromLoadouts(isMissing: part => !instances.ContainsKey(part));
    }

    private bool IsLoadoutIndex(int index) => index >= 0 && index < gameData.Loadouts.Count;

    private VehiclePartInstanceData? FindInstance(VehiclePart part) => gameData.OwnedParts.Find(owned => owned.Part == part);

    private VehiclePartInstanceData EnsureOwned(VehiclePart part)
    {
        if (FindInstance(part) is { } owned)
            return owned;

        var granted = new VehiclePartInstanceData(part, part.StartingLevel, alreadySeen: true);
        AddOwnedPart(granted);
        return granted;
    }

    private void EnsureVehicle(VehiclePartInstanceData part)
    {
        if (part.Part is VehicleBody body && !gameData.OwnedVehicles.Exists(car => car.Vehicle == body))
            gameData.OwnedVehicles.Add(CreateVehicleInstance(part));
    }

    private VehicleLoadout GrantDefaultLoadout(VehicleBody body)
    {
        var loadout = new VehicleLoadout(body);
        EnsureVehicle(EnsureOwned(body));
        foreach (var type in body.PartTypes.Where(type => type != body.PartType))
        {
            var part =
                DefaultParts.Find(part => part.PartType == type)
                ?? throw new InvalidOperationException($"There is no default part of type '{type.ID}' for '{body.ID}'.");
            loadout[type] = EnsureOwned(part).Part;
        }

        return loadout;
    }

    private void RemoveOwnedPart(VehiclePart part)
    {
        gameData.OwnedParts.RemoveAll(owned => owned.Part == part);
        gameData.OwnedVehicles.RemoveAll(car => car.Vehicle == part);
    }

    private void RemoveFromLoadouts(Func<VehiclePart, bool> isMissing)
    {
        for (var i = 0; i < gameData.Loadouts.Count; i++)
        {
            var loadout = gameData.Loadouts[i];
            if (isMissing(loadout.VehicleBody))
            {
                Log.W($"Removing loadout for missing body {loadout.VehicleBody.Name}");
                gameData.RemoveLoadoutAt(i--);
                continue;
            }

            foreach (var part in loadout.Where(isMissing).ToArray())
            {
                Log.W($"Removing missing part {part.Name} from loadout for {loadout.VehicleBody.Name}");
                loadout[part.PartType!] = null;
            }
        }
    }
}
