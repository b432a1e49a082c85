/*
 * Builds the support form's scene objects and wires them to a SupportForm component. Build creates
 * a page of its own and stretches it, while Add works on a page that the caller provides. The
 * order in Add matters: the text fields come first because the component requires them, and the
 * buttons last because they bind to its methods.
 */
using Engine.UI.Controls;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Menu.Dialogs;

namespace PDLX.UserData.Support;

/// <summary>The form in which players write to the support. It is shown by activating it, and deactivates itself.</summary>
internal static class SupportFormTemplate
{
    public const string Address = "Support/Request";

    private const float FieldHeight = 50f;

    public static SceneObject Build()
    {
        var page = SceneObject.CreateUi("Support");
        page.Rect.Stretch();
        return Add(page).SceneObject;
    }

    /// <param name="page">A place that fills the window.</param>
    public static AppSupportManager Add(SceneObject page)
    {
        var frame = page.AddPanel("Contact support");
        page.AddComponent<GenericFocusableDialog>();

        var sender = frame.Content.Cell(height: FieldHeight).StackAcross(12f);
        var name = sender.Cell(0f, FieldHeight).AddTextField("Name", ContentType.Name);
        // The hint is only the first placeholder. SupportForm replaces it with the account's
        // address whenever it is enabled and finds one.
        var email = sender.Cell(0f, FieldHeight).AddTextField(SupportForm.EmailHint, ContentType.EmailAddress);
        var message = frame.Content.Cell(height: 190f).AddTextArea("What happened?");
        frame.Content.Cell().AddText("Your save game and the game's logs are attached to the request.", Lettering.Note, Palette.Steel);

        // The initializer runs before the outer AddComponent, so the status component is on the
        // page before the form is.
        var form = page.AddComponent(
            new SupportForm
            {
                NameField = name.Input,
                EmailField = email.Input,
                MessageField = message.Input,
                Status = page.AddComponent<DialogSupportStatusMessage>(),
            }
        );
        frame.Buttons.Cell(257f, 60f).AddButton("Privacy policy").Clicked.Bind(form.PrivacyPolicyClicked);
        frame.Buttons.Cell(257f, 60f).AddButton("Send", ButtonStyle.Confirm).Clicked.Bind(form.SubmitClicked);
        frame.CloseButton.Clicked.Bind(form.CancelClicked);
        return form;
    }
}
