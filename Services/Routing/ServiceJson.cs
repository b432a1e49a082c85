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

        // An answer holds what several clients have sent, below levels of its own.
        MaxDepth = 128,
    };

    private static readonly JsonSerializerOptions InputOptions = new(Options)
    {
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        MaxDepth = 32,
        AllowDuplicateProperties = false,
    };

    private static readonly JsonSerializerOptions RecordOptions = new(InputOptions)
    {
        PropertyNamingPolicy = null,
        PropertyNameCaseInsensitive = false,
    };

    public static string Write(object value) => JsonSerializer.Serialize(value, Options);

    /// <summary>Reads what a client sent. A constructor parameter without a default value is required.</summary>
    /// <exception cref="RefusalException">The JSON is broken, does not fit the type, or could not be passed on in an answer.</exception>
    public static T ReadInput<T>(ReadOnlySpan<byte> json)
    {
        try
        {
            RequireWholeCharacters(json);
            return JsonSerializer.Deserialize<T>(json, InputOptions) ?? throw RefusalException.Invalid("The JSON is null.");
        }
        catch (Exception mistake) when (IsMistake(mistake))
        {
            throw Refuse(mistake);
        }
    }

    /// <summary>Reads a part of what has been read before.</summary>
    /// <param name="isRecord">It is a record of the game, which spells the names exactly as the type does.</param>
    /// <inheritdoc cref="ReadInput{T}(ReadOnlySpan{byte})"/>
    public static T ReadInput<T>(JsonElement part, bool isRecord = false)
    {
        try
        {
            return part.Deserialize<T>(isRecord ? RecordOptions : InputOptions) ?? throw RefusalException.Invalid("The JSON is null.");
        }
        catch (Exception mistake) when (IsMistake(mistake))
        {
            throw Refuse(mistake);
        }
    }

    internal static object? ReadStored(string json, Type type) => JsonSerializer.Deserialize(json, type, Options);

    private static bool IsMistake(Exception failure) => failure is JsonException or ArgumentException or InvalidOperationException;

    private static RefusalException Refuse(Exception mistake) => RefusalException.Invalid($"The JSON is not valid: {mistake.Message}");

    /// <summary>Half an escaped surrogate pair is valid JSON, but nobody can write it again.</summary>
    private static void RequireWholeCharacters(ReadOnlySpan<byte> json)
    {
        var reader = new Utf8JsonReader(json);
        while (reader.Read())
        {
            if (reader.ValueIsEscaped)
                reader.GetString();
        }
    }
}
