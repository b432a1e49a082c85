using Lattix.DependencyInjection;
using PDLX.Gameplay.Cars;

namespace PDLX.Gameplay.Race;

/// <summary>Spins the tyres warm during the intro.</summary>
public sealed class BurnoutSequenceController : Component, IInjectOnLoad
{
    public event Action? BurnoutStarted;

    public event Action? BurnoutEnded;

    public bool IsActive { get; private set; }

    /// <param name="carController">Stands on the same object.</param>
    public void Initialize(AbstractCarController carController, RacingGameManager gameManager) => throw new NotImplementedException();
}
