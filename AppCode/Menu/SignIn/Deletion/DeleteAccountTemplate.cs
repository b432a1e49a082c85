/*
 * Builds the five pages of the deletion dialog in one frame and connects their controls to a
 * DeleteAccountOverlay. The pages share the frame's content area, and the overlay decides which
 * one is active, starting with the warning whenever it is enabled. Wiring comes last, since the
 * handlers are methods of the overlay.
 */
using Engine.UI.Controls;
using Engine.UI.Layout;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Menu.Dialogs;

namespace PDLX.Menu.SignIn.Deletion;

internal static class DeleteAccountTemplate
{
    private const float FieldHeight = 50f;

    public static DeleteAccountOverlay Add(SceneObject place)
    {
        var frame = place.AddPanel("Delete your account");
        // Pages bring their own button rows, because the choices differ from page to page.
        frame.Buttons.IsActive = false;

        var warning = AddPage(
            "This deletes your account with all its cars, parts and currencies, in the cloud and on this device. It cannot be undone."
        );
        var (keep, proceed) = AddButtons(warning, "Keep my account", "Continue");

        // Takes the phrase from the constant that the overlay compares with, so the prompt and the
        // check can't drift apart.
        var confirmation = AddPage($"Type \"{DeleteAccountOverlay.DeleteAccountConfirmationString}\" to confirm.");
        var phrase = confirmation.Cell(height: FieldHeight).AddTextField("Confirmation");
        var email = confirmation.Cell(height: FieldHeight).AddTextField("Your email (optional)", ContentType.EmailAddress);
        var name = confirmation.Cell(height: FieldHeight).AddTextField("Your name (optional)", ContentType.Name);
        var (cancel, delete) = AddButtons(confirmation, "Cancel", "Delete for good");

        var success = AddPage("Your account and your game have been deleted. The game has to close now.");
        var quit = AddButton(AddButtonRow(success), "Quit");

        var failure = AddPage("Your account could not be deleted, and your game is as it was. Check your connection and try again.");
        var (help, close) = AddButtons(failure, "Help", "Close");

        // The deleting page gets no buttons, as the overlay can't be closed while it shows.
        var view = place.AddComponent(
            new DeleteAccountOverlay
            {
                WarningPage = warning,
                ConfirmationPage = confirmation,
                DeletingPage = AddPage("Deleting your account..."),
                SuccessPage = success,
                FailurePage = failure,
                EmailField = email.Input,
                NameField = name.Input,
                ConfirmationField = phrase.Input,
                DeleteAccountButton = delete.Button,
            }
        );
        // These all go through DismissOverlay, which picks the effect by page: it quits after a
        // deletion, does nothing during one, and otherwise closes. Binding one to Dismiss would
        // skip that choice.
        foreach (var wayOut in (GameButton[])[keep, cancel, quit, close, frame.CloseButton])
            wayOut.Clicked.Bind(view.DismissOverlay);
        proceed.Clicked.Bind(view.GoToPageTwo);
        phrase.Input.Changed.Bind(view.ConfirmationFieldUpdated);
        // The submitted text is ignored; DeleteAccount looks at the button's state, so submitting
        // a wrong phrase only shows the toast.
        phrase.Input.Submitted.Bind(_ => view.DeleteAccount());
        delete.Clicked.Bind(view.DeleteAccount);
        help.Clicked.Bind(view.OpenHelp);
        return view;

        SceneObject AddPage(string text)
        {
            var page = frame.Content.Cell().StackDown(12f);
            page.AddParagraph(text);
            return page;
        }
    }

    private static (GameButton Left, GameButton Right) AddButtons(SceneObject page, string left, string right)
    {
        var row = AddButtonRow(page);
        // Tuple elements are evaluated from left to right, so the left button is added to the row
        // first.
        return (AddButton(row, left), AddButton(row, right));
    }

    private static SceneObject AddButtonRow(SceneObject page) =>
        page.Cell().StackAcross(10f, Alignment.MiddleRight, new Padding(6, 6, 12, 0));

    private static GameButton AddButton(SceneObject row, string title) => row.Cell(257f, 56f).AddButton(title);
}
