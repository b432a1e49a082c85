using Lattix.Startup;
using Lattix.Util.Notifications;
using PDLX.GameData;
using PDLX.Missions;
using PDLX.SaveData;
using PDLX.Server.Configuration;
using PDLX.StateMachine.Game;

namespace Tests.Play.Saving;

/// <summary>The player owns an engine and has a mission that only the hosted configuration knows.</summary>
public sealed class HostedItemTests : IDisposable
{
    private const string Engine = "Hosted_Engine";
    private const string Mission = "Hosted_Mission";

    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    public HostedItemTests()
    {
        File.WriteAllText(
            Path.Combine(game.OwnNetwork!.ServerFolder, RemoteConfigService.Folder, RemoteConfigService.KeysFile),
            $$"""
            {
              "New__Inventory__{{Engine}}": {
                "_ItemClass": "EngineVehiclePart", "displayName": "Hosted", "Rarity": "Common", "Brand": "HaldenForge", "PartType": "EngineBlock",
                "UpgradeMaterial": "OldReliableUpgradeMaterial", "BasePower": 300, "BaseTorque": 300
              },
              "New__Missions__{{Mission}}": {
                "_ItemClass": "Mission", "Text": "Win", "RequiredProgress": 10, "MissionType": "Easy", "TriggerDefinition": "WinRaces"
              }
            }
            """
        );
        game.Restart();
        game.SettleAtHome();

        var catalogue = game.Resolve<AppConfiguration>();
        var engine = catalogue.Inventory.Get<VehiclePart>(Engine)!;
        game.Saves.CurrentSaveGame.Inventory.AwardInGame(Engine, 1);
        var garage = game.Resolve<GameDataManager>();
        var owned = Assert.Single(garage.GetOwnedInstances(engine));
        owned.Level = 5;
        garage.SelectPart(owned);
        game.Data.Missions.ActiveDailyMissions[0] = new MissionInstance(catalogue.Missions.Get(Mission)!) { Progress = 9 };
        AssertNothingIsLost();
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void They_are_there_after_a_restart()
    {
        game.Restart();
        game.SettleAtHome();

        AssertNothingIsLost();
    }

    [Fact]
    public void They_survive_a_game_without_the_configuration()
    {
        RestartWithoutConfiguration();
        Assert.Null(game.Resolve<AppConfiguration>().Inventory.Get(Engine));
        game.Earn(5);

        game.Connection.IsOnline = true;
        game.Restart();
        game.SettleAtHome();

        AssertNothingIsLost();
    }

    [Fact]
    public void Opening_the_game_without_the_configuration_does_not_count_as_play()
    {
        game.Upload();
        var before = game.Saves.Backing.GetData();
        RestartWithoutConfiguration();
        Assert.False(HasBeenPlayed());

        game.Test.Await(game.Saves.SaveDataAsync(synchronize: false, force: true));
        var after = game.Saves.Backing.GetData();
        FetchConfiguration();
        Assert.False(HasBeenPlayed(after));

        bool HasBeenPlayed(string? since = null)
        {
            game.Saves.LoadMainRecord(before, out var earlier);
            game.Saves.LoadMainRecord(since ?? game.Saves.Backing.GetData(), out var later);
            return game.Saves.HasBeenPlayedSince(earlier!, later!);
        }
    }

    [Fact]
    public void They_are_back_as_soon_as_a_late_configuration_arrives()
    {
        RestartWithoutConfiguration();

        FetchConfiguration();
        game.SettleAtHome();

        AssertNothingIsLost();
        var running = game.Saves.CurrentSaveGame;
        FetchConfiguration();
        Assert.Same(running, game.Saves.CurrentSaveGame);
    }

    [Fact]
    public void A_configuration_that_arrives_during_a_race_does_not_interrupt_it()
    {
        RestartWithoutConfiguration();
        game.Connection.IsOnline = true;
        game.Resolve<GameDataManager>().SelectPart(game.Data.OwnedParts.First(static owned => owned.Part.PartType!.ID == "EngineBlock"));
        game.Player.Press(game.OpenRaceChoice()[0].RaceButton);
        game.WaitFor<RaceState>();
        var running = game.Saves.CurrentSaveGame;

        FetchConfiguration();

        Assert.IsType<RaceState>(game.State);
        Assert.Same(running, game.Saves.CurrentSaveGame);
    }

    private void RestartWithoutConfiguration()
    {
        game.Close();
        game.Connection.IsOnline = false;
        File.Delete(Path.Combine(game.Device.PersistentDataPath, "RemoteConfig.json"));
        game.OpenSave();
        game.SettleAtHome();
    }

    private void FetchConfiguration()
    {
        game.Connection.IsOnline = true;
        NotificationCenter.DefaultCenter.PostNotification(IBackendInitialization.InitializedNotification, null);
        game.Test.Advance(2);
        Assert.NotNull(game.Resolve<AppConfiguration>().Inventory.Get(Engine));
    }

    private void AssertNothingIsLost()
    {
        var engine = game.Resolve<GameDataManager>().GetCurrentLoadout().Single(static part => part.PartType!.ID == "EngineBlock");
        Assert.Equal((Engine, 5), (engine.ID, Assert.Single(game.Resolve<GameDataManager>().GetOwnedInstances(engine)).Level));
        Assert.Equal(9, game.Data.Missions.ActiveDailyMissions.Single(static slot => slot?.Mission.ID == Mission)!.Progress);
    }
}
