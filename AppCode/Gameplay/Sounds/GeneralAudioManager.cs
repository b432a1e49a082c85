namespace PDLX.Gameplay.Sounds;

/// <summary>The sounds of buttons and menus. Silent while no scene brings any.</summary>
public sealed class GeneralAudioManager
{
    public void PlayNormalButtonClick() => throw new NotImplementedException();

    public void PlaySpendButtonClick() => throw new NotImplementedException();

    public void PlayCancelButtonClick() => throw new NotImplementedException();

    public void PlayErrorTone() => throw new NotImplementedException();

    public void PlayRepairSound() => throw new NotImplementedException();

    public void PlayRewardBundleClaimSound() => throw new NotImplementedException();

    public void PlayPartsSwapped() => throw new NotImplementedException();

    public void PlayPartsUpgradeSuccessful() => throw new NotImplementedException();

    public void PlaySponsorshipCardFlip() => throw new NotImplementedException();
}
