namespace PDLX.Kit.Motion;

/// <summary>Easing curves from 0 to 1.</summary>
public static class Easing
{
    public static float Out(float share)
    {
        var rest = 1f - Math.Clamp(share, 0f, 1f);
        return 1f - (rest * rest * rest);
    }

    public static float In(float share)
    {
        share = Math.Clamp(share, 0f, 1f);
        return share * share * share;
    }
}
