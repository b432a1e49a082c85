/*
 * Deserializes a survey document into private records whose members may be missing, then maps
 * pages, questions and answers to the public types. Broken JSON, a missing title or an empty page
 * list makes the whole result null, which ContentSurveyProvider turns into a FormatException.
 * Smaller gaps cost only the question concerned or fall back to a default.
 */
using System.Text.Json;
using Engine.UI.Controls;

namespace Lattix.Kelvra.Surveys;

/// <summary>Reads surveys from their JSON documents.</summary>
public static class SurveyRequestBuilder
{
    private static readonly JsonSerializerOptions Options = new() { PropertyNamingPolicy = JsonNamingPolicy.CamelCase };

    /// <returns>Null for an invalid document. Questions of unknown types are left out.</returns>
    public static SurveyRequest? FromJSON(string json)
    {
        // Only malformed or mismatched JSON is caught; a null string still throws
        // ArgumentNullException.
        try
        {
            return
                JsonSerializer.Deserialize<Document>(json, Options)
                    is { Title: { Length: > 0 } title, Pages: { Count: > 0 } pages } document
                ? new SurveyRequest(document.Id ?? "", title, [.. pages.Select(ReadPage)])
                : null;
        }
        catch (JsonException failure)
        {
            Log.E("Unable to load survey from JSON");
            Log.Ex(failure);
            return null;
        }
    }

    /// <summary>
    /// A null page or one without questions stays as an empty page, so page numbers match the
    /// document. OfType drops the questions that came back null.
    /// </summary>
    private static List<SurveyQuestion> ReadPage(Page? page) => [.. (page?.Questions ?? []).Select(ReadQuestion).OfType<SurveyQuestion>()];

    /// <summary>
    /// A built-in name wins over any metadata in the same entry, and is matched with its exact
    /// case.
    /// </summary>
    private static SurveyQuestion? ReadQuestion(Entry? entry) =>
        entry switch
        {
            { DefaultQuestion: "Email" } => SurveyQuestion.EmailAddress,
            { DefaultQuestion: "Name" } => SurveyQuestion.Name,
            { Metadata: { } answer } when ReadAnswer(answer) is { } metadata => new SurveyQuestion(entry.Question ?? "", metadata),
            _ => null,
        };

    private static ISurveyAnswerMetadata? ReadAnswer(Answer answer)
    {
        // Toggle has no case in the switch below, so as the fallback it makes a missing or unknown
        // type return null, and the question is left out.
        var type = Parse(answer.Type, SurveyAnswerType.Toggle);
        var contentType = Parse(answer.ContentType, ContentType.Standard);
        return type switch
        {
            SurveyAnswerType.Text => new SurveyAnswerTextMetadata(),
            SurveyAnswerType.TextField or SurveyAnswerType.TextBox => new SurveyAnswerTextEntryMetadata(
                type,
                answer.MaxLength,
                answer.Placeholder,
                contentType,
                answer.AnalyticsParameterName
            ),
            SurveyAnswerType.Radio or SurveyAnswerType.Dropdown => new SurveyAnswerSelectOptionMetadata(type, answer.Options ?? [])
            {
                Layout = Parse(answer.Layout, SurveyAnswerSelectOptionMetadata.LayoutMode.Vertical),
                SpacersAtEnd = answer.SpacersAtEnd,
                OtherOption = answer.OtherOption,
                OtherOptionPlaceholder = answer.Placeholder,
                OtherOptionMaxLength = answer.MaxLength,
                OtherTextBoxContentType = contentType,
                AnalyticsParameterName = answer.AnalyticsParameterName,
            },
            _ => null,
        };
    }

    /// <summary>
    /// Case is ignored, so "radio" gives Radio. TryParse also takes numbers: "4" gives Radio too,
    /// and "9" gives an undefined value that ReadAnswer's switch turns into null.
    /// </summary>
    private static T Parse<T>(string? name, T fallback)
        where T : struct, Enum => Enum.TryParse<T>(name, ignoreCase: true, out var value) ? value : fallback;

    private sealed record Document(string? Id, string? Title, List<Page?>? Pages);

    private sealed record Page(List<Entry?>? Questions);

    private sealed record Entry(string? DefaultQuestion, string? Question, Answer? Metadata);

    /// <summary>
    /// Members absent from the JSON arrive as null or 0. A MaxLength of 0 means no limit for typed
    /// answers, but the analytics limit for the free text of a choice; an OtherOption of 0 is the
    /// first option.
    /// </summary>
    private sealed record Answer(
        string? Type,
        string? AnalyticsParameterName,
        string? ContentType,
        int MaxLength,
        string? Placeholder,
        List<string>? Options,
        string? Layout,
        int SpacersAtEnd,
        int OtherOption
    );
}
