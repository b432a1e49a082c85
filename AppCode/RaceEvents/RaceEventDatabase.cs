/*
 * Catalogue of the selectable race events, with all behaviour inherited from ItemDatabase.
 */
using Lattix.GameData;

namespace PDLX.RaceEvents;

public sealed class RaceEventDatabase : ItemDatabase<RaceEvent, RaceEvent>;
