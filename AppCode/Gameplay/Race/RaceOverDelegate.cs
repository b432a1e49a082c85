using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.Gameplay.Race;

/// <param name="localPlayerFinishedFirst">Who really crossed the line first, whatever the result.</param>
/// <param name="duration">Seconds from green to the first car's finish.</param>
public delegate void RaceOverDelegate(RaceResult result, bool localPlayerFinishedFirst, float duration);
