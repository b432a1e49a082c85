using System.Reflection;

namespace Engine.Injection;

/// <summary>Fills the empty injected properties of an object that the container did not create.</summary>
internal static class PropertyInjection
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<Type, Candidate[]> CandidatesByType = [];

    public static void Fill(object target, Container scope, bool includeUnmarked)
    {
        var request = new Request(scope, target.GetType());
        foreach (var (property, isMarked) in CandidatesOf(target.GetType()))
        {
            if (isMarked)
                FillMarked(target, property, request);
            else if (includeUnmarked)
                FillUnmarked(target, property, request);
        }

        if (target is IPostInjectionCallback callback)
            callback.PostInject(other => Fill(other, scope, includeUnmarked));
    }

    private static void FillMarked(object target, PropertyInfo property, Request request)
    {
        if (property.GetValue(target) is null)
            property.SetValue(target, request.Scope.Provide(request.For(property.PropertyType)));
    }

    private static void FillUnmarked(object target, PropertyInfo property, Request request)
    {
        if (!request.Scope.CanProvide(property.PropertyType) || property.GetValue(target) is not null)
            return;

        try
        {
            property.SetValue(target, request.Scope.Provide(request.For(property.PropertyType)));
        }
        catch (ResolutionException failure)
        {
            EngineLog.Warning($"{target.GetType().Name}.{property.Name} stays empty: {failure.Message}", target);
        }
    }

    private static Candidate[] CandidatesOf(Type type)
    {
        lock (CandidatesByType)
        {
            if (!CandidatesByType.TryGetValue(type, out var candidates))
                CandidatesByType[type] = candidates = [.. FindCandidates(type)];
            return candidates;
        }
    }

    /// <summary>The injectable properties, non-public ones first. An overridden property is listed once.</summary>
    private static IEnumerable<Candidate> FindCandidates(Type type)
    {
        var levels = new List<Type>();
        for (var level = type; level is not null; level = level.BaseType)
            levels.Add(level);

        return levels
            .SelectMany(level => level.GetProperties(Declared))
            .Where(property =>
                property is { GetMethod: not null, SetMethod: not null, PropertyType.IsValueType: false }
                && (property.GetMethod.IsPublic == property.SetMethod.IsPublic || IsMarked(property))
                && property.GetIndexParameters().Length == 0
            )
            .DistinctBy(property => property.GetMethod!.GetBaseDefinition())
            .Select(property => new Candidate(property, IsMarked(property)))
            .Where(candidate => candidate.IsMarked || candidate.Property.GetMethod!.IsPublic)
            .OrderBy(candidate => candidate.Property.GetMethod!.IsPublic);
    }

    private static bool IsMarked(PropertyInfo property) => property.IsDefined(typeof(InjectedPropertyAttribute), inherit: true);

    private sealed record Candidate(PropertyInfo Property, bool IsMarked);
}
