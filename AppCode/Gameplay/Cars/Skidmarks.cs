using System.Collections;
using Engine.Rendering.Particles;
using PDLX.Shared;

namespace PDLX.Gameplay.Cars;

/// <summary>Lets the tyres of a car draw on the road, but not where they don't touch it.</summary>
internal sealed class Skidmarks
{
    private const float WheelieAngle = 0.5f;
    private const float LaunchDistance = 0.05f;

    private readonly TrailRenderer[] front;
    private readonly TrailRenderer[] back;
    private float? pausedAtZ;
    private bool isFrontLifted;

    /// <summary>Takes the trails off the tyres, which turn.</summary>
    public Skidmarks(VehicleTireAnimator? tires, SceneObject car)
    {
        (front, back) = (tires?.FrontSkidmarks ?? [], tires?.BackSkidmarks ?? []);
        var holder = new SceneObject("Skidmarks", car);
        foreach (var trail in (IEnumerable<TrailRenderer>)[.. front, .. back])
            trail.SceneObject.SetParent(holder);
    }

    public void SetEmitting(bool emitting)
    {
        SetFrontEmitting(emitting);
        SetBackEmitting(emitting);
    }

    public void SetFrontEmitting(bool emitting) => SetEmitting(front, emitting);

    public void SetBackEmitting(bool emitting) => SetEmitting(back, emitting);

    public void PauseUntilLaunch(float z)
    {
        SetEmitting(false);
        pausedAtZ = z;
    }

    public void Update(float z, float wheelieAngle)
    {
        if (z > pausedAtZ + LaunchDistance)
        {
            pausedAtZ = null;
            SetEmitting(true);
        }

        var isLifted = wheelieAngle > WheelieAngle;
        if (isLifted || isFrontLifted)
            SetFrontEmitting(!isLifted);
        isFrontLifted = isLifted;
    }

    /// <summary>Hides everything for a moment, so that a car which jumps back draws no line on its way.</summary>
    public IEnumerator Clear()
    {
        SetVisible(false);
        yield return new WaitSeconds(1.0);
        foreach (var trail in (IEnumerable<TrailRenderer>)[.. front, .. back])
            trail.Clear();
        SetVisible(true);
    }

    private static void SetEmitting(TrailRenderer[] trails, bool emitting)
    {
        foreach (var trail in trails)
            trail.IsEmitting = emitting;
    }

    private void SetVisible(bool visible)
    {
        foreach (var trail in (IEnumerable<TrailRenderer>)[.. front, .. back])
            trail.IsEnabled = visible;
    }
}
