/*
 * Fills in and submits a support request from the console. Build finds the persistent support
 * manager or creates it, presets the sender and wires each text control to the manager's setters,
 * so the manager holds the typed values and not the screen. Sending submits them, then pushes a
 * second screen that reads title and body from the status component on the manager's own object.
 */
using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.DesignConsole;
using Lattix.DesignConsole.Controls;
using Lattix.Support;
using PDLX.UserData.Support;

namespace PDLX.DesignConsole.Account;

/// <summary>Sends a support request without the game's form, and follows its status.</summary>
public sealed class SupportTicketScreen : CheatScreen
{
    private const string SenderName = "Support Ticket Screen";

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    /// <summary>
    /// Looked up in the scenes on each access instead of being cached, so a new instance of this
    /// screen finds the manager that an earlier one created.
    /// </summary>
    private static SupportTicketScreenSupportManager? Existing => World.Current.Scenes.Find<SupportTicketScreenSupportManager>();

    /// <summary>The manager outlives scenes and this screen, so that a request under way can finish.</summary>
    public static AppSupportManager CreateSupportTicketScreenSupportManager(IInstantiator instantiator)
    {
        var holder = World.Current.Scenes.Persistent.Create(nameof(SupportTicketScreenSupportManager));
        var support = instantiator.AddComponent<SupportTicketScreenSupportManager>(holder);
        // The status sits on the same object as the manager and so lives as long.
        // DisplayTicketMessage gets at the texts through this property.
        support.Status = holder.AddComponent<SupportTicketScreenStatusMessage>();
        return support;
    }

    /// <summary>Pushes a screen that follows the status of the latest request.</summary>
    public static void DisplayTicketMessage(DesignConsoleButtonControl.ButtonClickParameters click)
    {
        // The status object is looked up once, but its texts are read inside the lambdas, so an
        // answer that arrives later can still appear. With no manager, both texts are empty.
        var status = Existing?.Status as SupportTicketScreenStatusMessage;
        var screen = new DesignConsoleScreen();
        screen.AddText(() => status?.MessageTitle ?? "");
        screen.AddText(() => status?.MessageBody ?? "");
        click.Displayer.PushScreen(screen);
    }

    protected override void Build()
    {
        var support = Existing ?? CreateSupportTicketScreenSupportManager(DI);
        // A reused manager may hold earlier input, so name and email are preset on each build,
        // before the fields below read them.
        support.SetNameTextValue(SenderName);
        support.SetEmailTextValue(support.Settings.PlaceholderEmail);

        AddTextArea("", support.SetMessageTextValue);
        AddSpace();
        AddTextField("Name", support.NameValue, support.SetNameTextValue);
        AddSpace();
        AddTextField("Email", support.EmailValue, support.SetEmailTextValue);
        AddSpace();
        AddButton("Send", SendSupportTicket);

        void SendSupportTicket(DesignConsoleButtonControl.ButtonClickParameters click)
        {
            Log.D("sending support ticket from SupportTicketScreen.SendSupportTicket");
            support.SubmitClicked();
            DisplayTicketMessage(click);
        }
    }

    private sealed class SupportTicketScreenSupportManager : AppSupportManager;

    /// <summary>Keeps the latest status for the console to read.</summary>
    private sealed class SupportTicketScreenStatusMessage : AbstractSupportStatusMessage
    {
        public string MessageTitle { get; private set; } = "";

        public string MessageBody { get; private set; } = "";

        /// <summary>
        /// Show and Hide do nothing because the pushed screen reads the stored texts itself.
        /// </summary>
        public override void Show() { }

        public override void Hide() { }

        protected override void SetContentsInternal(string msgTitle, string msgBody, string confirmButtonText, bool useAffirmativeButton) =>
            (MessageTitle, MessageBody) = (msgTitle, msgBody);
    }
}
