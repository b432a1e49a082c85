using Lattix.MessageQueue;
using Lattix.Util.Device;

namespace PDLX.StateMachine.MainMenu;

/// <summary>Without the content catalogue the game cannot be played; the only way on is to quit.</summary>
public sealed class OfflineState(MessageQueueManager messages) : BaseState
{
    public override void Enter()
    {
        base.Enter();
        messages.GameMessages.QueueAlert(
            "The game cannot download required assets. Please check your internet connection and try again.",
            "Error",
            static () => ApplicationUtils.Quit(),
            "Quit"
        );
    }
}
