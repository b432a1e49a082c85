using Engine.Rendering.Materials;
using PDLX.Content.Art.Cars.Parts;

namespace PDLX.Content.Templates.Cars;

/// <summary>Blurs the letters on a tyre while it turns faster than eyes and frames can follow.</summary>
public sealed class WheelBlur : Component
{
    /// <summary>In a single frame.</summary>
    private const float BlurFromDegrees = 18f;

    private static readonly PropertyId Picture = "_MainTex";

    private Quaternion last = Quaternion.Identity;
    private bool isBlurred;

    public required MeshRenderer Wheel { get; set; }

    protected override void LateUpdate()
    {
        var turned = 2f * MathF.Acos(Math.Min(1f, MathF.Abs(Quaternion.Dot(last, Transform.LocalRotation)))) * 180f / MathF.PI;
        last = Transform.LocalRotation;
        if (turned > BlurFromDegrees == isBlurred)
            return;

        isBlurred = !isBlurred;
        Wheel.Values.Set(Picture, isBlurred ? TyreLettering.Blurred : TyreLettering.Sharp);
    }
}
