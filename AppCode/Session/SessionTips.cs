using Lattix.MessageQueue;
using PDLX.Tips;

namespace PDLX.Session;

/// <summary>What a driver needs to hear in his first races. Each dialog opens once.</summary>
internal sealed class SessionTips(MessageQueueManager messages) : ITipsService
{
    private static readonly Dictionary<string, string> Texts = new()
    {
        ["launch-mechanic"] = "Pull the handle back into the green",
        ["green-light-release"] = "Let go at green!",
        ["first-time-false-start"] = "Rev into the green, then let go at green!",
        ["first-time-shift"] = "Click anywhere to shift!",
        ["change-race-camera"] = "Press the camera to watch the race from another place.",
    };

    private readonly HashSet<string> shown = [];

    public string? GetTipText(string tipId) => Texts.GetValueOrDefault(tipId);

    public void ShowTip(string tipId, string analyticsSource)
    {
        if (GetTipText(tipId) is { } text && shown.Add(tipId))
            messages.GameMessages.QueueAlert(text, "Tip");
    }
}
