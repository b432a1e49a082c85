/*
 * Turns the kind named in a car's data into the description that CarModel builds from; a name it
 * lacks throws, listing those it knows.
 */
namespace PDLX.Content.Art.Cars.Kinds;

/// <summary>All kinds of cars, a line each.</summary>
public static class CarKinds
{
    /// <summary>
    /// One instance serves every car of its kind, even on several threads, so a kind must keep
    /// nothing about a single car.
    /// </summary>
    private static readonly Dictionary<string, CarKind> Kinds = new()
    {
        ["Dragster"] = new Dragster(),
        ["Gasser"] = new Gasser(),
        ["FiftiesCoupe"] = new FiftiesCoupe(),
        ["SeventiesCoupe"] = new SeventiesCoupe(),
        ["NinetiesCoupe"] = new NinetiesCoupe(),
        ["ProMod"] = new ProMod(),
        ["FunnyCar"] = new FunnyCar(),
    };

    public static CarKind Find(string name) =>
        Kinds.GetValueOrDefault(name)
        ?? throw new KeyNotFoundException($"There is no kind of car '{name}', but {string.Join(", ", Kinds.Keys)}.");
}
