/*
 * Switches its scene object on and off and writes three texts into its labels; hiding also blanks
 * them.
 */
using Engine.UI.Graphics;

namespace Lattix.Support;

/// <summary>Shows the message in labels of its own object.</summary>
public sealed class UISupportStatusMessage : AbstractSupportStatusMessage
{
    public required Label Title { get; init; }

    public required Label Body { get; init; }

    public required Label ButtonText { get; init; }

    public override void Show() => SceneObject.IsActive = true;

    public override void Hide()
    {
        SceneObject.IsActive = false;
        // Empties the labels, so that old text does not reappear if Show runs before new contents
        // are set.
        SetContentsInternal("", "", "", useAffirmativeButton: true);
    }

    protected override void SetContentsInternal(string msgTitle, string msgBody, string confirmButtonText, bool useAffirmativeButton) =>
        (Title.Text, Body.Text, ButtonText.Text) = (msgTitle, msgBody, confirmButtonText);
}
