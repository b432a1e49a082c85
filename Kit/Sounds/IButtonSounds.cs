namespace PDLX.Kit.Sounds;

/// <summary>Plays the sounds of pressed controls. Implemented by a component of the persistent scene.</summary>
public interface IButtonSounds
{
    void PlayNormalButtonClick();

    void PlaySpendButtonClick();

    void PlayCancelButtonClick();

    void PlayErrorTone();
}
