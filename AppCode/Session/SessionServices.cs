using Engine.Injection;
using Lattix.Util.Net.Services;
using PDLX.Analytics;
using PDLX.AsyncMultiplayer;
using PDLX.Gameplay.PostPlayUI;
using PDLX.Ladder;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.SaveData;
using PDLX.Teams;
using PDLX.Tips;

namespace PDLX.Session;

/// <summary>What races need to know of the player and of the world around them, kept in memory for one session.</summary>
public static class SessionServices
{
    public static void Add(Container container)
    {
        container.AddShared<SessionPlayer>();
        container.AddForward<IAuthService, SessionPlayer>();
        container.AddForward<IPlayerManager, SessionPlayer>();
        container.AddForward<ICurrentTeam, SessionPlayer>();
        container.AddForward<IMultiplayerDataManager, SessionPlayer>();
        container.AddShared<SessionGarage>();
        container.AddForward<IGarageModel, SessionGarage>();
        container.AddForward<IGarageStats, SessionGarage>();
        container.AddShared<VehicleHistoryTracker>();
        container.AddShared<IAsyncMultiplayerAPIService, SessionOpponents>();
        container.AddShared<IRaceResults, SessionRaceResults>();
        container.AddShared<IRaceResultsDisplay, ResultsMessage>();
        container.AddShared<SessionLicense>();
        container.AddShared<IRaceCalendar, SessionCalendar>();
        container.AddForward<ILicenseProgress, SessionLicense>();
        container.AddShared<ISelectedCarRepair, SessionWorkshop>();
        container.AddShared<ITipsService, SessionTips>();
        container.AddShared<SessionRaceLog>();
        container.AddForward<IRaceAnalytics, SessionRaceLog>();
    }
}
