using Engine.Injection;
using PDLX.AsyncMultiplayer;
using PDLX.Gameplay.PostPlayUI;

namespace PDLX.Session;

/// <summary>What races need to know of the world around them, kept in memory for one session.</summary>
public static class SessionServices
{
    public static void AddPerSave(Container container)
    {
        container.AddShared<IAsyncMultiplayerAPIService, SessionOpponents>();
        container.AddShared<IRaceResultsDisplay, ResultsMessage>();
    }
}
