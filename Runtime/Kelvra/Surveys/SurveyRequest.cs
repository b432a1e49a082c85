/*
 * Shows a survey one page at a time through an ISurveyPopulator. The first Populate creates the
 * response and its state; SurveyAnswerState.NextPage calls the second for each later page. Each
 * question is passed to the view method chosen by its metadata.
 */
namespace Lattix.Kelvra.Surveys;

/// <summary>A survey: pages of questions.</summary>
public sealed record SurveyRequest(string SurveyID, string Title, IReadOnlyList<IReadOnlyList<SurveyQuestion>> Pages)
{
    /// <summary>Starts a new response on the first page.</summary>
    public void Populate(ISurveyPopulator populator) => Populate(populator, new SurveyAnswerState(new SurveyResponse(this)));

    /// <summary>
    /// CurrentPage must be an index into Pages, so a survey without pages throws here;
    /// SurveyRequestBuilder.FromJSON returns none of those.
    /// </summary>
    public void Populate(ISurveyPopulator populator, SurveyAnswerState state)
    {
        populator.Initialize(this, state);
        // Questions are added in document order, between the calls that open and close the page.
        foreach (var question in Pages[state.CurrentPage])
            Add(question, populator);
        populator.FinishInitialization();
    }

    private static void Add(SurveyQuestion question, ISurveyPopulator populator)
    {
        switch (question.AnswerMetadata)
        {
            case SurveyAnswerTextMetadata:
                populator.AddText(question.QuestionText);
                break;
            case SurveyAnswerTextEntryMetadata { Type: SurveyAnswerType.TextBox } box:
                populator.AddTextBox(question, box);
                break;
            case SurveyAnswerTextEntryMetadata { Type: SurveyAnswerType.TextField } field:
                populator.AddTextField(question, field);
                break;
            case SurveyAnswerSelectOptionMetadata options:
                populator.AddRadioOption(question, options);
                break;
            // Also reached by text entry metadata whose type is neither TextBox nor TextField; the
            // question is skipped and the page goes on.
            default:
                Log.W($"Unable to populate question with metadata {question.AnswerMetadata}");
                break;
        }
    }
}
