/*
 * Holds fixed colours for grades as red, green and blue parts from 0 to 1, read-only so that no
 * user can replace one for others.
 */
namespace PDLX.Gameplay.Hud;

/// <summary>How well something was done, at a glance.</summary>
internal static class GradeColors
{
    public static readonly Color Green = new(0f, 1f, 0.43f);
    public static readonly Color Yellow = new(0.996f, 0.875f, 0f);
    public static readonly Color Orange = new(1f, 0.5f, 0f);
    public static readonly Color Red = new(1f, 0.1f, 0.25f);
    public static readonly Color Grey = new(0.5f, 0.5f, 0.5f);
    public static readonly Color Magenta = new(1f, 0f, 1f);
}
