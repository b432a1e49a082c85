/*
 * Wires the identity endpoints to Accounts, DeviceSession, CustomTokens and AccountMails. Sign-up
 * and sign-in turn a credential into an account and start a session. Most other calls bring a
 * refresh token, which is resumed into a session before the work is done. Nothing is kept in
 * fields: a request's state lives in its database transaction and in the objects made for it.
 */
using Lattix.Util.Net.Services.Authentication;
using static Lattix.Util.Net.Services.Authentication.IdentityProtocol;

namespace PDLX.Server.Identity;

/// <summary>Signs players in and issues their tokens. Its callers prove themselves with a credential or their device's refresh token.</summary>
public sealed class IdentityService : ILocalService
{
    public string ID => ServiceID;

    public void Configure(ServiceBuilder service)
    {
        // Accounts.Schema stands first, as the tables after it refer to accounts.
        service.Migrate(Accounts.Schema + DeviceSession.Schema + AccountMails.Schema);
        service.Migrate(CustomTokens.Schema);
        // Deletes one row only; identities, sessions, mail codes and custom tokens follow through
        // their ON DELETE CASCADE. A new table with account data needs the same clause.
        service.OnPlayerDeleted(static (context, player) => context.Db.Execute($"DELETE FROM accounts WHERE id = {player}"));

        // The mails are files, which no cascade reaches. The mailbox finds them by the account at
        // the end of their names.
        service.OnPlayerDeleted((_, player) => service.Environment.Mailbox.Erase(player));
        var mails = new AccountMails(service.Environment.Mailbox, service.Host);
        AccountMails.AddPages(service);
        // A missing credential is allowed here and creates an anonymous account, whereas signing
        // in requires one.
        Add(SignUp, static (request, call) => DeviceSession.Start(request, new Accounts(request).Create(call.Credential)).Describe());
        Add(SignIn, static (request, call) => DeviceSession.Start(request, FindAccount(request, Require(call.Credential))).Describe());
        Add(Providers, static (request, call) => ListProviders(new Accounts(request), call.Email));
        // Normalizes first, because the address is then compared and stored as it is given.
        Add(SendPasswordReset, (request, call) => mails.SendPasswordReset(request, Accounts.NormalizeEmail(call.Email)));

        // Changes nothing: resuming the session and describing it already gives the device a new
        // ID token.
        AddUpdate(Refresh, static (_, _, _) => { });
        AddUpdate(Reauthenticate, ProveIdentity);
        AddUpdate(Link, LinkIdentity);
        AddUpdate(Unlink, static (accounts, session, call) => accounts.Unlink(session.Account, call.ProviderId));
        AddUpdate(UpdateProfile, static (accounts, session, call) => accounts.SetDisplayName(session.Account, call.DisplayName));
        AddUpdate(UpdatePassword, ChangePassword);
        AddAction(SendEmailVerification, (request, session) => mails.SendVerification(request, session.Describe().Account));
        AddAction(SignOut, static (_, session) => session.End());
        AddAction(Delete, DeleteAccount);

        // Anonymous calls are allowed because the proof is in the body, as a credential or a
        // refresh token. Each handler has to check it.
        void Add(string endpoint, Func<ServiceRequest, Call, object> handle) =>
            service.Post(endpoint).AllowAnonymous().Handle(request => handle(request, request.Body<Call>()));

        // Changes the signed-in account, and answers with its details and a new ID token.
        void AddUpdate(string endpoint, Action<Accounts, DeviceSession, Call> update) =>
            Add(
                endpoint,
                (request, call) =>
                {
                    // Throws for an unknown token, so the update does not run without a valid
                    // session. The description comes last and therefore shows the change, such as
                    // a new display name.
                    var session = DeviceSession.Resume(request, call.RefreshToken);
                    update(new Accounts(request), session, call);
                    return session.Describe();
                }
            );

        // For calls that answer without account details. After SignOut and Delete there is no
        // session left to describe.
        void AddAction(string endpoint, Action<ServiceRequest, DeviceSession> act) =>
            service
                .Post(endpoint)
                .AllowAnonymous()
                .Handle(request => act(request, DeviceSession.Resume(request, request.Body<Call>().RefreshToken)));
    }

    private static BackendCredential Require(BackendCredential? credential) =>
        credential ?? throw RefusalException.Invalid("The credential is missing.");

    /// <summary>
    /// Custom tokens must branch off here, since Accounts refuses their provider as invalid.
    /// Spending one deletes it, so a second sign-in with it fails.
    /// </summary>
    private static string FindAccount(ServiceContext context, BackendCredential credential) =>
        credential.Provider == BackendProviderIds.Custom
            ? CustomTokens.Spend(context, credential.Secret)
            : FindOrCreate(new Accounts(context), credential);

    /// <summary>A game service's player gets an account at the first sign-in; an e-mail account has to be created.</summary>
    private static string FindOrCreate(Accounts accounts, BackendCredential credential) =>
        accounts.Verify(credential)
        ?? (
            credential.Provider == BackendProviderIds.Email
                ? throw new RefusalException(AuthErrorCodes.UserNotFound, "There is no account with this email address.")
                : accounts.Create(credential)
        );

    /// <summary>
    /// An unknown address gives an empty list and no refusal: FindByEmail returns null, and no
    /// identity matches a null account.
    /// </summary>
    private static ProviderList ListProviders(Accounts accounts, string? email) =>
        new(accounts.GetProviders(accounts.FindByEmail(Accounts.NormalizeEmail(email))));

    private static void ProveIdentity(Accounts accounts, DeviceSession session, Call call)
    {
        // An identity that no account has gives null, which is a mismatch as well. A wrong
        // password is refused earlier, inside Verify.
        if (accounts.Verify(Require(call.Credential)) != session.Account)
            throw new RefusalException(AuthErrorCodes.UserMismatch, "This sign-in belongs to another account.");

        session.MarkRecent();
    }

    private static void LinkIdentity(Accounts accounts, DeviceSession session, Call call)
    {
        // Must be read before linking, after which the count is at least one.
        var isFirstIdentity = accounts.GetProviders(session.Account).Count == 0;
        accounts.Link(session.Account, Require(call.Credential));
        // An anonymous account is exempt from the recent sign-in check, but loses that with its
        // first identity. Without this, a player who signed in yesterday and links an email
        // address now would at once be asked to sign in again. Further identities leave the time
        // alone.
        if (isFirstIdentity)
            session.MarkRecent();
    }

    private static void ChangePassword(Accounts accounts, DeviceSession session, Call call)
    {
        // Comes first, so that an old session is refused before the password changes. Other
        // devices are signed out only once the new password has been accepted.
        session.RequireRecentLogin();
        accounts.SetPassword(session.Account, call.Password);
        session.EndOthers();
    }

    private static void DeleteAccount(ServiceRequest request, DeviceSession session)
    {
        // Guards the deletion, but lets anonymous players through, who have no identity to sign in
        // with again.
        session.RequireRecentLogin();
        request.DeletePlayer(session.Account);
    }
}
