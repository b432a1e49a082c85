using System.Text.RegularExpressions;
using Lattix.Saving.Serialization;
using Lattix.Util.VKS;
using PDLX.GameData;

namespace PDLX.Menu.Garage.Model;

/// <summary>A part that the player owns.</summary>
public sealed partial class VehiclePartInstanceData : ReflectionSerializable
{
    private VehiclePart? _part;
    private int _level;

    // Search words, computed on first use
    [DoNotSerialize]
    private IReadOnlyList<string>? nameWords;

    [DoNotSerialize]
    private HashSet<string>? keywords;

    [DoNotSerialize]
    private HashSet<string>? abilityKeywords;

    public VehiclePartInstanceData() { }

    public VehiclePartInstanceData(VehiclePart part, int level, bool alreadySeen)
    {
        _part = part;
        _level = level;
        HasSeen = alreadySeen;
        InstanceID = Guid.NewGuid().ToString();
    }

    public VehiclePart Part => _part ?? throw new NullReferenceException("Part is null. This part instance should have been invalidated.");

    public int Level
    {
        get => _level;
        set => (_level, abilityKeywords) = (value, null);
    }

    /// <summary>False while the part still counts as new.</summary>
    public bool HasSeen { get; set; }

    /// <summary>A random ID, which differs between two owned parts of the same kind.</summary>
    public string InstanceID { get; private set; } = "";

    public IReadOnlyList<string> SearchableKeywordsByPrefix => nameWords ??= (Part.Name ?? "").Split(' ');

    public IReadOnlySet<string> SearchableKeywords =>
        keywords ??= new HashSet<string>(
            [Part.Rarity?.DisplayName ?? "", .. (Part.PartType?.DisplayName ?? "").Split(' '), .. Part.Brand?.SearchableKeywords ?? []],
            StringComparer.OrdinalIgnoreCase
        );

    /// <summary>False when the catalogue no longer has the part.</summary>
    public override bool IsValidInCollection() => _part.IsAlive();

    /// <summary>The configured keywords that occur in the ability's description.</summary>
    /// <param name="context">The context in which the description is evaluated.</param>
    public IReadOnlySet<string> GetAbilityKeywords(AppConfiguration configuration, EvaluatorVariables context)
    {
        if (abilityKeywords is not null)
            return abilityKeywords;

        var words = OtherCharacters()
            .Replace(Part.AbilityDescription?.GetValue<string>(context) ?? "", " ")
            .Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return abilityKeywords = configuration
            .ValidKeywords.Where(keyword => Array.Exists(words, word => word.StartsWith(keyword, StringComparison.OrdinalIgnoreCase)))
            .ToHashSet(StringComparer.OrdinalIgnoreCase);
    }

    [GeneratedRegex(@"[^A-Za-z0-9 _\-+]+")]
    private static partial Regex OtherCharacters();
}
