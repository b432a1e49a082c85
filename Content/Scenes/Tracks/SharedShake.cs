using Engine.Rendering.Cameras;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>Shakes its camera as much as another one shakes, because the game only knows that one.</summary>
public sealed class SharedShake : Component
{
    public required CameraNoise Source { get; set; }

    public required CameraNoise Own { get; set; }

    protected override void LateUpdate() => Own.AmplitudeGain = Source.AmplitudeGain;
}
