/*
 * Switches one input between masked and plain text and keeps the eye icon and the length counter
 * in step. The input's content type is itself the record of the state, so there is no separate
 * flag to maintain.
 */
using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Icons;

namespace PDLX.Menu.SignIn.Email;

/// <summary>A masked text field that counts its characters, with a button that reveals them.</summary>
public sealed class PasswordField : Component
{
    public required TextField Field { get; init; }

    public required Label LengthLabel { get; init; }

    public required Image EyeIcon { get; init; }

    public void ToggleMask() => SetMasked(Field.Input.ContentType != ContentType.Password);

    public void SetMasked(bool isMasked)
    {
        Field.Input.ContentType = isMasked ? ContentType.Password : ContentType.Standard;
        Field.Input.RefreshLabel();
        EyeIcon.Sprite = GameIcons.Find(isMasked ? "eye" : "eyeCrossed");
    }

    public void ShowLength(string password)
    {
        LengthLabel.Text = $"{password.Length}";
        // A password of exactly the minimum length already gets the second colour, matching the
        // check for new accounts.
        LengthLabel.Color = password.Length < EmailSignInPanel.MinPasswordLength ? Palette.Steel : Palette.GoLine;
    }
}
