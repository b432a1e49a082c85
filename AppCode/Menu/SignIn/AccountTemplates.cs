/*
 * Builds the account window in code and wires its buttons to the panel components. Add creates the
 * settings page, then the sign-in, deletion and email panels, each in its own area filling the
 * same window. Handlers are bound after their component exists, because they are its methods.
 */
using Engine.Text;
using Lattix.Saving.Identities;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Menu.Dialogs;
using PDLX.Menu.SignIn.Deletion;
using PDLX.Menu.SignIn.Email;
using PDLX.Screens;

namespace PDLX.Menu.SignIn;

/// <summary>The account settings and the panels that open over them.</summary>
internal static class AccountTemplates
{
    public const string Address = "Menu/Account";

    private const float ButtonHeight = 56f;

    public static SceneObject Build() => ScreenEntry.Alone(static page => Add(page));

    /// <summary>
    /// Goes on to the sign-in panel at once, so the sample shows that panel in its default mode.
    /// </summary>
    public static void Sample(ScreenStage stage) => stage.Open<AccountSettingsPanel>().AccountClicked();

    /// <param name="window">Takes the panels, which are closed at first.</param>
    public static AccountSettingsPanel Add(SceneObject window)
    {
        var page = window.Fill();
        var frame = page.AddPanel("Account settings");
        frame.Content.AddParagraph("An account keeps your game safe. An email account also carries it to your other devices.");
        // Both panels get their own area of the window instead of a place inside this page:
        // AccountSettingsPanel.Show can open the sign-in panel without activating the settings
        // page.
        var view = page.AddComponent(
            new AccountSettingsPanel
            {
                AccountPanel = AddSignInPanel(window.Fill()),
                DeleteAccountPanel = DeleteAccountTemplate.Add(window.Fill()),
            }
        );
        frame.AddPanelButton("Delete account").Clicked.Bind(view.DeleteAccountClicked);
        frame.AddPanelButton("My account", ButtonStyle.Confirm).Clicked.Bind(view.AccountClicked);
        frame.CloseButton.Clicked.Bind(view.Dismiss);
        // The host sits on the window itself, so it doesn't depend on the settings page being
        // active.
        window.AddComponent(new EmailPanelHost { Panel = EmailSignInTemplate.Add(window.Fill()) });
        return view;
    }

    private static SignInPanel AddSignInPanel(SceneObject page)
    {
        var frame = page.AddPanel("Account");
        // The sign-in methods and the sign-out button stand in the content column, so the frame's
        // own button row isn't needed.
        frame.Buttons.IsActive = false;
        var player = AddPlayerSection(frame.Content.Cell(height: 64f));
        var explanation = frame.Content.AddParagraph("");
        // The buttons are built whichever providers AccountServices has registered. Only the email
        // method allows swapping the account.
        SignInButton[] methods =
        [
            AddMethod(frame.Content, IdentityProviderEmailPassword.Key, "inbox", allowsSwap: true),
            AddMethod(frame.Content, IdentityProviderPlayGames.Key, "play", allowsSwap: false),
            AddMethod(frame.Content, IdentityProviderGameCenter.Key, "play", allowsSwap: false),
        ];
        var signOut = frame.Content.Cell(height: ButtonHeight).AddButton("Sign Out", icon: "leave");
        var view = page.AddComponent(
            new SignInPanel
            {
                Title = frame.Title,
                PlayerSection = player,
                Explanation = explanation,
                MethodButtons = methods,
                SignOutButton = signOut.SceneObject,
            }
        );
        // Each button passes its own SignInButton, so the one SignIn handler can tell which
        // provider was chosen.
        foreach (var method in methods)
            method.Button.Clicked.Bind(view.SignIn, method);
        signOut.Clicked.Bind(view.SignOut);
        frame.CloseButton.Clicked.Bind(view.Dismiss);
        return view;
    }

    private static PlayerSectionDisplay AddPlayerSection(SceneObject row)
    {
        row.AddSurface(Surfaces.Chip, leans: true);
        row.Inside(Edge.Left, 32f, 32f, 22f).AddIcon("person");
        // The level field takes 110 units at an inset of 24, so 134 from the right edge; the name
        // stops at 140 and can't run into it. Rich text is off so that markup in a player's name
        // shows as plain characters.
        return row.AddComponent(
            new PlayerSectionDisplay
            {
                UsernameField = row.Fill(left: 68f, right: 140f)
                    .AddText("", Lettering.Value with { IsRich = false, Wraps = false, AutoSize = (13f, 20f) }),
                LevelField = row.Inside(Edge.Right, 110f, 32f, 24f).AddText("", Lettering.Value, Palette.Amber, HorizontalAlignment.Right),
            }
        );
    }

    private static SignInButton AddMethod(SceneObject column, string providerKey, string icon, bool allowsSwap)
    {
        var place = column.Cell(height: ButtonHeight);
        // The provider key serves twice: as the caption the button is built with, and as the key
        // that SignInButton carries for the sign-in.
        return place.AddComponent(
            new SignInButton
            {
                Button = place.AddButton(providerKey, icon: icon),
                IdentityProviderKey = providerKey,
                AllowSwapAccount = allowsSwap,
            }
        );
    }
}
