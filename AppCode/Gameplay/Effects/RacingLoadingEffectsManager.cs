using Lattix.DependencyInjection;
using PDLX.Gameplay.Cameras;
using PDLX.Shared;

namespace PDLX.Gameplay.Effects;

/// <summary>Lets clouds race over the strip until the cars are there. Then the intro may run.</summary>
public sealed class RacingLoadingEffectsManager : Component, IInjectOnLoad
{
    public void Initialize(RacingGameCameraManager cameraManager, RacingGameComponents components) => throw new NotImplementedException();

    public void BeginLoading() => throw new NotImplementedException();

    public void EndLoading() => throw new NotImplementedException();
}
