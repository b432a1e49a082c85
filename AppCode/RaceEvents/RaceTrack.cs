/*
 * Holds the data of one track as an item that RaceTrackDatabase keeps and compares by TrackClass;
 * scene and logo may be unset, name and conditions start empty.
 */
using Engine.Assets;
using Engine.Drawing;
using Lattix.GameData;

namespace PDLX.RaceEvents;

public sealed class RaceTrack : Item
{
    public string DisplayName { get; set; } = "";

    /// <summary>Races on tracks of one class can be compared.</summary>
    public RaceTrackClass TrackClass { get; set; }

    public AssetReference<Scene>? Scene { get; set; }

    public TrackConditionData[] TrackConditions { get; set; } = [];

    public AssetReference<Sprite>? Logo { get; set; }

    public enum RaceTrackClass
    {
        Track1000Ft = 0,
    }
}
