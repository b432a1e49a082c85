using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.DesignConsole;
using Lattix.Support;
using PDLX.UserData.Support;

namespace PDLX.DesignConsole.Account;

/// <summary>Sends a support request without the game's form, and follows its status.</summary>
public sealed class SupportTicketScreen : CheatScreen
{
    private const string SenderName = "Support Ticket Screen";

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    protected override void Build()
    {
        var support = World.Current.Scenes.Find<SupportTicketScreenSupportManager>() ?? CreateSupportManager();
        support.SetNameTextValue(SenderName);
        support.SetEmailTextValue(support.Settings.PlaceholderEmail);

        AddTextArea("", support.SetMessageTextValue);
        AddSpace();
        AddTextField("Name", support.NameValue, support.SetNameTextValue);
        AddSpace();
        AddTextField("Email", support.EmailValue, support.SetEmailTextValue);
        AddSpace();
        AddScreenButton("Send", () => SendSupportTicket(support));
    }

    private static DesignConsoleScreen SendSupportTicket(SupportManager support)
    {
        Log.D("sending support ticket from SupportTicketScreen.SendSupportTicket");
        support.SubmitClicked();

        var status = (SupportTicketScreenStatusMessage)support.Status;
        var screen = new DesignConsoleScreen();
        screen.AddText(() => status.MessageTitle);
        screen.AddText(() => status.MessageBody);
        return screen;
    }

    /// <summary>It outlives scenes and this screen, so that a request under way can finish.</summary>
    private SupportTicketScreenSupportManager CreateSupportManager()
    {
        var holder = World.Current.Scenes.Persistent.Create(nameof(SupportTicketScreenSupportManager));
        var support = DI.AddComponent<SupportTicketScreenSupportManager>(holder);
        support.Status = holder.AddComponent<SupportTicketScreenStatusMessage>();
        return support;
    }

    private sealed class SupportTicketScreenSupportManager : AppSupportManager;

    /// <summary>Keeps the latest status for the console to read.</summary>
    private sealed class SupportTicketScreenStatusMessage : AbstractSupportStatusMessage
    {
        public string MessageTitle { get; private set; } = "";

        public string MessageBody { get; private set; } = "";

        public override void Show() { }

        public override void Hide() { }

        protected override void SetContentsInternal(string msgTitle, string msgBody, string confirmButtonText, bool useAffirmativeButton) =>
            (MessageTitle, MessageBody) = (msgTitle, msgBody);
    }
}
