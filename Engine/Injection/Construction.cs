using System.Reflection;

namespace Engine.Injection;

/// <summary>Builds objects through the constructor with the most parameters that the container can resolve.</summary>
internal static class Construction
{
    /// <param name="arguments">Given values, each for the constructor parameter of its type.</param>
    public static object Create(Type type, Request request, params (Type Type, object? Value)[] arguments)
    {
        var constructor =
            Choose(type, request.Scope, arguments)
            ?? throw new ResolutionException($"{Request.Describe(type)} has no public constructor that fits.", request);
        var parameters = constructor.GetParameters();
        var values = parameters.Select(
            (parameter, place) => FindArgument(parameters, place, arguments) is { } argument ? argument.Value : Fill(parameter, request)
        );
        return constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, [.. values], null);
    }

    /// <summary>
    /// Picks the longest constructor that takes all arguments and can be resolved. Without one it picks the shortest, so that the error
    /// names the missing service.
    /// </summary>
    private static ConstructorInfo? Choose(Type type, Container scope, (Type Type, object? Value)[] arguments) =>
        type.IsAbstract
            ? null
            : type.GetConstructors()
                .Where(constructor => TakesAll(constructor.GetParameters(), arguments))
                .MaxBy(constructor =>
                {
                    var parameters = constructor.GetParameters();
                    var canBeServed = parameters.Select(
                        (parameter, place) =>
                            parameter.HasDefaultValue
                            || FindArgument(parameters, place, arguments) is not null
                            || scope.CanProvide(parameter.ParameterType)
                    );
                    return canBeServed.All(can => can) ? parameters.Length : -1 - parameters.Length;
                });

    private static bool TakesAll(ParameterInfo[] parameters, (Type Type, object? Value)[] arguments) =>
        arguments
            .CountBy(argument => argument.Type)
            .All(given => parameters.Count(parameter => parameter.ParameterType == given.Key) >= given.Value);

    /// <summary>Matches arguments to parameters by type; several of one type are matched in order.</summary>
    private static (Type Type, object? Value)? FindArgument(ParameterInfo[] parameters, int place, (Type Type, object? Value)[] arguments)
    {
        var type = parameters[place].ParameterType;
        var earlier = parameters.Take(place).Count(parameter => parameter.ParameterType == type);
        return arguments
            .Where(argument => argument.Type == type)
            .Skip(earlier)
            .Select(argument => ((Type, object?)?)argument)
            .FirstOrDefault();
    }

    private static object? Fill(ParameterInfo parameter, Request request) =>
        parameter.HasDefaultValue && !request.Scope.CanProvide(parameter.ParameterType)
            ? parameter.DefaultValue
            : request.Scope.Provide(request.For(parameter.ParameterType));
}
