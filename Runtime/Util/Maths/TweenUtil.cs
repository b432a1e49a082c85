namespace Lattix.Util.Maths;

public static class TweenUtil
{
    /// <summary>An ease-out curve.</summary>
    public static AnimationCurve StandardCurve(float inTime, float inValue, float outTime, float outValue)
    {
        var (time, value) = (outTime - inTime, outValue - inValue);
        var slope = 2.2f * value / time;
        return new AnimationCurve(
            new CurveKey(inTime, inValue),
            new CurveKey(inTime + (0.15f * time), inValue + (0.15f * value), slope, slope),
            new CurveKey(outTime, outValue)
        );
    }
}
