/*
 * Copies the name and the level into two labels at the moment of the call. It does not listen for
 * changes, so an owner calls SetLocalUserInfo again, or sets the flag for one update at start.
 */
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using PDLX.SaveData;

namespace PDLX.Menu.SignIn;

/// <summary>Shows the local player's name and level.</summary>
public sealed class PlayerSectionDisplay : Component, IInjectOnLoad
{
    public required Label UsernameField { get; init; }

    public required Label LevelField { get; init; }

    public bool ApplyLocalUserInfoOnStart { get; init; }

    [InjectedProperty]
    private PlayerManager PlayerManager { get; set; } = null!;

    public void SetLocalUserInfo()
    {
        // A null name and an empty one both fall back to "Player".
        UsernameField.Text = PlayerManager.PlayerName is { Length: > 0 } name ? name : "Player";
        LevelField.Text = $"Level {PlayerManager.Level}";
    }

    protected override void Start()
    {
        if (ApplyLocalUserInfoOnStart)
            SetLocalUserInfo();
    }
}
