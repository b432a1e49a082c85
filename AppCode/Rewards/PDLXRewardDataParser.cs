/*
 * Builds a RewardData from a dictionary of keys and amounts. The base class reads the keys it
 * knows, then this class adds the game's own entries to the same reward. Initialize puts the
 * parser and the currency factory into static members, through which other code reaches them.
 */
using System.Globalization;
using Lattix.Saving;
using Lattix.Util.VKS;
using PDLX.Rewards.Entries;

namespace PDLX.Rewards;

/// <summary>Also reads the game's own kinds of reward: dice, heat, levels, season progress and crates for the slots.</summary>
public sealed class PDLXRewardDataParser : RewardDataParser
{
    private const string DefaultCrate = "SilverCrate";

    /// <summary>Must run before the catalogue or a save game is read.</summary>
    public static void Initialize()
    {
        Instance = new PDLXRewardDataParser();
        CurrencyTypeExtensions.RewardEntryFactory = CurrencyRewardEntryFactory;
    }

    /// <summary>
    /// Dice need their own class to get their multiplier; a plain RewardEntryCurrency of that type
    /// would not have it.
    /// </summary>
    public static RewardEntryCurrency CurrencyRewardEntryFactory(CurrencyType type, int amount) =>
        type == CurrencyType.Dice ? new RewardEntryDice(amount) : new RewardEntryCurrency(type, amount);

    /// <summary>
    /// Keep this list in step with the keys that ConstructFromDictionary reads.
    /// </summary>
    public override bool IsKnownKey(string key) =>
        key
            is RewardEntryHeat.DictionaryKey
                or RewardEntryLevel.DictionaryKey
                or RewardEntrySeasonProgress.DictionaryKey
                or RewardEntryCrateSlot.DictionaryKey
        || base.IsKnownKey(key);

    public override RewardData? ConstructFromDictionary(
        IDictionary<string, object?>? dictionary,
        EvaluatorVariables? context = null,
        bool allowSpending = false
    )
    {
        // When the base class returns null, the game's own keys are not read either.
        if (dictionary is null || base.ConstructFromDictionary(dictionary, context, allowSpending) is not { } reward)
            return null;

        if (ReadInteger(dictionary, RewardEntryHeat.DictionaryKey) is { } heat)
            reward.Add(new RewardEntryHeat(heat));
        if (dictionary.ContainsKey(RewardEntryLevel.DictionaryKey))
            reward.Add(new RewardEntryLevel());
        if (ReadInteger(dictionary, RewardEntrySeasonProgress.DictionaryKey) is { } points)
            reward.Add(new RewardEntrySeasonProgress(points));
        // A single value is wrapped into a list of one. That includes a string, which is no
        // IEnumerable of objects. Values for which Read gives null are left out.
        if (dictionary.TryGetValue(RewardEntryCrateSlot.DictionaryKey, out var crates))
            reward.AddRange((crates as IEnumerable<object?> ?? [crates]).Select(RewardEntryCrateSlot.Read).OfType<RewardEntry>());
        return reward;
    }

    public override RewardEntry? CreateDefault(string rewardType) =>
        rewardType switch
        {
            "Heat" => new RewardEntryHeat(1),
            "DriverLevelUp" => new RewardEntryLevel(),
            "SeasonProgress" => new RewardEntrySeasonProgress(1),
            "CrateSlot" => new RewardEntryCrateSlot(DefaultCrate),
            _ => base.CreateDefault(rewardType),
        };

    /// <summary>
    /// Goes through invariant text, so the number 5 and the string "5" both give 5. A missing key,
    /// null, 5.5 or a number beyond the range of int gives null.
    /// </summary>
    private static int? ReadInteger(IDictionary<string, object?> dictionary, string key) =>
        dictionary.TryGetValue(key, out var value)
        && int.TryParse(Convert.ToString(value, CultureInfo.InvariantCulture), CultureInfo.InvariantCulture, out var number)
            ? number
            : null;
}
