/*
 * Shows one mission at a time. Initialize fills in the texts and starts the Fill routine, which
 * takes bar and number from the earlier progress to the present one through ShowProgress.
 * FillAnimationComplete turns true at the routine's end, so other code can wait for it; Container
 * is just held here, not moved.
 */
using System.Collections;
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Missions;

namespace PDLX.Menu.Missions.Banners;

/// <summary>Fills its bar with the progress that a mission has made.</summary>
public sealed class MissionProgressBanner : Component
{
    private const float FillAnimationDuration = 0.5f;

    private Routine? fill;

    /// <summary>A horizontal pivot of 0 puts it out of view, and 1 fully in.</summary>
    public required RectTransform Container { get; init; }

    public required Label MissionTitleText { get; init; }

    public required Label ProgressText { get; init; }

    public required Label ProgressMaxText { get; init; }

    public required Image ProgressBar { get; init; }

    public required SceneObject CompletedOverlay { get; init; }

    [NotSerialized]
    public MissionInstance? MissionInstance { get; private set; }

    public bool FillAnimationComplete { get; private set; }

    /// <param name="delay">Seconds until the bar starts to fill.</param>
    public void Initialize(MissionInstance mission, int previousProgress, float delay)
    {
        // A routine still running from an earlier call would go on writing to the same bar.
        fill?.Stop();
        MissionInstance = mission;
        FillAnimationComplete = false;
        MissionTitleText.Text = mission.Mission.Text;
        ProgressMaxText.Text = $"{mission.Mission.RequiredProgress:N0}";
        CompletedOverlay.IsActive = false;
        fill = StartRoutine(Fill(previousProgress, mission.Progress, mission.Mission.RequiredProgress, delay));
    }

    private IEnumerator Fill(int from, int to, int required, float delay)
    {
        ShowProgress(from, required);
        yield return new WaitSeconds(delay);
        // Halfway, at 0.25 of 0.5 seconds, going from 2 to 6 of 10 shows 4 and a bar of 0.4.
        for (var passed = 0f; passed < FillAnimationDuration; passed += Clock.UnscaledDeltaTime)
        {
            ShowProgress(float.Lerp(from, to, passed / FillAnimationDuration), required);
            yield return null;
        }

        // The loop ends before it has drawn the final value, so it is set exactly here.
        ShowProgress(to, required);
        CompletedOverlay.IsActive = to >= required;
        FillAnimationComplete = true;
    }

    private void ShowProgress(float progress, int required)
    {
        // A mission that requires nothing gets an empty bar instead of a division by zero. With 12
        // of 10 the bar stops at full, while the text still says 12.
        ProgressBar.FillAmount = required < 1 ? 0f : Math.Min(1f, progress / required);
        ProgressText.Text = $"{MathF.Round(progress):N0}";
    }
}
