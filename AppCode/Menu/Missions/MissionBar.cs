/*
 * Draws one mission, or an empty slot, from the state of its MissionInstance. Initialize stores
 * the mission and then redraws everything; RefreshDisplay and RefreshProgress can run again later,
 * because they read the stored mission. A click on the claim button ends in ClaimReward, which
 * leaves the claim itself to MissionsController. Bars are reused for other missions, so each
 * refresh has to set both the shown and the hidden state of a part.
 */
using Engine.Injection;
using Engine.UI;
using Engine.UI.Graphics;
using Lattix.Badges;
using Lattix.DependencyInjection;
using PDLX.Gameplay.Sounds;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Menu.Balances;
using PDLX.Missions;
using PDLX.Tips;

namespace PDLX.Menu.Missions;

/// <summary>One mission with its progress, rewards and claim button, or an empty slot.</summary>
public sealed class MissionBar : UiComponent, IInjectOnLoad
{
    private const float RestingScale = 0.9f;
    private const float ClaimedAlpha = 0.5f;

    /// <summary>
    /// Kept so that RefreshDisplay can redraw an empty bar without its caller.
    /// </summary>
    private string emptyText = "";

    public required ListRow Row { get; init; }

    public required Label Title { get; init; }

    public required Label EmptyText { get; init; }

    public required Label ProgressCurrent { get; init; }

    public required Label ProgressTotal { get; init; }

    public required RingGraphic ProgressRing { get; init; }

    public required DisplayedRewardContainer RewardGroup { get; init; }

    public required BadgeView BadgeView { get; init; }

    public required TipButton TipButton { get; init; }

    /// <summary>Everything that an empty bar lacks.</summary>
    public required CanvasGroup Details { get; init; }

    /// <summary>The numbers inside the ring.</summary>
    public required SceneObject Active { get; init; }

    /// <summary>Takes the place of the numbers.</summary>
    public required SceneObject Checkmark { get; init; }

    public required SceneObject ClaimButton { get; init; }

    public MissionInstance? MissionInstance { get; private set; }

    [InjectedProperty]
    private MissionsController Controller { get; set; } = null!;

    [InjectedProperty]
    private GeneralAudioManager GeneralAudio { get; set; } = null!;

    /// <param name="emptyText">Shown without a mission.</param>
    public void Initialize(MissionInstance? instance, string emptyText)
    {
        MissionInstance = instance;
        this.emptyText = emptyText;
        RefreshDisplay();
        InitializeBadge();
    }

    public void RefreshDisplay()
    {
        var instance = MissionInstance;
        SceneObject.Name = instance?.Mission.ID ?? "Empty";
        Row.IsClaimable = instance is { IsClaimable: true };
        // Full size marks a mission whose reward is still unclaimed, finished or not. Claimed and
        // empty bars rest at 0.9.
        Rect.SetShownOffset(Vector2.Zero, instance is { RewardClaimed: false } ? 1f : RestingScale);
        EmptyText.Text = instance is null ? emptyText : "";
        // Hides the whole mission part at once, so an empty bar may keep the old title, rewards
        // and ring values unseen.
        Details.SceneObject.IsActive = instance is not null;
        RefreshProgress();
        if (instance is not null)
            ShowMission(instance);
    }

    public void RefreshProgress()
    {
        if (MissionInstance is not { } instance)
            return;

        ProgressCurrent.Text = $"{instance.Progress:N0}";
        ProgressTotal.Text = $"{instance.Mission.RequiredProgress:N0}";
        ProgressRing.FillAmount = instance.GetCompletionPercentage();
    }

    public void InitializeBadge()
    {
        // Set before the early return, so that a reused bar which has become empty loses its
        // badge. Its old location then stays, but is not shown.
        BadgeView.SceneObject.IsActive = MissionInstance is { IsClaimable: true };
        if (MissionInstance is not { Mission: var mission })
            return;

        BadgeView.Location = Controller.GetMissionCompleteLeaf(mission.MissionType);
        BadgeView.ResetChildLocation(mission.ID);
    }

    public void ClaimReward()
    {
        // Checked again at the click, since the mission may have changed after the button was last
        // refreshed. The button has no click sound of its own, so both outcomes play one here.
        if (MissionInstance is not { IsClaimable: true } instance)
        {
            GeneralAudio.PlayErrorTone();
            return;
        }

        GeneralAudio.PlayRewardBundleClaimSound();
        // The coins start from the bar and not from its rewards, which the claim may hide.
        Controller.ClaimMissionReward(instance, SceneObject);
    }

    private void ShowMission(MissionInstance instance)
    {
        var mission = instance.Mission;
        Title.Text = mission.Text;
        RewardGroup.RefreshRewards(mission.Rewards);
        Details.Alpha = instance.RewardClaimed ? ClaimedAlpha : 1f;
        ProgressRing.Color = instance.IsCompleted ? Palette.GoLine : Palette.Amber;
        // The checkmark and the numbers share the ring's middle, so exactly one of them is active.
        Active.IsActive = !instance.IsCompleted;
        Checkmark.IsActive = instance.IsCompleted;
        ClaimButton.IsActive = instance.IsClaimable;
        TipButton.TipId = mission.TipId;
        // The tip shares the right end of the bar with the claim button, so it gives way while a
        // reward can be claimed. An empty TipId means no tip.
        TipButton.SceneObject.IsActive = mission.TipId.Length > 0 && !instance.IsClaimable;
    }
}
