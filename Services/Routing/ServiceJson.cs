using System.Text.Json;
using System.Text.Json.Serialization;

namespace PDLX.Server.Routing;

/// <summary>JSON as the services speak it: camel-case names, no null members, fields included.</summary>
public static class ServiceJson
{
    private static readonly JsonSerializerOptions Options = new(JsonSerializerDefaults.Web)
    {
        IncludeFields = true,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        NumberHandling = JsonNumberHandling.Strict,
    };

    private static readonly JsonSerializerOptions InputOptions = new(Options)
    {
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    public static string Write(object value) => JsonSerializer.Serialize(value, Options);

    /// <summary>Reads what a client sent. A constructor parameter without a default value is required.</summary>
    /// <exception cref="RefusalException">The JSON is broken or does not fit the type.</exception>
    public static T ReadInput<T>(ReadOnlySpan<byte> json)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(json, InputOptions) ?? throw RefusalException.Invalid("The JSON is null.");
        }
        catch (JsonException mistake)
        {
            throw RefusalException.Invalid($"The JSON is not valid: {mistake.Message}");
        }
    }

    internal static object? ReadStored(string json, Type type) => JsonSerializer.Deserialize(json, type, Options);
}
