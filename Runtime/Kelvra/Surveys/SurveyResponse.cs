/*
 * Collects raw answers by question and hands them on in two forms, an analytics event and a plain
 * text. The request's pages decide which questions appear in both, and in what order; the
 * dictionary only supplies the values. Each question's AnswerMetadata turns the raw value into
 * what is reported.
 */
using Lattix.Analytics;

namespace Lattix.Kelvra.Surveys;

/// <summary>A player's answers to a survey.</summary>
public sealed class SurveyResponse(SurveyRequest request)
{
    private const string EmptySurveyResponse = "[No Response]";
    private const string Separator = "---------";

    private Dictionary<SurveyQuestion, object?> answers = [];

    public SurveyRequest Request => request;

    private IEnumerable<SurveyQuestion> Questions => request.Pages.SelectMany(static page => page);

    /// <param name="answer">A text, or the index of a choice. It replaces an earlier answer.</param>
    public void AddResponse(SurveyQuestion question, object? answer) => answers[question] = answer;

    /// <summary>
    /// Looks only in the dictionary, so it also answers for a question that is on no page; without
    /// an answer, null is validated.
    /// </summary>
    public string? GetResponse(SurveyQuestion question) =>
        question.AnswerMetadata.GetValidatedResponse(answers.GetValueOrDefault(question));

    public EventParameters GetEventParameters()
    {
        var parameters = new EventParameters(AnalyticsTarget.Backend, $"Survey response {request.SurveyID}");
        foreach (var question in Questions)
            question.AnswerMetadata.AddToAnalyticsEvent(parameters, answers.GetValueOrDefault(question));
        return parameters;
    }

    /// <summary>The same answers, to the survey without these questions.</summary>
    public SurveyResponse Except(params SurveyQuestion[] questionsToRemove) =>
        new(
            request with
            {
                Pages = [.. request.Pages.Select(page => page.Where(question => !questionsToRemove.Contains(question)).ToList())],
            }
        )
        {
            // A copy, so that a later AddResponse on either response leaves the other unchanged.
            // Answers to the removed questions stay in it, but GetEventParameters and ToString
            // walk the pages and pass over them.
            answers = new(answers),
        };

    public override string ToString() =>
        string.Concat(
            Questions
                .Where(static question => question.AnswerMetadata.IncludeInResponse)
                .Select(question => $"{question.QuestionText}\n{GetResponse(question) ?? EmptySurveyResponse}\n{Separator}\n")
        );
}
