namespace PDLX.Content.Art.Cars.Liveries;

/// <summary>One thing that is painted onto a car. A new pattern is one more of these.</summary>
public abstract record LiveryLayer
{
    public abstract void Paint(BodyPictures pictures, BodyCurves curves);
}
