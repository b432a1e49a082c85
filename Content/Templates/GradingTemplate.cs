using Engine.Rendering.PostProcessing;

namespace PDLX.Content.Templates;

/// <summary>A volume at full weight that no game code drives. It starts empty; the console's volume tuner adds effects to it.</summary>
internal static class GradingTemplate
{
    public static void AddTo(Scene scene, string profileName) =>
        scene.Create("Grading").AddComponent(new Volume { Priority = -1f, SharedProfile = new VolumeProfile(profileName) });
}
