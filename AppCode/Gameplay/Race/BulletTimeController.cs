using PDLX.Gameplay.Hud;
using PDLX.Shared;

namespace PDLX.Gameplay.Race;

/// <summary>Slows the race down to a standstill, and speeds it up again.</summary>
public sealed class BulletTimeController : Component
{
    public void SetupUI(RacingGameUI gameUI, RacingGameComponents components) => throw new NotImplementedException();

    public void StartBulletTime() => throw new NotImplementedException();

    public void StopBulletTime() => throw new NotImplementedException();
}
