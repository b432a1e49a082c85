using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.MessageQueue;
using PDLX.FlyingCoins;
using PDLX.Menu;

namespace PDLX.Services;

/// <summary>Shows short notices, stacked above one another with the oldest at the window's edge.</summary>
public sealed class ToastService(PrefabLocator prefabs, IInstantiator instantiator, MessageQueueManager messages)
{
    private readonly List<IToast> activeToasts = [];

    /// <summary>A text that is already shown moves to the newest place and starts its time again.</summary>
    /// <param name="duration">Seconds.</param>
    public void ShowToast(string message, float duration)
    {
        if (
            activeToasts.OfType<SimpleToast>().LastOrDefault(toast => toast is not ProgressBarToast && toast.Text.Text == message)
            is not { } shown
        )
        {
            Show(prefabs.SimpleToastPrefab, toast => toast.Initialize(message))?.ScheduleDismiss(duration);
            return;
        }

        activeToasts.Remove(shown);
        activeToasts.Add(shown);
        shown.SceneObject.MoveToFront();
        shown.ScheduleDismiss(duration);
        UpdateToastPositions();
    }

    /// <summary>Shows a bar that coins of the given type fly to. It stays until they have brought it to the end count.</summary>
    public void ShowProgressBarToast(
        string title,
        IFlyingCoinType coinType,
        int startCount,
        int endCount,
        int totalNeeded,
        Action<Image>? loadThumbnail = null
    ) => Show(prefabs.ProgressBarToastPrefab, toast => toast.Initialize(title, coinType, startCount, endCount, totalNeeded, loadThumbnail));

    /// <summary>Completes when the toasts that are shown now have closed; later ones do not count.</summary>
    public Task WaitForAllToastsAsync() => Task.WhenAll(activeToasts.Select(static toast => toast.WaitForDismissalAsync()));

    private T? Show<T>(T template, Action<T> initialize)
        where T : SimpleToast
    {
        if (instantiator.Instantiate(template, messages.DialogRoot) is not { } toast)
        {
            Log.E($"ToastService: {typeof(T).Name} prefab not initialized.");
            return null;
        }

        initialize(toast);
        activeToasts.Add(toast);
        UpdateToastPositions();
        toast.Dismissed += () =>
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
