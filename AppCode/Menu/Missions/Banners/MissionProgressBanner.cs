using System.Collections;
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Missions;

namespace PDLX.Menu.Missions.Banners;

/// <summary>Slides in from the side and fills its bar with the progress that a mission has made.</summary>
public sealed class MissionProgressBanner : Component
{
    private const float SlideSpeed = 3f;
    private const float SlideArrival = 0.02f;
    private const float FillAnimationDuration = 0.5f;
    private const float DisplayDuration = 3f;

    /// <summary>A horizontal pivot of 0 puts it out of view, and 1 fully in.</summary>
    public required RectTransform Container { get; init; }

    public required Label MissionTitleText { get; init; }

    public required Label ProgressText { get; init; }

    public required Image ProgressBar { get; init; }

    public required SceneObject CompletedOverlay { get; init; }

    /// <summary>Slides in, fills and stays for a while. Further progress on the mission fills again and extends the stay.</summary>
    public IEnumerator Present(MissionInstance mission, int previousProgress)
    {
        SetSlide(0f);
        MissionTitleText.Text = mission.Mission.Text;
        CompletedOverlay.IsActive = false;
        ShowProgress(mission, previousProgress);
        SceneObject.IsActive = true;
        StartRoutine(SlideTo(1f));
        yield return new WaitSeconds(1f / SlideSpeed);

        var shown = previousProgress;
        do
        {
            var from = shown;
            shown = mission.Progress;
            yield return Fill(mission, from, shown);
            var end = Clock.UnscaledTime + DisplayDuration;
            yield return new WaitUntil(() => Clock.UnscaledTime >= end || mission.Progress > shown);
        } while (mission.Progress > shown);
    }

    public IEnumerator SlideOut()
    {
        StopAllRoutines();
        yield return SlideTo(0f);
        SceneObject.IsActive = false;
    }

    private IEnumerator Fill(MissionInstance mission, int from, int to)
    {
        for (var passed = 0f; passed < FillAnimationDuration; passed += Clock.UnscaledDeltaTime)
        {
            ShowProgress(mission, float.Lerp(from, to, passed / FillAnimationDuration));
            yield return null;
        }

        ShowProgress(mission, to);
        CompletedOverlay.IsActive = to >= mission.Mission.RequiredProgress;
    }

    private void ShowProgress(MissionInstance mission, float progress)
    {
        var required = mission.Mission.RequiredProgress;
        ProgressBar.FillAmount = required < 1 ? 0f : Math.Min(1f, progress / required);
        ProgressText.Text = $"{MathF.Round(progress):N0} / {required:N0}";
    }

    private IEnumerator SlideTo(float target)
    {
        while (Math.Abs(Container.Pivot.X - target) > SlideArrival)
        {
            SetSlide(float.Lerp(Container.Pivot.X, target, Math.Min(1f, Clock.UnscaledDeltaTime * SlideSpeed)));
            yield return null;
        }

        SetSlide(target);
    }

    private void SetSlide(float pivot) => Container.Pivot = Container.Pivot with { X = pivot };
}
