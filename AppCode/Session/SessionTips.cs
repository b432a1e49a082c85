using Lattix.MessageQueue;
using PDLX.GameData;
using PDLX.Tips;

namespace PDLX.Session;

/// <summary>What a driver needs to hear in his first races. Each dialog opens once.</summary>
internal sealed class SessionTips(MessageQueueManager messages, AppConfiguration configuration) : ITipsService
{
    private readonly HashSet<string> shown = [];

    public string? GetTipText(string tipId) =>
        configuration.Tips?.PermanentTips.Concat(configuration.Tips.FirstTimeTips).FirstOrDefault(tip => tip.ID == tipId)?.FindText();

    public void ShowTip(string tipId, string analyticsSource)
    {
        if (GetTipText(tipId) is { } text && shown.Add(tipId))
            messages.GameMessages.QueueAlert(text, "Tip");
    }
}
