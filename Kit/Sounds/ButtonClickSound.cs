using Engine.UI;
using Engine.UI.Controls;

namespace PDLX.Kit.Sounds;

/// <summary>Plays a sound when the button, dropdown or toggle on its object is used.</summary>
public sealed class ButtonClickSound : Component
{
    private UiEvent? clicked;
    private Toggle? toggle;

    public enum ButtonSoundType
    {
        Normal = 0,
        Spend = 1,
        Cancel = 2,
        Error = 3,
        Silent = 4,
    }

    public ButtonSoundType ClickType { get; set; }

    /// <summary>
    /// Looked up at each click, so that controls that were created without services are heard too. The click may already
    /// have removed the control from its scene.
    /// </summary>
    private static IButtonSounds? Speaker => Engine.Frames.World.Current.Scenes.Persistent.FindAll<IButtonSounds>().FirstOrDefault();

    protected override void OnCreated()
    {
        clicked = GetComponent<Button>()?.Clicked ?? GetComponent<Dropdown>()?.Clicked;
        toggle = clicked is null ? GetComponent<Toggle>() : null;
    }

    protected override void OnEnabled()
    {
        clicked?.Add(PlayClick);
        toggle?.Changed.Add(OnToggled);
    }

    protected override void OnDisabled()
    {
        clicked?.Remove(PlayClick);
        toggle?.Changed.Remove(OnToggled);
    }

    /// <summary>In a toggle group, only the toggle that turns on plays the sound.</summary>
    private void OnToggled(bool isOn)
    {
        if (isOn || toggle!.Group is not { } group || !group.ActiveToggles.Any())
            PlayClick();
    }

    private void PlayClick()
    {
        switch (ClickType)
        {
            case ButtonSoundType.Normal:
                Speaker?.PlayNormalButtonClick();
                break;
            case ButtonSoundType.Spend:
                Speaker?.PlaySpendButtonClick();
                break;
            case ButtonSoundType.Cancel:
                Speaker?.PlayCancelButtonClick();
                break;
            case ButtonSoundType.Error:
                Speaker?.PlayErrorTone();
                break;
        }
    }
}
