/*
 * Turns the tuning numbers of a car class and the stats of one car into the values that a race
 * uses: acceleration, top speed, launch windows and shift windows. VehicleConfigurationData
 * forwards to most of these methods and passes itself in. The configuration is only read, but the
 * fishtail amplitude writes into the ability context, and asking for shift windows can run
 * abilities that change the car's current stats. Shift windows are first found by handling, then
 * handed to those abilities.
 */
using Lattix.Util.VKS;
using PDLX.Gameplay.Timing;
using PDLX.RaceEvents;

namespace PDLX.Gameplay.Cars;

/// <summary>Combines a car's stats with the configuration of its class.</summary>
public static class VehicleConfigurationCalculations
{
    /// <summary>
    /// Matched against the start of the ability context's keys, so a different spelling would
    /// silently leave these abilities out.
    /// </summary>
    private const string PostProcessShiftWindowPrefix = "$postProcessShiftQTEWindow";
    private const float SmallestFactor = 0.01f;

    public static float GetScaledAcceleration(VehicleConfigurationData config, float baseAccel, VehicleGameplayStats stats) =>
        baseAccel * Factor(config.PowerAccelBase, config.PowerAccelPerPower, stats.Power, config.PowerAccelExp);

    public static float GetScaledMaxSpeed(VehicleConfigurationData config, float baseMaxSpeed, VehicleGameplayStats stats) =>
        baseMaxSpeed * Factor(config.PowerMaxBase, config.PowerMaxPerPower, stats.Power, config.PowerMaxExp);

    /// <summary>
    /// Linear, without the floor that Factor sets: with the default numbers, a torque of 100 gives
    /// 0.2 + 0.5 = 0.7 per second.
    /// </summary>
    public static float GetTorqueRampRate(VehicleConfigurationData config, float torqueStat) =>
        config.TorqueRampBase + (config.TorqueRampPerTorque * torqueStat);

    /// <summary>How far the car swings while the player pulls back. Without abilities it swings by the bare amplitude.</summary>
    public static float GetFishtailAngleAmplitude(VehicleConfigurationData config, EvaluatorVariables? context)
    {
        if (context is null)
            return config.AngleSwingAmplitudeBase;

        // The formula looks the base up by name, so it must be in the context before evaluation;
        // it stays there afterwards.
        context["AngleSwingAmplitudeBase"] = config.AngleSwingAmplitudeBase;
        return config.AngleSwingAmplitudeFormula.GetValue<float>(context);
    }

    public static (float MaxAngle, float RiseDuration, float SettleDuration) GetWheelieParameters(
        VehicleConfigurationData config,
        VehicleSelectionData vehicleSelection,
        RaceTrackCondition weather
    )
    {
        // Without a body the angle is 0, so the car doesn't lift; rain halves the angle but not
        // the durations.
        var angle = config.WheelieMaxAngle * (vehicleSelection.VehicleBody?.WheelieMultiplier ?? 0f);
        return (weather == RaceTrackCondition.Rainy ? angle / 2f : angle, config.WheelieRiseDuration, config.WheelieSettleDuration);
    }

    /// <summary>The better the car handles, the wider its windows; between two difficulties they blend.</summary>
    public static QTEDifficulty GetQTEDifficulty(VehicleConfigurationData config, VehicleRaceStatsContext stats) =>
        ModifyShiftQTEWindow(FindDifficulty(config, stats.CurrentStats.Handling), stats);

    /// <summary>Lets abilities widen or narrow a copy of the windows.</summary>
    public static QTEDifficulty ModifyShiftQTEWindow(QTEDifficulty difficulty, VehicleRaceStatsContext stats)
    {
        var result = difficulty;
        // The copy is made only if an ability will run, which keeps changes out of the shared
        // configuration. Otherwise the caller gets the very object passed in.
        stats.ExecutePostProcess(PostProcessShiftWindowPrefix, () => result = difficulty with { });
        return result;
    }

    /// <summary>Cars that handle better than they pull get a wider perfect window.</summary>
    public static QTEWindowRange BuildLaunchRpmWindow(VehicleConfigurationData config, VehicleGameplayStats stats)
    {
        var balance = stats.Handling - ((stats.Power + stats.Torque + stats.Endurance) / 3f);
        // Tanh stays between -1 and 1, so the base width is at most halved or doubled. With the
        // defaults, a balance of 0 gives 500 to each side: 9500 to 10500.
        var half = config.PerfectWindowBaseRpm * MathF.Pow(2f, MathF.Tanh(balance * config.PerfectWindowRpmStatScaleFactor)) / 2f;
        var (median, goodStart) = (config.MedianPerfectStartRPM, config.MinimumGoodStartRPM);
        // Mirrors the good start around the median, 8000 and 10000 giving 12000, but stops at the
        // maximum.
        var goodEnd = Math.Min(goodStart + (2f * (median - goodStart)), config.MaximumStartRPM);
        var start = Inside(median - half);
        var end = Inside(median + half);
        return new QTEWindowRange(config.MinimumStartRPM, goodStart, start, end, goodEnd, config.MaximumStartRPM);

        float Inside(float rpm) => Math.Max(goodStart, Math.Min(rpm, goodEnd));
    }

    public static QTEWindowRange BuildLaunchAngleWindow(VehicleConfigurationData config) =>
        new(
            0f,
            new QTEDifficulty
            {
                Window = 2f * config.MaximumAngleThreshold,
                GoodWindow = 2f * config.GoodAngleThreshold,
                PerfectWindow = 2f * config.PerfectAngleThreshold,
            }
        );

    /// <summary>Enlarges small swings and never leads beyond 1 to either side.</summary>
    public static float BendSwing(float swing, float power) =>
        MathF.CopySign(1f - MathF.Pow(1f - Math.Min(1f, MathF.Abs(swing)), power), swing);

    /// <summary>
    /// Power 0 leaves just the base. With the default acceleration numbers, power 1000 gives about
    /// 0.8 + 0.23 = 1.03. Power must not be negative: a fractional exponent would then yield NaN,
    /// which the floor doesn't catch.
    /// </summary>
    private static float Factor(float atZero, float perPower, float power, float exponent) =>
        Math.Max(SmallestFactor, atZero + (perPower * MathF.Pow(power, exponent)));

    private static QTEDifficulty FindDifficulty(VehicleConfigurationData config, float handling)
    {
        var difficulties = config.QTEDifficulties;
        var total = 0f;
        foreach (var difficulty in difficulties)
            total += difficulty.Weight;

        // Weights are lengths laid end to end. By default, handling 500 lands at 0.5, which is 0.1
        // into the second stretch of 0.4, so a quarter of the way to the third difficulty: Window
        // 850.
        var position = total * handling * config.HandlingScalingFactor;
        if (position >= total)
            return difficulties[^1];

        for (var (i, below) = (0, 0f); i < difficulties.Count; below += difficulties[i++].Weight)
        {
            if (position <= below + difficulties[i].Weight)
                return Blend(
                    difficulties[i],
                    difficulties[Math.Min(i + 1, difficulties.Count - 1)],
                    (position - below) / difficulties[i].Weight
                );
        }

        // A NaN position fails every comparison and ends here.
        return difficulties[0];
    }

    private static QTEDifficulty Blend(QTEDifficulty from, QTEDifficulty to, float amount)
    {
        // Negative handling gives a negative amount, which becomes 0 and so the first difficulty's
        // windows.
        amount = Math.Clamp(amount, 0f, 1f);
        return new QTEDifficulty
        {
            Window = float.Lerp(from.Window, to.Window, amount),
            GoodWindow = float.Lerp(from.GoodWindow, to.GoodWindow, amount),
            PerfectWindow = float.Lerp(from.PerfectWindow, to.PerfectWindow, amount),
        };
    }
}
