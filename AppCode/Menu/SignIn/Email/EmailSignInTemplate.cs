/*
 * Builds the e-mail form on a page and returns its panel with the handlers bound. The controls
 * come first, because the panel requires them at construction, and the bindings come last, because
 * they need the finished panel. AddPassword follows the same order for a single password row.
 */
using Engine.Text;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Menu.Dialogs;

namespace PDLX.Menu.SignIn.Email;

internal static class EmailSignInTemplate
{
    private const float FieldHeight = 50f;

    public static EmailSignInPanel Add(SceneObject page)
    {
        var frame = page.AddPanel("Email account");

        // The account panel below is about as large, and its edge would look like a second frame.
        frame.Background.GetComponent<Image>()!.Color = Palette.Night;
        // The initializers run in the order written, so moving one of these lines also moves its
        // row or button.
        var view = page.AddComponent(
            new EmailSignInPanel
            {
                Title = frame.Title,
                EmailAddress = frame.Content.Cell(height: FieldHeight).AddTextField("Email address", ContentType.EmailAddress),
                Password = AddPassword(frame.Content.Cell(height: FieldHeight), "Password"),
                ConfirmPassword = AddPassword(frame.Content.Cell(height: FieldHeight), "Repeat password"),
                ErrorMessage = frame.Content.Cell(height: 22f).AddText("", Lettering.Body, Color.FromHex(0xFF6B7F)),
                GotoCreateAccountButton = frame.Content.Cell(height: 44f).AddButton("Create this account again"),
                GotoSignInButton = frame.AddPanelButton("I have an account"),
                ForgotPasswordButton = frame.AddPanelButton("Forgot password?"),
                ConfirmButton = frame.AddPanelButton("Create", ButtonStyle.Confirm),
            }
        );
        view.GotoSignInButton.Clicked.Bind(view.GotoSignIn);
        view.GotoCreateAccountButton.Clicked.Bind(view.GotoCreateAccount);
        view.ForgotPasswordButton.Clicked.Bind(view.ForgotPassword);
        view.ConfirmButton.Clicked.Bind(view.Submit);
        // Enter goes through Proceed, which may only move to the next empty field, whereas the
        // confirm button submits directly.
        view.EmailAddress.Input.Submitted.Bind(_ => view.Proceed());
        view.Password.Field.Input.Submitted.Bind(_ => view.Proceed());
        view.ConfirmPassword.Field.Input.Submitted.Bind(_ => view.Proceed());
        frame.CloseButton.Clicked.Bind(view.LeaveSignIn);
        return view;
    }

    private static PasswordField AddPassword(SceneObject row, string hint)
    {
        // The 96 on the right make room for two controls: the eye, 50 wide at offset 4, reaches to
        // 54, and the counter, 36 wide at offset 58, reaches to 94.
        var field = row.Fill(right: 96f).AddTextField(hint, ContentType.Password);
        var eye = row.Inside(Edge.Right, 50f, 44f, 4f).AddIconButton("eye");
        // Tab then moves from one text field to the next without stopping at the eye.
        eye.Button.IsTabStop = false;
        var view = row.AddComponent(
            new PasswordField
            {
                Field = field,
                LengthLabel = row.Inside(Edge.Right, 36f, FieldHeight, 58f)
                    .AddText("0", Lettering.Label, Palette.Steel, HorizontalAlignment.Center),
                EyeIcon = eye.Icon!,
            }
        );
        field.Input.MaskCharacter = '•';
        // The label's initial "0" fits the empty field; from then on each change updates it.
        field.Input.Changed.Bind(view.ShowLength);
        eye.Clicked.Bind(view.ToggleMask);
        return view;
    }
}
