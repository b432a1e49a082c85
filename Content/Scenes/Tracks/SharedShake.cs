using Engine.Rendering.Cameras;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>Copies the shake of another camera, which is the only one that the game drives.</summary>
public sealed class SharedShake : Component
{
    public required CameraNoise Source { get; set; }

    public required CameraNoise Own { get; set; }

    protected override void LateUpdate() => Own.AmplitudeGain = Source.AmplitudeGain;
}
