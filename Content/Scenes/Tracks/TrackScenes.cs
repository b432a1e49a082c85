using Engine.Frames;
using PDLX.Content.Art.Places;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>A scene for every place.</summary>
public static class TrackScenes
{
    public static string AddressOf(string placeId) => $"Tracks/{placeId}";

    /// <summary>Races load them as content; the command line opens them by name.</summary>
    public static void Register(World world)
    {
        foreach (var place in PlaceLibrary.Ids)
        {
            world.Scenes.Register(AddressOf(place), Build, inBackground: true);
            world.Content.RegisterScene(AddressOf(place), Build, inBackground: true);

            void Build(Scene scene) =>
                TrackScene.Build(
                    scene,
                    TrackLand.Build(PlaceLibrary.Read(place, world.Content.Downloads.OpenIfDownloaded(AddressOf(place))))
                );
        }
    }
}
