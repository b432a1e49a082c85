using Lattix.DependencyInjection;
using Lattix.MessageQueue;
using PDLX.Menu;

namespace PDLX.Services;

/// <summary>Shows short notices, stacked above one another with the oldest at the window's edge.</summary>
public sealed class ToastService(PrefabLocator prefabs, IInstantiator instantiator, MessageQueueManager messages)
{
    private readonly List<SimpleToast> activeToasts = [];

    /// <summary>A text that stands there already gets the new time and comes to the front.</summary>
    /// <param name="duration">Seconds.</param>
    public void ShowToast(string message, float duration)
    {
        var toast = activeToasts.FindLast(toast => toast.Text.Text == message);
        if (toast is null)
        {
            toast = InstantiateToast();
            toast?.Initialize(message);
        }
        else
        {
            activeToasts.Remove(toast);
            toast.SceneObject.MoveToFront();
        }

        if (toast is null)
            return;

        toast.ScheduleDismiss(duration);
        activeToasts.Add(toast);
        UpdateToastPositions();
    }

    private SimpleToast? InstantiateToast()
    {
        var toast = instantiator.Instantiate(prefabs.SimpleToastPrefab, messages.DialogRoot);
        toast?.Dismissed += () =>
        {
            activeToasts.Remove(toast);
            UpdateToastPositions();
        };
        return toast;
    }

    private void UpdateToastPositions()
    {
        for (var i = 0; i < activeToasts.Count; i++)
            activeToasts[i].SetStackIndex(i);
    }
}
