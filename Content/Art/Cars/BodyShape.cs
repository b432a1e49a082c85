using System.Globalization;

namespace PDLX.Content.Art.Cars;

/// <summary>
/// A car body in few numbers: curves along its length from which cross-sections are read. Metres; the origin is the ground under the
/// rear axle, z runs to the nose. Each curve is written as a list of "position value"; two points close together make a crease.
/// </summary>
public sealed record BodyShape
{
    /// <summary>Half the width.</summary>
    public required string Width { get; init; }

    /// <summary>The lower edge.</summary>
    public required string Sill { get; init; }

    /// <summary>Where the side turns into the top.</summary>
    public required string Shoulder { get; init; }

    /// <summary>Height on the centre line, without the cabin.</summary>
    public required string Top { get; init; }

    /// <summary>Height of the cabin on the centre line; none for an open car.</summary>
    public string? Roof { get; init; }

    /// <summary>Half the cabin's width at its foot.</summary>
    public string? Glass { get; init; }

    /// <summary>How far the cabin's sides lean in over 0.55 m of height.</summary>
    public float Lean { get; init; } = 0.15f;

    /// <summary>Inset from the width, by height from 0 at the sill to 1 at the shoulder.</summary>
    public string Side { get; init; } = "0 .06, .1 .02, .35 0, .7 .01, 1 .06";

    /// <summary>Share of the rise from shoulder to top, from 0 at the shoulder to 1 on the centre line.</summary>
    public string Crown { get; init; } = "0 0, .5 .8, 1 1";

    /// <summary>Shifts points of the nose forward, by height like <see cref="Side"/>.</summary>
    public string Nose { get; init; } = "0 0, 1 0";

    /// <summary>Shifts points of the tail backward, likewise.</summary>
    public string Tail { get; init; } = "0 0, 1 0";

    /// <summary>How far the nose's corners lie behind its middle.</summary>
    public float Bow { get; init; } = 0.1f;

    /// <summary>How far the tail's corners lie before its middle.</summary>
    public float TailBow { get; init; } = 0.06f;

    public EndRounding NoseRounding { get; init; } = new(0.05f, 0.05f, 0.05f, 0.04f);

    public EndRounding TailRounding { get; init; } = new(0.05f, 0.05f, 0.05f, 0.04f);

    /// <summary>The same as <see cref="Bow"/> for both screens of the cabin.</summary>
    public float ScreenBow { get; init; } = 0.12f;

    /// <summary>Rounds the edge between side and top.</summary>
    public float EdgeRadius { get; init; } = 0.05f;

    /// <summary>Faces that meet at less than this many degrees look round.</summary>
    public float SmoothDegrees { get; init; } = 38f;

    public IReadOnlyList<WheelArch> Arches { get; init; } = [];

    /// <summary>How the painted pictures lie on the body.</summary>
    public BodyViews Views { get; init; } = new();

    public static AnimationCurve Curve(string points)
    {
        try
        {
            return AnimationCurve.Smooth([
                .. points
                    .Split(',')
                    .Select(point =>
                    {
                        var numbers = point.Split(' ', StringSplitOptions.RemoveEmptyEntries);
                        return (
                            float.Parse(numbers[0], CultureInfo.InvariantCulture),
                            float.Parse(numbers[1], CultureInfo.InvariantCulture)
                        );
                    }),
            ]);
        }
        catch (Exception failure) when (failure is FormatException or IndexOutOfRangeException)
        {
            throw new FormatException($"'{points}' is not a list of \"position value\".", failure);
        }
    }
}

/// <summary>The opening in a body's side around a wheel.</summary>
/// <param name="Z">The axle's place.</param>
/// <param name="Y">The axle's height.</param>
public readonly record struct WheelArch(float Z, float Y, float Radius);

/// <summary>How softly a body closes at an end: it reaches so much further out there while its edges come in by so much.</summary>
public readonly record struct EndRounding(float Depth, float Sides, float Top, float Bottom);
