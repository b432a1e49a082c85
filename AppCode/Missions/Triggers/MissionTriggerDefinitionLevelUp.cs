/*
 * Credits levels above the starting one: first those the player already has, then each increase.
 */
using PDLX.SaveData;

namespace PDLX.Missions.Triggers;

/// <summary>Counts player levels, including those reached before the mission was dealt.</summary>
public sealed class MissionTriggerDefinitionLevelUp : MissionTriggerDefinition
{
    /// <summary>Levels up to this one don't count.</summary>
    public int StartFromLevel { get; set; } = 1;

    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) =>
        new Trigger(game.Player, StartFromLevel, alreadyCreditedProgress);

    private sealed class Trigger : MissionTrigger
    {
        public Trigger(PlayerManager player, int startFromLevel, int alreadyCreditedProgress)
        {
            player.LevelIncreased += OnLevelIncreased;
            OnDispose(() => player.LevelIncreased -= OnLevelIncreased);
            // At level 5, with a start of 1 and 3 already credited, this reports 4 - 3 = 1, so
            // credited levels don't count twice.
            OnTriggered(ProgressAt(player.Level) - alreadyCreditedProgress);

            // Subtracts two clamped values, so a rise from 8 to 11 with a start of 10 gives 1 - 0
            // = 1.
            void OnLevelIncreased(int previous, int level) => OnTriggered(ProgressAt(level) - ProgressAt(previous));

            int ProgressAt(int level) => Math.Max(0, level - startFromLevel);
        }
    }
}
