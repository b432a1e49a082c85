namespace PDLX.Gameplay.Effects;

/// <summary>Replaces the moving sky by a still picture of it, which is cheaper to draw.</summary>
public sealed class SkyboxStaticFromCapture : Component
{
    public void Bake() => throw new NotImplementedException();
}
