namespace Lattix.Kelvra.Surveys;

/// <summary>A view that shows one page of a survey. It records answers in the state's response, and moves on with its NextPage.</summary>
public interface ISurveyPopulator
{
    /// <summary>A new page begins.</summary>
    void Initialize(SurveyRequest request, SurveyAnswerState state);

    void AddText(string text);

    void AddTextField(SurveyQuestion question, SurveyAnswerTextEntryMetadata metadata);

    void AddTextBox(SurveyQuestion question, SurveyAnswerTextEntryMetadata metadata);

    void AddRadioOption(SurveyQuestion question, SurveyAnswerSelectOptionMetadata metadata);

    void AddDropdownOption(SurveyQuestion question, SurveyAnswerSelectOptionMetadata metadata);

    /// <summary>The page is complete.</summary>
    void FinishInitialization();

    void FinishedLastPage();
}
