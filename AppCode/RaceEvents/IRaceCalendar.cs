namespace PDLX.RaceEvents;

/// <summary>Says what is raced next, where the player does not choose.</summary>
public interface IRaceCalendar
{
    RaceEvent ChooseNextEvent();
}
