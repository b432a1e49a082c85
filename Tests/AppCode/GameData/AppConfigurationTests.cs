/*
 * Checks the game's catalogue from two sides. Hosted JSON must be able to add entries and change
 * values by name or index, and save games must load when entries they refer to are no longer in
 * the catalogue. The constructor loads the catalogue and initializes it, and the tests then either
 * apply overrides to it or send save records through JSON and back.
 */
using Engine.Json;
using Lattix.GameData;
using Lattix.Saving.Serialization;
using PDLX.Content.Data;
using PDLX.GameData;
using PDLX.Missions;
using PDLX.SaveData;

namespace Tests.AppCode.GameData;

public sealed class AppConfigurationTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly AppConfiguration configuration = CatalogueLoader.Load();

    public AppConfigurationTests() => configuration.Initialize(new ConfigManager(configuration));

    public void Dispose() => test.Dispose();

    [Fact]
    public void Hosted_configuration_reaches_everything_by_its_name()
    {
        // New creates entries, and the other sections change what exists. TinCrate shows that both
        // work in one pass: it is created under New and then named in InitialCrates.
        configuration.HandleConfigOverrideCompleted(
            (JsonMap)
                JsonText.Parse(
                    """
                    {
                      "New": {
                        "Missions": { "Daily_Snow": { "_After": "Daily_Upgrade", "Text": "Win in the snow", "RequiredProgress": 2, "TriggerDefinition": "WinRaces", "Rewards": { "Cash": 5 } } },
                        "Inventory": { "TinCrate": { "_ItemClass": "Crate", "UnlockDurationSeconds": 90, "EarlyUnlockCost": { "Amount": 3 } } }
                      },
                      "Missions": { "MaxDailyMissionSlots": 8, "RefillHours": [7, 19], "Daily_WinRaces": { "MissionType": "Hard" } },
                      "Ladder": { "MonthlyRankDrop": 10, "Ranks": { "1": { "MinPoints": 30 } } },
                      "CrateLoop": { "InitialCrates": { "0": "TinCrate" } },
                      "CrateMilestones": { "Milestones": { "0": { "Reward": { "Gold": 7 } } } },
                      "CrateSlotSystemConfig": { "UnlockSpeedMultiplier": "2 * 2" },
                      "PostPlayConfig": { "CameraScheduleTimes": { "4": 3 } }
                    }
                    """
                )!
        );

        var (missions, added) = (configuration.Missions, configuration.Missions.Get("Daily_Snow")!);
        Assert.Equal(("Win in the snow", 2, "WinRaces"), (added.Text, added.RequiredProgress, added.TriggerDefinition!.AssetName));
        // The _After key sets the place in the list, so the new mission comes directly behind
        // Daily_Upgrade.
        Assert.Equal("Daily_Snow", missions.SkipWhile(static mission => mission.ID != "Daily_Upgrade").ElementAt(1).ID);
        Assert.Equal(
            (8, 19, MissionType.Hard),
            (missions.MaxDailyMissionSlots, missions.RefillHours[^1], missions.Get("Daily_WinRaces")!.MissionType)
        );
        // Index 1 of Ranks now begins at 30 points, so 35 points reach rank 2.
        Assert.Equal((2, 10), (configuration.Ladder.GetRankForPoints(35f), configuration.Ladder.MonthlyRankDrop));
        Assert.Equal(TimeSpan.FromSeconds(90), configuration.CrateLoop.InitialCrates[0].UnlockDuration);
        Assert.Equal("""{"Gold":7}""", configuration.CrateMilestones.Milestones[0].Reward.ToString());
        Assert.Equal(4.0, configuration.CrateSlotSystemConfig.UnlockSpeedMultiplier.GetValue<double>());
        // An object with an index as its key changes that element alone: only the fifth time
        // becomes 3. An array, as for RefillHours, gives the list as a whole.
        Assert.Equal([-4f, -2f, 0f, 2f, 3f], configuration.PostPlayConfig.CameraScheduleTimes);
    }

    [Fact]
    public void Save_games_survive_what_leaves_the_catalogue()
    {
        var missions = new MissionsSaveData
        {
            ActiveDailyMissions = [Deal("Daily_WinRaces"), null, Deal("Daily_Upgrade")],
            ActiveSeasonalMissions = { Deal("Season_Gassers"), Deal("Season_SpendCash"), Deal("Season_Gassers") },
            CurrentCareerMilestone = Deal("Career_Licence"),
        };
        // Set so that the claimable check below proves that progress is stored along with the
        // mission.
        missions.ActiveDailyMissions[2]!.Progress = 1;

        var read = StoreWithout(missions, "Daily_WinRaces", "Season_Gassers", "Career_Licence");

        // Validate runs before the checks, so they describe the record as it stands after it.
        Assert.True(read.Validate());
        // Daily missions keep their slots, so a lost one leaves null in its place. Seasonal
        // missions have no fixed places, so both lost ones drop out of the list.
        Assert.Equal([null, null, "Daily_Upgrade"], read.ActiveDailyMissions.Select(static mission => mission?.Mission.ID));
        Assert.Equal(["Season_SpendCash"], read.ActiveSeasonalMissions.Select(static mission => mission.Mission.ID));
        Assert.True(read.ActiveDailyMissions[2]!.IsClaimable);
        Assert.Null(read.CurrentCareerMilestone);

        var crew = new CrewSaveData { ActiveCrew = { null, configuration.Inventory.Get<CrewMember>("BigLenny") } };
        crew.EnsureSlotCount(3);
        // Padding to three slots adds null at the end, and the empty first slot must survive
        // storing, or BigLenny would move to another slot.
        Assert.Equal([null, "BigLenny", null], StoreWithout(crew).ActiveCrew.Select(static member => member?.ID));

        var sponsors = new SponsorshipSaveData
        {
            PendingSponsorshipChoices =
            {
                new[]
                {
                    configuration.Expirables.Get<Sponsorship>("QuillonFuel"),
                    configuration.Expirables.Get<Sponsorship>("PinmarkPaints"),
                },
            },
        };
        // The lost sponsor leaves null, so the other choice keeps its position in the pair.
        Assert.Equal(
            [null, "PinmarkPaints"],
            StoreWithout(sponsors, "QuillonFuel").PendingSponsorshipChoices.Single().Select(static sponsor => sponsor?.ID)
        );
    }

    /// <summary>
    /// Stores the record and reads it back after replacing each lost ID in the text by one that the
    /// catalogue lacks. Replace changes every match, so an ID must not be part of other text in the
    /// record.
    /// </summary>
    private static T StoreWithout<T>(T record, params string[] lostIds)
        where T : ReflectionSerializable =>
        ReflectionDeserializer.DeserializeFromJSON<T>(
            lostIds.Aggregate(ReflectionSerializer.SerializeToJSON(record), static (stored, id) => stored.Replace(id, "Gone"))
        )!;

    private MissionInstance Deal(string id) => new(configuration.Missions.Get(id)!);
}
