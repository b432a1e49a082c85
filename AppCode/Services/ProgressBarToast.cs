using Engine.UI.Graphics;
using PDLX.FlyingCoins;

namespace PDLX.Services;

/// <summary>A toast whose bar fills as reward coins land on it. It leaves a moment after the last coin.</summary>
public sealed class ProgressBarToast : SimpleToast
{
    private const float DismissDelaySeconds = 1.5f;
    private const int CoinTargetPriority = 10;
    private const float FillPerSecond = 0.5f;

    /// <summary>Presentations wait for toasts, so a toast whose coins never arrive has to close as well.</summary>
    private const float LongestWaitSeconds = 15f;

    private int count;
    private int endCount;
    private int totalNeeded = 1;

    public required Image ThumbnailImage { get; set; }

    public required Image ProgressBarFill { get; set; }

    public required Label ProgressText { get; set; }

    public required SingleFlyingCoinTargetComponent CoinTarget { get; set; }

    /// <summary>Shown once the end count is reached.</summary>
    public required SceneObject ProgressComplete { get; set; }

    private int ShownCount => Math.Min(count, endCount);

    private float TargetFill => (float)ShownCount / totalNeeded;

    public void Initialize(
        string title,
        IFlyingCoinType coinType,
        int startCount,
        int endCount,
        int totalNeeded,
        Action<Image>? loadThumbnail
    )
    {
        Initialize(title);
        count = startCount;
        this.endCount = Math.Max(startCount, endCount);
        this.totalNeeded = Math.Max(1, totalNeeded);
        ProgressBarFill.FillAmount = TargetFill;
        UpdateProgressText(ShownCount);
        CoinTarget.CoinType = coinType;
        CoinTarget.Priority = CoinTargetPriority;
        CoinTarget.CoinCollected.Add(OnCoinCollected);
        loadThumbnail?.Invoke(ThumbnailImage);
        ScheduleDismiss(LongestWaitSeconds);
    }

    public void UpdateProgressText(int shown) => ProgressText.Text = $"{shown} / {totalNeeded}";

    public void OnCoinCollected(int amount)
    {
        count += amount;
        UpdateProgressText(ShownCount);
        if (count < endCount)
            return;

        // Later coins of this type go to the next toast.
        CoinTarget.Priority = CoinTargetPriority - 1;
        ProgressComplete.IsActive = true;
        ScheduleDismiss(DismissDelaySeconds);
    }

    protected override void Update()
    {
        base.Update();
        var step = Clock.DeltaTime * FillPerSecond;
        ProgressBarFill.FillAmount += Math.Clamp(TargetFill - ProgressBarFill.FillAmount, -step, step);
    }
}
