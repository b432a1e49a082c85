/*
 * Keeps a small record for each link that a player makes and gives it back to whoever asks with
 * the link. Create stores the row under a fresh key and answers with its own request path plus
 * that key; Read finds the row by the tag and key of its path.
 */
using Lattix.Util.Net.Services.Links;
using PDLX.Server.Identity;

namespace PDLX.Server.Links;

/// <summary>Keeps the records behind shareable links. Whoever has a link may read its record.</summary>
public sealed class LinkService : ILocalService
{
    private const int UnknownLinkError = 10;
    private const int MaxRecordLength = 8 * 1024;

    public string ID => VornickDynamicLinksAPIService.ServiceID;

    public void Configure(ServiceBuilder service)
    {
        service.Migrate("CREATE TABLE links (key TEXT PRIMARY KEY, tag TEXT NOT NULL, player TEXT NOT NULL, contents TEXT NOT NULL)");
        service.Post("{tag}").Handle(Create);
        service.Get("{tag}/{key}/contents").AllowAnonymous().Handle(Read);
        service.OnPlayerDeleted(static (context, player) => context.Db.Execute($"DELETE FROM links WHERE player = {player}"));
    }

    private static object Create(ServiceRequest request)
    {
        // The length counts UTF-16 characters, not bytes, up to 8192; the check comes before the
        // body is read as LinkData.
        if (request.BodyText.Length > MaxRecordLength)
            throw RefusalException.Invalid($"A link carries at most {MaxRecordLength} characters.");

        var key = Secrets.CreateID();
        // The INSERT names no columns, so the values must keep the order of the table in
        // Configure.
        request.Db.Execute($"INSERT INTO links VALUES ({key}, {request.Route("tag")}, {request.Player}, {request.Body<LinkData>()})");
        return new { Link = $"https://{request.Http.Request.Host}{request.Http.Request.Path}/{key}" };
    }

    private static object Read(ServiceRequest request)
    {
        var (player, link) = request.Db.Find<(string, LinkData?)>(
            $"SELECT player, contents FROM links WHERE key = {request.Route("key")} AND tag = {request.Route("tag")}"
        );
        // A key under another tag is refused like an unknown key, because the query matches both.
        return link is null
            ? throw new RefusalException(UnknownLinkError, "There is no such link.")
            : new
            {
                link.Title,
                link.Description,
                link.ImageUrl,
                AuthUserID = player,
                link.Metadata,
            };
    }
}
