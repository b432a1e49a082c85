using PDLX.Content.Art.Places;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>Where cameras find the staged cars before there are any.</summary>
internal static class TrackPlaces
{
    public static Vector3 PlayerCar { get; } = new(TrackLayout.LaneX, 0.8f, -2.4f);

    public static Vector3 OpponentCar { get; } = new(-TrackLayout.LaneX, 0.8f, -2.4f);
}
