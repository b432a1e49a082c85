using Engine.Injection;
using PDLX.Missions;

namespace PDLX.DesignConsole.Career.Missions;

/// <summary>What the screens of the daily, seasonal and career missions share.</summary>
public abstract class MissionCheatScreen(string windowTitle) : SaveGameCheatScreen(windowTitle)
{
    protected MissionsSaveData Save => Data.Missions;

    [InjectedProperty]
    protected MissionsController Controller { get; private set; } = null!;

    [InjectedProperty]
    protected MissionsModel Model { get; private set; } = null!;

    protected static string DescribeProgress(MissionInstance instance) =>
        instance.IsCompleted ? "COMPLETED" : $"{instance.Progress}/{instance.Mission.RequiredProgress}";

    /// <summary>Adds a button that moves a mission one step on, unless it is completed.</summary>
    protected void AddProgressButton(int number, MissionInstance instance) =>
        AddAction(
            $"\t{number}. {instance.Mission.Text} - {DescribeProgress(instance)}",
            () =>
            {
                if (!instance.IsCompleted)
                    Controller.AddMissionProgress(instance, 1);
            }
        );
}
