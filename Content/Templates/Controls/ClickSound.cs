/*
 * Plays a menu sound when the Button or Toggle on the same object is used. The handlers are added
 * on enabling and removed on disabling, so both lists must name the same ones or a sound would
 * double.
 */
using Engine.Frames;
using Engine.UI;
using Engine.UI.Controls;
using PDLX.Content.Sounds;

namespace PDLX.Content.Templates.Controls;

public enum ClickKind
{
    Normal,
    Spend,
    Cancel,
    Error,
    Silent,
}

/// <summary>Lets a button or switch be heard.</summary>
public sealed class ClickSound : UiComponent
{
    public ClickKind Kind { get; set; }

    public static void Play(World world, ClickKind kind)
    {
        // Normal plays Menu/Click; other audible kinds use their own name, as Spend plays
        // Menu/Spend, so renaming a value changes the sound it asks for.
        if (kind != ClickKind.Silent)
            MenuSpeaker.Play(world, kind == ClickKind.Normal ? "Menu/Click" : $"Menu/{kind}");
    }

    protected override void OnEnabled()
    {
        GetComponent<Button>()?.Clicked.Add(Play);
        GetComponent<Toggle>()?.Changed.Add(OnSwitched);
    }

    protected override void OnDisabled()
    {
        GetComponent<Button>()?.Clicked.Remove(Play);
        GetComponent<Toggle>()?.Changed.Remove(OnSwitched);
    }

    private void Play() => Play(World, Kind);

    /// <summary>Of a group only the one that is chosen is heard.</summary>
    private void OnSwitched(bool isOn)
    {
        if (isOn || GetComponent<Toggle>()!.Group is null)
            Play();
    }
}
