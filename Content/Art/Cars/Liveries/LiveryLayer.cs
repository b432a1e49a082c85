using System.Text.Json.Serialization;

namespace PDLX.Content.Art.Cars.Liveries;

/// <summary>
/// One thing that is painted onto a car; its file calls it by the name given here. All measures are metres on the car: z from the rear
/// axle to the nose, y from the ground up.
/// </summary>
[JsonPolymorphic(TypeDiscriminatorPropertyName = "paint")]
[JsonDerivedType(typeof(Fade), "fade")]
[JsonDerivedType(typeof(Band), "band")]
[JsonDerivedType(typeof(Patch), "patch")]
[JsonDerivedType(typeof(Roof), "roof")]
[JsonDerivedType(typeof(Stripes), "stripes")]
[JsonDerivedType(typeof(Flames), "flames")]
[JsonDerivedType(typeof(Bars), "bars")]
[JsonDerivedType(typeof(Checks), "checks")]
[JsonDerivedType(typeof(Sign), "sign")]
[JsonDerivedType(typeof(Stickers), "stickers")]
[JsonDerivedType(typeof(Plate), "plate")]
public abstract record LiveryLayer
{
    /// <summary>0 plain to 1 metallic lacquer.</summary>
    public float Metallic { get; init; }

    public abstract void Paint(BodyPictures pictures, BodyCurves curves);
}
