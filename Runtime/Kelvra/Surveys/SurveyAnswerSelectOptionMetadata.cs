/*
 * Describes a pick-one question and turns its answer into text. An int answer is an index into
 * Options; a string answer is the player's own text for the choice at OtherOption. Analytics
 * receives one value, the label or the text, whereas the validated response joins both.
 */
using Engine.UI.Controls;
using Lattix.Analytics;
using Lattix.Util.Text;

namespace Lattix.Kelvra.Surveys;

/// <summary>An answer that the player picks from a list. One choice may stand for a text of the player's own.</summary>
public sealed record SurveyAnswerSelectOptionMetadata(SurveyAnswerType Type, IReadOnlyList<string> Options) : ISurveyAnswerMetadata
{
    public enum LayoutMode
    {
        Vertical = 0,
        Horizontal = 1,
        Grid = 2,
    }

    public LayoutMode Layout { get; init; }

    public int SpacersAtEnd { get; init; }

    /// <summary>The index of the free-text choice.</summary>
    public int OtherOption { get; init; }

    public string? OtherOptionPlaceholder { get; init; }

    public int OtherOptionMaxLength
    {
        // An unset or zero limit falls back to the longest value that analytics takes.
        get => field == 0 ? ISurveyAnswerMetadata.MaxAnalyticsLength : field;
        init;
    }

    public ContentType OtherTextBoxContentType { get; init; }

    public string? AnalyticsParameterName { get; init; }

    public bool IncludeInResponse => true;

    public bool AddToAnalyticsEvent(EventParameters parameters, object? response)
    {
        // An index outside the list gives null, so nothing is reported. Blank free text is
        // reported as the label of its choice.
        var value = response switch
        {
            int index => Options.ElementAtOrDefault(index),
            string text when string.IsNullOrWhiteSpace(text) => Options.ElementAtOrDefault(OtherOption),
            string text => text.MaxSubstring(ISurveyAnswerMetadata.MaxAnalyticsLength),
            _ => null,
        };
        if (value is null || string.IsNullOrWhiteSpace(AnalyticsParameterName))
            return false;

        parameters[AnalyticsParameterName] = value;
        return true;
    }

    /// <summary>
    /// With options "Red" and "Other" and OtherOption 1, the index 0 gives "Red" and the text
    /// "Teal" gives "Other", a line break and "Teal". If OtherOption lies outside the list, the
    /// text stands alone.
    /// </summary>
    public string? GetValidatedResponse(object? response) =>
        response switch
        {
            int index => Options.ElementAtOrDefault(index),
            string text => Options.ElementAtOrDefault(OtherOption) is { } label ? $"{label}\n{text}" : text,
            _ => null,
        };
}
