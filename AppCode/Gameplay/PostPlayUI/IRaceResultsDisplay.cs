using PDLX.Gameplay.Race;
using PDLX.Shared;

namespace PDLX.Gameplay.PostPlayUI;

/// <summary>Shows after each race how it went.</summary>
public interface IRaceResultsDisplay
{
    /// <summary>Before the race, so that it can be recorded.</summary>
    void Initialize(RacingGameManager raceManager, RacingGameComponents components);

    /// <summary>Ends when the player goes on.</summary>
    Task DisplayResults();
}
