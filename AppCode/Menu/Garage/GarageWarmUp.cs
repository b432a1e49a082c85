using System.Collections;

namespace PDLX.Menu.Garage;

/// <summary>
/// Fills the hidden garage page while the menu starts, one step a frame. The first filling copies cards and runs code for the first
/// time, which is too much for the frame in which the page opens.
/// </summary>
public sealed class GarageWarmUp : Component
{
    public required Action[] Steps { get; init; }

    protected override void Start() => StartRoutine(RunSteps());

    private IEnumerator RunSteps()
    {
        foreach (var step in Steps)
        {
            yield return null;
            step();
        }
    }
}
