namespace PDLX.Gameplay.Sounds;

/// <summary>Forwards requests for button and menu sounds to the registered controllers; silent without them.</summary>
public sealed class GeneralAudioManager
{
    /// <summary>The controller of the first scene, which persists.</summary>
    public GeneralAudioController? GeneralController { get; set; }

    /// <summary>The controller of the current menu scene; null during a race.</summary>
    public MenuAudioController? MenuController { get; set; }

    public void PlayNormalButtonClick() => GeneralController?.PlayNormalButtonClick();

    public void PlaySpendButtonClick() => GeneralController?.PlaySpendButtonClick();

    public void PlayCancelButtonClick() => GeneralController?.PlayCancelButtonClick();

    public void PlayErrorTone() => GeneralController?.PlayErrorTone();

    public void PlayRepairSound() => GeneralController?.PlayRepairSound();

    public void PlayRewardBundleClaimSound() => MenuController?.PlayRewardBundleClaimSound();

    public void PlayPartsSwapped() => MenuController?.PlayPartsSwapped();

    public void PlayPartsUpgradeSuccessful() => MenuController?.PlayPartsUpgradeSuccessful();

    public void PlaySponsorshipCardFlip() => MenuController?.PlaySponsorshipCardFlip();
}
