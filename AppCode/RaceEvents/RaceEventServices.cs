using Engine.Injection;
using PDLX.Ladder;

namespace PDLX.RaceEvents;

/// <summary>The career's races: what is offered, how it ended, and what that means for licence and ladder.</summary>
internal static class RaceEventServices
{
    public static void AddPerSave(Container container)
    {
        container.AddShared<RaceEventPoolSaveDataManager>();
        container.AddShared<RaceResultsManager>();
        container.AddForward<IRaceResultsManager, RaceResultsManager>();
        container.AddShared<RacePayout>();
        container.AddShared<RacePerformanceTracker>();
        container.AddShared<LicenseManager>();
        container.AddShared<LadderService>();
    }
}
