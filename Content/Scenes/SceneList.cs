using Engine.Objects;

namespace PDLX.Content.Scenes;

/// <summary>All scenes of the game, a line each.</summary>
public static class SceneList
{
    /// <summary>Where the game begins.</summary>
    public const string Start = "Icons";

    public static void Register(SceneManager scenes)
    {
        scenes.Register("Cars", Development.Cars.CarShow.Build);
        scenes.Register("Controls", Development.Gallery.ControlGallery.Build);
        scenes.Register("Icons", scene => scene.Create("Icons").AddComponent<Development.IconSheet>());
        scenes.Register("Sounds", scene => scene.Create("Sounds").AddComponent<Development.SoundBoard>());
        scenes.Register("StartLine", scene => Development.StartLine.Build(scene, Art.LightPresets.Dusk));
    }
}
