using PDLX.Gameplay.Cars;

namespace PDLX.Gameplay.Sounds;

/// <summary>The engine of one car in four layers: idling, revving up, driving and spinning its tyres.</summary>
public sealed class VehicleAudioPlayer : Component
{
    public event Action? EngineSustainStarted;

    public VehicleSoundGroupConfiguration? SoundGroup { get; private set; }

    public bool EngineSustainActive { get; private set; }

    public void Initialize(VehicleSoundGroupConfiguration? cfg, bool isLocalPlayer, AbstractCarController car) =>
        throw new NotImplementedException();
}
