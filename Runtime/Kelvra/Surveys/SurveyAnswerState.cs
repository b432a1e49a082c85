/*
 * Keeps a response together with its zero-based page, and shows the next page or reports the end.
 */
namespace Lattix.Kelvra.Surveys;

/// <summary>How far the player has come in a survey.</summary>
public sealed class SurveyAnswerState(SurveyResponse response)
{
    public SurveyResponse Response => response;

    public int CurrentPage { get; private set; }

    public bool HasNextPage => CurrentPage + 1 < response.Request.Pages.Count;

    public void NextPage(ISurveyPopulator populator)
    {
        if (!HasNextPage)
        {
            populator.FinishedLastPage();
            return;
        }

        // Must come before Populate, which picks the page to show by CurrentPage.
        CurrentPage++;
        response.Request.Populate(populator, this);
    }
}
