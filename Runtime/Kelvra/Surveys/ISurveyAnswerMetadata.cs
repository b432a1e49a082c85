using Lattix.Analytics;
using Lattix.Analytics.Hosted;

namespace Lattix.Kelvra.Surveys;

public enum SurveyAnswerType
{
    Text = 0,
    TextField = 1,
    TextBox = 2,
    Toggle = 3,
    Radio = 4,
    Dropdown = 5,
}

/// <summary>What kind of answer a question takes, and how the answer is reported. An answer is a text or the index of a choice.</summary>
public interface ISurveyAnswerMetadata
{
    const int MaxAnalyticsLength = BackendAnalytics.MaxParameterValueLength;

    SurveyAnswerType Type { get; }

    bool IncludeInResponse { get; }

    /// <returns>Whether anything was added.</returns>
    bool AddToAnalyticsEvent(EventParameters parameters, object? response);

    /// <summary>The answer as text; null when it is missing or invalid.</summary>
    string? GetValidatedResponse(object? response);
}

/// <summary>Plain text that takes no answer.</summary>
public sealed record SurveyAnswerTextMetadata : ISurveyAnswerMetadata
{
    public SurveyAnswerType Type => SurveyAnswerType.Text;

    public bool IncludeInResponse => false;

    public bool AddToAnalyticsEvent(EventParameters parameters, object? response) => false;

    public string? GetValidatedResponse(object? response) => null;
}
