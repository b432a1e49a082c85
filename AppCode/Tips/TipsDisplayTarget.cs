using Engine.Injection;
using Lattix.DependencyInjection;

namespace PDLX.Tips;

/// <summary>While it is enabled, tips open under its object at once instead of waiting in the message queue.</summary>
public sealed class TipsDisplayTarget : Component, IInjectOnLoad, IInjectionCallback
{
    [InjectedProperty]
    private TipsService? Tips { get; set; }

    public void PostInject(Action<object> inject)
    {
        if (IsActiveAndEnabled)
            OnEnabled();
    }

    protected override void OnEnabled() => Tips?.DisplayTarget = SceneObject;

    protected override void OnDisabled()
    {
        if (Tips?.DisplayTarget == SceneObject)
            Tips.DisplayTarget = null;
    }
}
