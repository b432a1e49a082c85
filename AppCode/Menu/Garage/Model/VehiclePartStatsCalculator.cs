using Lattix.Util.VKS;
using PDLX.GameData;

namespace PDLX.Menu.Garage.Model;

/// <summary>
/// Calculates a car's stats from its parts. The stats are variables of an evaluation context, which the abilities of the parts read and
/// change.
/// </summary>
public static class VehiclePartStatsCalculator
{
    public const string Power = "power";
    public const string Torque = "torque";
    public const string Endurance = "endurance";
    public const string Handling = "handling";

    /// <summary>Set only by abilities.</summary>
    public const string Shine = "shine";

    /// <summary>The context value that holds the <see cref="VehicleInstanceSnapshot"/>.</summary>
    public const string SnapshotKey = "$vehicleSnapshot";

    private const string LevelVariable = "level";
    private const string AbilityAmountVariable = "abilityAmount";
    private const string DurabilityVariable = "durability";
    private const string MaxDurabilityVariable = "maxDurability";
    private const string PostProcessPrefix = "$postProcessStats";

    /// <summary>A car below this share of its durability loses stats.</summary>
    private const float SoundShare = 0.6f;

    private static readonly string[] Scaled = [Power, Torque, Endurance, Handling];

    /// <summary>A value that grows with the level. The steps between levels change evenly from the first to the last.</summary>
    /// <param name="perLevelEarly">The step to the second level.</param>
    /// <param name="perLevelLate">The step to the last one.</param>
    public static int ValueAtLevel(int level, int baseValue, float perLevelEarly, float perLevelLate, int maxLevel)
    {
        var growth = (perLevelLate - perLevelEarly) * (level - 2) / ((float)maxLevel - 2f);
        var steps = (growth + perLevelEarly + perLevelEarly) * (level - 1) * 0.5f;
        return baseValue + ToInt(Math.Round(steps + 1e-5, MidpointRounding.AwayFromZero));
    }

    public static int GetPower(VehiclePartInstanceData part) =>
        AtLevel(part, part.Part.BasePower, part.Part.PerLevelPowerEarly, part.Part.PerLevelPowerLate);

    public static int GetTorque(VehiclePartInstanceData part) =>
        AtLevel(part, part.Part.BaseTorque, part.Part.PerLevelTorqueEarly, part.Part.PerLevelTorqueLate);

    public static int GetEndurance(VehiclePartInstanceData part) =>
        AtLevel(part, part.Part.BaseEndurance, part.Part.PerLevelEnduranceEarly, part.Part.PerLevelEnduranceLate);

    public static int GetHandling(VehiclePartInstanceData part) =>
        AtLevel(part, part.Part.BaseHandling, part.Part.PerLevelHandlingEarly, part.Part.PerLevelHandlingLate);

    /// <summary>0 for anything but a car.</summary>
    public static int GetMaxDurability(VehiclePartInstanceData part) =>
        part.Part is VehicleBody body
            ? AtLevel(part, body.BaseMaxDurability, body.PerLevelMaxDurabilityEarly, body.PerLevelMaxDurabilityLate)
            : 0;

    /// <summary>Summed as decimals, because the amount is shown in the ability's text and a widened float ends in stray digits.</summary>
    public static double GetAbilityAmount(VehiclePartInstanceData part) =>
        (double)((decimal)part.Part.BaseAbilityAmount + ((decimal)part.Part.PerLevelAbilityAmount * (part.Level - 1)));

    /// <summary>Adds the parts to a copy of the context.</summary>
    public static EvaluatorVariables CalculateBaseStats(IEnumerable<VehiclePartInstanceData> parts, EvaluatorVariables? context)
    {
        var result = new EvaluatorVariables(context);
        foreach (var part in parts)
        {
            result[LevelVariable] = part.Level;
            result[Power] += GetPower(part);
            result[Torque] += GetTorque(part);
            result[Endurance] += GetEndurance(part);
            result[Handling] += GetHandling(part);
            result.SetContextValue("$" + part.Part.PartType!.ID, part);
        }

        return result;
    }

    public static EvaluatorVariables PrepareForAbility(EvaluatorVariables context, VehiclePartInstanceData part)
    {
        context[LevelVariable] = part.Level;
        context[AbilityAmountVariable] = GetAbilityAmount(part);
        return context;
    }

    /// <summary>The text of a part's ability at its level; null when it has none. It writes the part's variables into the context.</summary>
    public static string? DescribeAbility(VehiclePartInstanceData part, EvaluatorVariables context) =>
        part.Part.AbilityDescription is { IsEmpty: false } description
            ? description.GetValue<string>(PrepareForAbility(context, part))
            : null;

    /// <summary>Runs the abilities that count before <see cref="ApplyStatPostProcessing"/>.</summary>
    public static EvaluatorVariables ApplyPreprocessingPartAbilities(IEnumerable<VehiclePartInstanceData> parts, EvaluatorVariables context)
    {
        RunAbilities(parts.Where(static part => part.Part.ApplyAbilityBeforeStatPostProcessing), context, "part preprocessing");
        return context;
    }

    /// <summary>Lets effects change the finished stats.</summary>
    /// <param name="vehicle">Tells them about the car; null for none.</param>
    public static EvaluatorVariables ApplyStatPostProcessing(EvaluatorVariables finalContext, VehicleInstanceSnapshot? vehicle)
    {
        if (vehicle is not null)
        {
            finalContext.SetContextValue(SnapshotKey, vehicle);
            finalContext[DurabilityVariable] = vehicle.Durability;
            finalContext[MaxDurabilityVariable] = vehicle.Instance.MaxDurability;
        }

        EvaluatorVariablesFactory.ExecutePostProcess(finalContext, PostProcessPrefix, null);
        return finalContext;
    }

    /// <summary>Calculates everything but <see cref="ApplyPartAbilities"/>, in a copy of the context.</summary>
    public static EvaluatorVariables CalculateStats(
        IReadOnlyCollection<VehiclePartInstanceData> parts,
        VehicleInstanceSnapshot? vehicle,
        EvaluatorVariables? context
    ) => ApplyStatPostProcessing(ApplyPreprocessingPartAbilities(parts, CalculateBaseStats(parts, context)), vehicle);

    public static void ApplyPartAbilities(IEnumerable<VehiclePartInstanceData> parts, EvaluatorVariables context) =>
        RunAbilities(parts.Where(static part => !part.Part.ApplyAbilityBeforeStatPostProcessing), context, "part");

    /// <summary>Lowers the stats of a worn car.</summary>
    public static EvaluatorVariables ApplyDurabilityScaling(EvaluatorVariables context, VehicleInstanceSnapshot vehicle)
    {
        foreach (var stat in Scaled)
            context[stat] = CalculateDurabilityScaledValue(vehicle.Durability, vehicle.Instance.MaxDurability, (float)context[stat]);
        return context;
    }

    public static int CalculateDurabilityScaledValue(float durability, float maxDurability, float value)
    {
        var share = durability / maxDurability;
        var factor = share < SoundShare ? ((SoundShare - share) * SoundShare) + MathF.Sqrt(share / SoundShare) : 1f;
        return ToInt(Math.Round((double)(factor * value)));
    }

    private static int AtLevel(VehiclePartInstanceData part, int baseValue, float perLevelEarly, float perLevelLate) =>
        ValueAtLevel(part.Level, baseValue, perLevelEarly, perLevelLate, part.Part.PartType!.MaxLevel);

    /// <summary>Abilities of equal order run in list order. One that fails is logged and skipped.</summary>
    private static void RunAbilities(IEnumerable<VehiclePartInstanceData> parts, EvaluatorVariables context, string kind)
    {
        foreach (
            var part in parts
                .Where(static part => part.Part.AbilityProgram is not null)
                .OrderBy(static part => part.Part.AbilityEvaluationOrder)
        )
        {
            try
            {
                PrepareForAbility(context, part);
                part.Part.AbilityProgram!.GetValue(context);
            }
            catch (Exception failure)
            {
                Log.E($"Error applying {kind} ability for {part.Part.Name}");
                Log.Ex(failure);
            }
        }
    }

    private static int ToInt(double value) => double.IsInfinity(value) ? int.MinValue : (int)value;
}
