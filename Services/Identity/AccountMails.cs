/*
 * Lets players reset a password or verify an address through links sent by mail. A Send method
 * stores the digest of a fresh secret in mail_codes and hands the link with the secret itself to
 * the mailbox. When the link is opened, the page's handler looks the code up again with FindCode,
 * does its work through Accounts and then calls Spend. The page path is stored with each code, so
 * a link for one page does not open the other.
 */
using System.Net;
using Lattix.Util.Net.Services.Authentication;
using PDLX.Server.Website;

namespace PDLX.Server.Identity;

/// <summary>The mails that reset a password or verify an address, and the pages that their links open. A link works once, for an hour.</summary>
internal sealed class AccountMails(Mailbox mailbox, string host)
{
    /// <summary>
    /// Holds the digest only, so the secret of a link cannot be read back from this table. The rows
    /// depend on accounts, whose schema has to be declared as well.
    /// </summary>
    public const string Schema = """
        CREATE TABLE mail_codes (
            digest TEXT PRIMARY KEY,
            page TEXT NOT NULL,
            account TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
            email TEXT NOT NULL,
            expires_at INTEGER NOT NULL
        );
        """;

    private const string ResetPage = "/reset-password";
    private const string VerifyPage = "/verify-email";

    /// <summary>Whoever meets this limit has that many links that work, also if somebody else has asked for them.</summary>
    private const int MaxOpenLinks = 20;

    /// <summary>
    /// Added to the time of sending: a link sent at 12:00 is refused from 13:00 on, as FindCode
    /// wants expires_at to be later than now.
    /// </summary>
    private static readonly TimeSpan LinkLifetime = TimeSpan.FromHours(1);

    private static IResult ExpiredPage => WebPage.Show("<h1>This link has expired</h1><p>Please ask for a new one in the game.</p>");

    /// <summary>
    /// Opening the reset link only shows the form; the password changes with the POST to the same
    /// path. Both look the code up in the query string, so the form has to be submitted with the
    /// code still in its address.
    /// </summary>
    public static void AddPages(ServiceBuilder service)
    {
        service
            .Get(ResetPage)
            .AllowBrowsers()
            .Handle(static request => FindCode(request, ResetPage) is { } code ? ShowResetForm(code, "") : ExpiredPage);
        service.Post(ResetPage).AllowBrowsers().Handle(ResetPassword);
        service.Get(VerifyPage).AllowBrowsers().Handle(VerifyEmail);
    }

    /// <summary>
    /// Expects an address that NormalizeEmail has already put in lower case, because FindByEmail
    /// compares it exactly.
    /// </summary>
    public object SendPasswordReset(ServiceRequest request, string email)
    {
        var account =
            new Accounts(request).FindByEmail(email)
            ?? throw new RefusalException(AuthErrorCodes.UserNotFound, "There is no account with this email address.");
        Send(request, new Code(account, email), ResetPage, "Reset your password", "Open this link to choose a new password:");
        return new { email };
    }

    /// <summary>
    /// An account without an email identity has a null address here, which NormalizeEmail refuses
    /// before anything is stored or sent.
    /// </summary>
    public void SendVerification(ServiceRequest request, IdentityProtocol.Account account) =>
        Send(
            request,
            new Code(account.UserId, Accounts.NormalizeEmail(account.Email)),
            VerifyPage,
            "Verify your address",
            "Open this link to verify it:"
        );

    private static IResult ResetPassword(ServiceRequest request)
    {
        if (FindCode(request, ResetPage) is not { } code)
            return ExpiredPage;

        // A refused password leaves the code unspent, so the player can try again with the same
        // link. Catching the refusal is possible because SetPassword throws before it has changed
        // a row.
        try
        {
            new Accounts(request).SetPassword(code.Account, request.Form["password"]);
        }
        catch (RefusalException refusal)
        {
            return ShowResetForm(code, refusal.Message);
        }

        // Signs out every device, unlike a password change in the game, which keeps the device
        // that asked for it.
        DeviceSession.EndAll(request, code.Account);
        Spend(request, code, ResetPage);
        return WebPage.Show("<h1>Password changed</h1><p>You can now sign in with it in the game.</p>");
    }

    private static IResult VerifyEmail(ServiceRequest request)
    {
        if (FindCode(request, VerifyPage) is not { } code)
            return ExpiredPage;

        // Goes by the address in the code; FindCode has just checked that it still belongs to the
        // code's account.
        new Accounts(request).MarkEmailVerified(code.Email);
        Spend(request, code, VerifyPage);
        return WebPage.Show("<h1>Address verified</h1><p>Thank you.</p>");
    }

    /// <summary>
    /// Serves both the first view, with no mistake, and the view after a refusal. The address is
    /// encoded because a valid one may hold characters that mean something in HTML, such as an
    /// ampersand.
    /// </summary>
    private static IResult ShowResetForm(Code code, string mistake) =>
        WebPage.Show(
            WebPage.Read("templates.reset-password")!.Replace("{mistake}", mistake).Replace("{email}", WebUtility.HtmlEncode(code.Email))
        );

    /// <returns>Null when the link is unknown, spent or too old, or the address no longer belongs to the account.</returns>
    private static Code? FindCode(ServiceRequest request, string page)
    {
        var digest = Secrets.Digest(request.Query("code"));
        var code = request.Db.Find<Code>(
            $"SELECT account, email FROM mail_codes WHERE digest = {digest} AND page = {page} AND expires_at > {request.Now}"
        );
        // The address may have been unlinked, or linked to another account, since the mail was
        // sent. Such a link counts as expired even within its hour.
        return code is not null && new Accounts(request).FindByEmail(code.Email) == code.Account ? code : null;
    }

    /// <summary>
    /// Deletes all of the account's codes for this page: if three reset links are open, using one
    /// ends the other two. Verification links stay.
    /// </summary>
    private static void Spend(ServiceContext context, Code code, string page) =>
        context.Db.Execute($"DELETE FROM mail_codes WHERE account = {code.Account} AND page = {page}");

    private void Send(ServiceRequest request, Code code, string page, string subject, string text)
    {
        // Expired and spent links do not count. With 20 open links the next request is refused,
        // until one of them passes its hour or is used.
        var openLinks = request.Db.Find<int>(
            $"""
            SELECT count(*) FROM mail_codes
            WHERE account = {code.Account} AND email = {code.Email} AND page = {page} AND expires_at > {request.Now}
            """
        );
        if (openLinks >= MaxOpenLinks)
            throw new RefusalException(
                AuthErrorCodes.TooManyRequests,
                "You have been sent many emails already. Please open the link in one of them."
            );

        var secret = Secrets.Create();
        request.Db.Execute(
            $"INSERT INTO mail_codes VALUES ({Secrets.Digest(secret)}, {page}, {code.Account}, {code.Email}, {request.Now + LinkLifetime})"
        );
        mailbox.Send(
            request,
            code.Account,
            code.Email,
            subject,
            text,
            $"http://{IPAddress.Loopback}:{request.Http.Connection.LocalPort}/{host}{page}?code={secret}"
        );
    }

    private sealed record Code(string Account, string Email);
}
