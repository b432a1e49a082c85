/*
 * Binds one mission instance to the card's labels, bar, overlay and claim button. Initialize
 * stores the instance and RefreshDisplay copies its state into the controls; ClaimReward hands it
 * to the missions controller and then copies again. The card does not listen for changes, so code
 * that alters the progress has to call RefreshDisplay.
 */
using Engine.Injection;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Lattix.Badges;
using Lattix.DependencyInjection;
using Lattix.Saving;
using PDLX.Missions;

namespace PDLX.Menu.Missions;

/// <summary>One seasonal mission as an upright card, with its rewards in words.</summary>
public sealed class SeasonalMissionCard : Component, IInjectOnLoad
{
    public required Label MissionTitleText { get; init; }

    public required Label ProgressText { get; init; }

    public required Label ProgressMaxText { get; init; }

    public required Label RewardsText { get; init; }

    public required Image ProgressBar { get; init; }

    public required SceneObject CompletedOverlay { get; init; }

    public required SceneObject ClaimedBadge { get; init; }

    public required Button ClaimButton { get; init; }

    public required BadgeView BadgeView { get; init; }

    [NotSerialized]
    public MissionInstance? MissionInstance { get; private set; }

    [InjectedProperty]
    private RewardDataContext Context { get; set; } = null!;

    [InjectedProperty]
    private MissionsController Controller { get; set; } = null!;

    public void Initialize(MissionInstance instance)
    {
        MissionInstance = instance;
        RefreshDisplay();
        // The mission's ID selects the badge's child location, so this has to run again whenever
        // the card gets another mission.
        BadgeView.ResetChildLocation(instance.Mission.ID);
    }

    public void RefreshDisplay()
    {
        // Until Initialize has run there is no instance, and the controls keep what they were
        // built with.
        if (MissionInstance is not { Mission: var mission } instance)
            return;

        MissionTitleText.Text = mission.Text;
        ProgressText.Text = $"{instance.Progress:N0}";
        ProgressMaxText.Text = $"{mission.RequiredProgress:N0}";
        // Two rewards give two texts joined by a comma without a space; no rewards give an empty
        // text.
        RewardsText.Text = string.Join(',', mission.Rewards.Select(entry => entry.GetDisplayString(Context, includeQuantity: true)));
        ProgressBar.FillAmount = instance.GetCompletionPercentage();
        CompletedOverlay.IsActive = instance.IsCompleted;
        ClaimButton.IsInteractable = instance.IsClaimable;
        ClaimedBadge.IsActive = instance.RewardClaimed;
    }

    public void ClaimReward()
    {
        if (MissionInstance is not { } instance)
            return;

        Controller.ClaimMissionReward(instance, RewardsText.SceneObject);
        // The controller may have changed the claim state, so the button and the claimed badge are
        // read anew.
        RefreshDisplay();
    }
}
