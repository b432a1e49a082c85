/*
 * Stores the tracks and finds those sharing a class by filtering them into a new list on each
 * call.
 */
using Lattix.GameData;

namespace PDLX.RaceEvents;

public sealed class RaceTrackDatabase : ItemDatabase<RaceTrack, RaceTrack>
{
    /// <summary>The given track is among them.</summary>
    public List<RaceTrack> GetAllTracksWithSameClass(RaceTrack track) =>
        [.. GetItems<RaceTrack>().Where(other => other.TrackClass == track.TrackClass)];
}
