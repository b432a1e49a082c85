/*
 * Builds missions in code and gives mission tests shortcuts for the steps around them. Create is
 * the base: UseMissions fills the catalogue with its missions, and Watch puts one into a running
 * model to observe a trigger. The other helpers complete the license, answer the dialog at the
 * head of the message queue, and set or read local time.
 */
using Engine.Assets;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Util.Time;
using PDLX.GameData;
using PDLX.Ladder;
using PDLX.Missions;
using PDLX.Missions.Triggers;

namespace Tests.AppCode.Missions;

/// <summary>Missions made for tests, so that these do not depend on the catalogue.</summary>
public static class TestMissions
{
    public const int RewardCash = 70;

    public static Mission Create(string id, MissionType type, MissionTriggerDefinition? trigger = null, int required = 3)
    {
        var mission = DataAsset.Create<Mission>(id);
        mission.Text = id;
        mission.MissionType = type;
        mission.RequiredProgress = required;
        mission.TriggerDefinition = trigger ?? new MissionTriggerDefinitionGainHeat();
        mission.Rewards.AddCurrency(CurrencyType.Cash, RewardCash);
        return mission;
    }

    /// <summary>Replaces the catalogue's missions with numbered ones, such as "Hard 1". Gaining heat advances all of them.</summary>
    public static void UseMissions(this AppConfiguration catalogue, params (MissionType Type, int Count)[] pools)
    {
        // Numbers start at 1 in each pool: (Hard, 2) and (Easy, 1) give "Hard 1", "Hard 2" and
        // "Easy 1". Two pools of one type would repeat ids.
        Mission[] missions =
        [
            .. from pool in pools from number in Enumerable.Range(1, pool.Count) select Create($"{pool.Type} {number}", pool.Type),
        ];
        catalogue.Missions = new MissionDatabase
        {
            CareerMilestones = Array.FindAll(missions, static mission => mission.MissionType.IsCareerMilestone()),
        };
        catalogue.Missions.Load(missions);
    }

    /// <summary>Puts a mission that never completes into an extra daily slot.</summary>
    public static MissionInstance Watch(this MissionsModel model, MissionsSaveData save, MissionTriggerDefinition trigger)
    {
        // Dropping the empty slots and adding one leaves the last as the only gap, where the
        // return below expects the new mission. With [A, null, B] the slots become [A, B, null]
        // and the id is "Watch 3".
        save.ActiveDailyMissions = [.. save.ActiveDailyMissions.OfType<MissionInstance>(), null];
        model.AddActiveDailyMission(Create($"Watch {save.ActiveDailyMissions.Length}", MissionType.Easy, trigger, int.MaxValue));
        return save.ActiveDailyMissions[^1]!;
    }

    public static void EarnLicense(this LicenseManager license)
    {
        while (!license.IsLicenseComplete)
            license.MarkCurrentEventCompleted();
    }

    /// <summary>The text of the first queued dialog, which is then answered.</summary>
    public static string Answer(this TestGame game, DialogResult result = DialogResult.Yes)
    {
        var queue = game.Get<MessageQueueManager>().GameMessages;
        // An empty queue or another kind of message fails the test here; subclasses of
        // DialogMessage pass.
        var message = Assert.IsType<DialogMessage>(queue.GetMessageAt(0)?.Message, exactMatch: false);
        queue.Remove(message, result);
        game.Test.AdvanceFrames(1);
        return message.Message;
    }

    public static DateTime LocalNow(this TestGame game) => TimeZoneInfo.ConvertTimeFromUtc(game.Now, TimeUtil.CurrentTimeZone);

    /// <summary>
    /// The zone has a fixed offset without daylight saving; offsets beyond 14 hours either way
    /// throw.
    /// </summary>
    public static void UseTimeZone(this TestGame game, int utcOffsetHours) =>
        game.Test.Clock.SetLocalTimeZone(TimeZoneInfo.CreateCustomTimeZone("Test", TimeSpan.FromHours(utcOffsetHours), null, null));
}
