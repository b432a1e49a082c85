using Engine.Injection;
using Lattix.DependencyInjection;

namespace Lattix.MessageQueue;

/// <summary>Lets messages appear below its object while that is active. Every scene that shows messages has one.</summary>
public sealed class DialogRoot : Component, IInjectOnLoad
{
    [InjectedProperty]
    [NotSerialized]
    public MessageQueueManager? MessageQueueManager
    {
        get;
        set
        {
            field = value;
            if (IsAttached && IsActiveAndEnabled)
                OnEnabled();
        }
    }

    protected override void OnEnabled() => MessageQueueManager?.DialogRoot = SceneObject;

    protected override void OnDisabled()
    {
        if (MessageQueueManager?.DialogRoot == SceneObject)
            MessageQueueManager.DialogRoot = null;
    }
}
