using Engine.UI.Controls;
using Engine.UI.Graphics;

namespace PDLX.UserData.Support;

/// <summary>The form in which players write to the support.</summary>
public sealed class SupportForm : AppSupportManager
{
    /// <summary>Stands in the address field of a player without an email account.</summary>
    public const string EmailHint = "Email (optional)";

    public required TextInput MessageField { get; set; }

    public required TextInput EmailField { get; set; }

    public required TextInput NameField { get; set; }

    protected override void Start()
    {
        MessageField.Changed.Add(SetMessageTextValue);
        EmailField.Changed.Add(SetEmailTextValue);
        NameField.Changed.Add(SetNameTextValue);
    }

    /// <summary>The player may have signed in or out since the form was last open.</summary>
    protected override void OnEnabled()
    {
        (EmailField.Placeholder as Label)?.Text = AccountEmail ?? EmailHint;
        SetEmailTextValue(EmailField.Text);
    }

    protected override void SubmissionSuccessful()
    {
        base.SubmissionSuccessful();
        MessageField.Text = "";
        SetNameTextValue(NameField.Text);
        SetEmailTextValue(EmailField.Text);
    }
}
