/*
 * Follows a survey from its JSON document to the places where its answers go: analytics
 * parameters, readable text and a support request. The parsing tests share one document with
 * usable and unusable questions, and address answers by page and index after the unusable ones are
 * gone. Separate tests cover the cutting of long answers and the mapping of content keys to
 * addresses. The last test runs a headless game with its own server and looks at what arrived
 * there.
 */
using Lattix.Kelvra.Surveys;
using PDLX.Server.Support;
using Tests.Play;
using Tests.Play.Engagement;

namespace Tests.Runtime.Kelvra.Surveys;

public class SurveyTests
{
    /// <summary>
    /// Type names differ in case on purpose, as parsing ignores it. The slider has an unknown type
    /// and the Toggle lacks a question text, so both are dropped and the pages hold 3, 0 and 1
    /// questions.
    /// </summary>
    private const string Document = """
        { "id": "pits", "title": "Pit talk", "pages": [
          { "questions": [
            { "question": "Hello", "metadata": { "type": "text" } },
            { "question": "Best car?", "metadata": { "type": "Radio", "options": ["Penny", "Other"], "otherOption": 1, "analyticsParameterName": "car" } },
            { "question": "Why?", "metadata": { "type": "TEXTBOX", "analyticsParameterName": "q" } },
            { "question": "Unknown", "metadata": { "type": "slider" } } ] },
          { "questions": [ { "metadata": { "type": "Toggle" } } ] },
          { "questions": [ { "defaultQuestion": "Email" } ] } ] }
        """;

    [Fact]
    public void Answers_become_analytics_parameters_and_a_text()
    {
        var survey = SurveyRequestBuilder.FromJSON(Document)!;
        Assert.Equal([3, 0, 1], survey.Pages.Select(static page => page.Count));
        var response = new SurveyResponse(survey);
        // The answer is not among the options, so it counts as the one at otherOption, index 1.
        // The text shows "Other" and then the answer, while analytics gets just the 8 characters
        // typed.
        response.AddResponse(survey.Pages[0][1], "Coldsnap");
        // Analytics values hold at most 100 characters, so 250 are spread over q, q_1 and q_2 as
        // 100, 100 and 50.
        response.AddResponse(survey.Pages[0][2], new string('x', 250));

        Assert.Equal(
            [("car", 8), ("q", 100), ("q_1", 100), ("q_2", 50)],
            response.GetEventParameters().Select(static value => (value.Key, ((string)value.Value!).Length))
        );
        Assert.Equal(
            "Best car?\nOther\nColdsnap\n---------\nEmail\n[No Response]\n---------\n",
            response.Except(survey.Pages[0][2]).ToString()
        );
    }

    /// <summary>
    /// The marker counts towards the limit: 89 + 11 = 100 and 19 + 3 = 22. At a limit of 6 no
    /// marker is added and the answer fills the whole space.
    /// </summary>
    [Theory]
    [InlineData(100, 89, "[truncated]")]
    [InlineData(22, 19, "...")]
    [InlineData(6, 6, "")]
    public void A_long_answer_is_cut_to_the_limit(int maxLength, int kept, string marker)
    {
        var entry = new SurveyAnswerTextEntryMetadata(SurveyAnswerType.TextBox, maxLength, null, default);

        Assert.Equal(new string('x', kept) + marker, entry.GetValidatedResponse(new string('x', 300)));
    }

    /// <summary>
    /// Both "=" and ":" separate the prefix from the name. The name is escaped, so the slash in
    /// "../secret" becomes %2F and cannot lead out of the base address. An empty name or another
    /// prefix gives no location.
    /// </summary>
    [Theory]
    [InlineData("survey=abc", "https://host/abc.json")]
    [InlineData("survey:../secret", "https://host/..%2Fsecret.json")]
    [InlineData("survey:", null)]
    [InlineData("surveys", null)]
    public void Keys_locate_documents_under_the_prefix(string key, string? address) =>
        Assert.Equal(address, new ContentSurveyLocator("https://host/").Locate(key, typeof(SurveyRequest))?.Address);

    [Fact]
    public void Only_a_response_with_an_address_reaches_the_support()
    {
        using var game = HeadlessGame.Start();
        var surveys = game.Resolve<SurveyService>();
        surveys.Initialize("Ember Flats Raceway", "pdlx", null);
        var response = new SurveyResponse(SurveyRequestBuilder.FromJSON(Document)!);

        // Without an address there is nobody to reply to, so this send completes without a support
        // request.
        game.Test.Await(surveys.SendSurveyResponseAsync(response, isRetry: false, TestContext.Current.CancellationToken));
        response.AddResponse(SurveyQuestion.EmailAddress, "nan@emberflats.example");
        game.Test.Await(surveys.SendSurveyResponseAsync(response, isRetry: true, TestContext.Current.CancellationToken));

        var tickets = game.Test.Await(game.OwnNetwork!.Server.RunAsync(static context => new SupportStore(context).GetRequests()));
        Assert.Equal("Survey response - pits", Assert.Single(tickets)["subject"]);
        // Two sends of the same response, the second marked as a retry, leave a single analytics
        // event.
        Assert.Single(game.ReadAnalytics().Events("Survey_response_pits"));
    }
}
