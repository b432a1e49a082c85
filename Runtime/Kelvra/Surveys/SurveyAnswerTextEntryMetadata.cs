using Engine.UI.Controls;
using Lattix.Analytics;

namespace Lattix.Kelvra.Surveys;

/// <summary>An answer that the player types.</summary>
/// <param name="MaxLength">0 for no limit.</param>
public sealed record SurveyAnswerTextEntryMetadata(
    SurveyAnswerType Type,
    int MaxLength,
    string? Placeholder,
    ContentType ContentType,
    string? AnalyticsParameterName = null
) : ISurveyAnswerMetadata
{
    /// <summary>A cut answer ends in the first of these that takes less than half of it.</summary>
    private static readonly string[] CutMarkers = ["[truncated]", "...", ""];

    public bool IncludeInResponse => true;

    /// <summary>A long answer continues in parameters named "name_1", "name_2" and so on.</summary>
    public bool AddToAnalyticsEvent(EventParameters parameters, object? response)
    {
        if (string.IsNullOrWhiteSpace(AnalyticsParameterName) || GetValidatedResponse(response)?.Trim() is not { Length: > 0 } text)
            return false;

        foreach (var (index, piece) in text.Chunk(ISurveyAnswerMetadata.MaxAnalyticsLength).Index())
            parameters[index == 0 ? AnalyticsParameterName : $"{AnalyticsParameterName}_{index}"] = new string(piece);
        return true;
    }

    public string? GetValidatedResponse(object? response)
    {
        var text = response?.ToString();
        if (text is null || MaxLength <= 0 || text.Length <= MaxLength)
            return text;

        var marker = CutMarkers.First(marker => marker.Length * 2 < MaxLength);
        return text[..(MaxLength - marker.Length)] + marker;
    }
}
