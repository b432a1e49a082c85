using Engine.Assets;

namespace Lattix.Kelvra.Surveys;

/// <summary>Lets the content system fetch a survey by the key "survey:ID" or "survey=ID".</summary>
public sealed class ContentSurveyLocator(string surveyUrlPrefix) : IContentLocator
{
    private const string KeyPrefix = "survey";

    private static readonly Type[] Kinds = [typeof(TextAsset), typeof(string), typeof(SurveyRequest)];

    /// <summary>The ID is escaped, so that it cannot lead away from the prefix.</summary>
    public ContentLocation? Locate(string key, Type kind) =>
        Kinds.Any(kind.IsAssignableFrom)
        && key.StartsWith(KeyPrefix, StringComparison.Ordinal)
        && key[KeyPrefix.Length..] is [':' or '=', .. { Length: > 0 } id]
            ? new ContentLocation(key, $"{surveyUrlPrefix}{Uri.EscapeDataString(id)}.json", kind, new ContentSurveyProvider())
            : null;
}

/// <summary>Turns a fetched survey document into the requested kind of object.</summary>
public sealed class ContentSurveyProvider : IContentProvider
{
    public object Convert(Type kind, string text)
    {
        object? converted =
            kind == typeof(TextAsset) ? new TextAsset("Survey", text)
            : kind == typeof(string) ? text
            : kind == typeof(SurveyRequest) ? SurveyRequestBuilder.FromJSON(text)
            : null;
        return converted ?? throw new FormatException($"Unable to convert text to {kind}");
    }
}
