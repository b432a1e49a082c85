namespace PDLX.Kit.Motion;

/// <summary>The curve on which the parts of the menus come to rest.</summary>
public static class Easing
{
    public static float Out(float share)
    {
        var rest = 1f - Math.Clamp(share, 0f, 1f);
        return 1f - (rest * rest * rest);
    }
}
