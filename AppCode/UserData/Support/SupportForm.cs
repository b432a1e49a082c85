using Engine.UI.Controls;
using Engine.UI.Graphics;

namespace PDLX.UserData.Support;

/// <summary>The form in which players write to the support.</summary>
public sealed class SupportForm : AppSupportManager
{
    public required TextInput MessageField { get; set; }

    public required TextInput EmailField { get; set; }

    public required TextInput NameField { get; set; }

    protected override void Start()
    {
        MessageField.Changed.Add(SetMessageTextValue);
        EmailField.Changed.Add(SetEmailTextValue);
        NameField.Changed.Add(SetNameTextValue);
        if (AccountEmail is { } email)
            (EmailField.Placeholder as Label)?.Text = email;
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
