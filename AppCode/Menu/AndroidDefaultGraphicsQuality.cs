/*
 * Picks the default graphics tier from the device's memory, the name of its graphics card and a
 * performance score. GetDefaultQualityTier goes from the hardest limit down: little memory or
 * software rendering gives the lowest tier, a weak card the middle one, and only then is the score
 * computed. The checks on the card read a model number through TryReadModel, whose patterns are in
 * lower case, so names must be lowered first.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace PDLX.Menu;

/// <summary>The default graphics tier, by the device's memory, processor and graphics card.</summary>
public static partial class AndroidDefaultGraphicsQuality
{
    private const int MinRamMbForMediumDefault = 3584;
    private const float MinScoreForHighQuality = 0.6f;

    // Devices with this card score higher than they perform.
    private const int InflatedAdrenoModel = 630;
    /// <summary>
    /// Both ends are exclusive: with this card a score of 0.74 is held back, while 0.70 and 0.78
    /// are not.
    /// </summary>
    private const float InflatedScoreBandMinExclusive = 0.70f;
    private const float InflatedScoreBandMaxExclusive = 0.78f;

    /// <summary>Families of cards with the highest model that is still a weak one.</summary>
    private static readonly (Regex Pattern, string Label, int HighestWeakModel)[] WeakGpuNumericFamilies =
    [
        (MaliT(), "Mali-T", int.MaxValue),
        (MaliG(), "Mali-G", 57),
        (PowerVR(), "PowerVR", 8320),
        (Adreno(), "Adreno", 619),
    ];

    /// <summary>As the driver gives it; empty without a window.</summary>
    private static string GpuName => World.Current.Rendering.Device?.CardName.ToLowerInvariant() ?? "";

    public static int GetDefaultQualityTier()
    {
        // Software rendering is too slow for any higher tier.
        if (
            World.Current.Platform.Hardware.MemoryMegabytes < MinRamMbForMediumDefault
            || World.Current.Rendering.Device is { IsSoftware: true }
        )
            return (int)AppGraphicsQualityTier.Low;
        if (IsWeakGpuGeneration())
            return (int)AppGraphicsQualityTier.Performance;

        var score = DevicePerformanceScore.Compute();
        return (int)(
            score < MinScoreForHighQuality || IsInflatedScoreOnSd845ClassGpu(score)
                ? AppGraphicsQualityTier.Performance
                : AppGraphicsQualityTier.High
        );
    }

    /// <summary>
    /// Models compare as plain numbers within their family: a Mali-G57 is weak, a Mali-G76 is not,
    /// and every Mali-T is. A name that fits no family counts as not weak.
    /// </summary>
    public static bool IsWeakGpuGeneration() =>
        WeakGpuNumericFamilies.Any(static family =>
            TryReadModel(family.Pattern, GpuName, out var model) && model <= family.HighestWeakModel
        );

    public static bool IsInflatedScoreOnSd845ClassGpu(float score) =>
        score is > InflatedScoreBandMinExclusive and < InflatedScoreBandMaxExclusive
        && TryGetAdrenoModel(GpuName, out var model)
        && model == InflatedAdrenoModel;

    public static bool TryGetAdrenoModel(string? graphicsDeviceName, out int model) =>
        TryReadModel(Adreno(), graphicsDeviceName?.ToLowerInvariant() ?? "", out model);

    /// <summary>
    /// Reports the first family that fits, weak or not. Without one the label is null and the model
    /// 0.
    /// </summary>
    public static bool TryGetGpuFamily(out string? familyLabel, out int model)
    {
        foreach (var (pattern, label, _) in WeakGpuNumericFamilies)
        {
            if (!TryReadModel(pattern, GpuName, out model))
                continue;

            familyLabel = label;
            return true;
        }

        (familyLabel, model) = (null, 0);
        return false;
    }

    /// <summary>
    /// Without a match the group is empty, so parsing fails and the model is 0; a number too large
    /// for an int fails likewise.
    /// </summary>
    private static bool TryReadModel(Regex family, string name, out int model) =>
        int.TryParse(family.Match(name).Groups[1].ValueSpan, NumberStyles.None, CultureInfo.InvariantCulture, out model);

    [GeneratedRegex(@"mali-t(\d+)")]
    private static partial Regex MaliT();

    [GeneratedRegex(@"mali-g(\d+)")]
    private static partial Regex MaliG();

    /// <summary>
    /// The digits must follow "ge" directly: "powervr rogue ge8320" gives 8320.
    /// </summary>
    [GeneratedRegex(@"powervr.*ge(\d+)")]
    private static partial Regex PowerVR();

    /// <summary>
    /// Skips whatever stands before the first digit, so "adreno (tm) 630" gives 630.
    /// </summary>
    [GeneratedRegex(@"adreno[^0-9]*(\d+)")]
    private static partial Regex Adreno();
}
