namespace PDLX.Gameplay.Sounds;

/// <summary>The sounds of buttons and menus. Silent while no scene brings any.</summary>
public sealed class GeneralAudioManager
{
    public void PlayNormalButtonClick()
    {
    }

    public void PlaySpendButtonClick()
    {
    }

    public void PlayCancelButtonClick()
    {
    }

    public void PlayErrorTone()
    {
    }

    public void PlayRepairSound()
    {
    }

    public void PlayRewardBundleClaimSound()
    {
    }

    public void PlayPartsSwapped()
    {
    }

    public void PlayPartsUpgradeSuccessful()
    {
    }

    public void PlaySponsorshipCardFlip()
    {
    }
}
