/*
 * Pairs a question's text with its answer metadata, and offers two ready-made questions that
 * surveys share as single instances.
 */
using Engine.UI.Controls;

namespace Lattix.Kelvra.Surveys;

/// <summary>One question of a survey, or a text between questions.</summary>
public sealed class SurveyQuestion(string questionText, ISurveyAnswerMetadata answerMetadata)
{
    public static SurveyQuestion Name { get; } = BuiltIn("Name", ContentType.Name);

    public static SurveyQuestion EmailAddress { get; } = BuiltIn("Email", ContentType.EmailAddress);

    public string QuestionText => questionText;

    public ISurveyAnswerMetadata AnswerMetadata => answerMetadata;

    /// <summary>
    /// The text doubles as the placeholder. Without an analytics parameter name, these personal
    /// answers are not added to analytics events.
    /// </summary>
    private static SurveyQuestion BuiltIn(string text, ContentType contentType) =>
        new(text, new SurveyAnswerTextEntryMetadata(SurveyAnswerType.TextField, MaxLength: 250, text, contentType));
}
