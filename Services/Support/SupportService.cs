/*
 * Handles a support request in up to three steps. ReserveAttachments checks the signature and
 * answers each file name with an address, a key and a ticket; Store takes one file per form post,
 * with the ticket in place of a signature; Submit checks a signature again and saves the request
 * once each listed key has a file. The rows of SupportStore link the steps, and a request without
 * attachments needs only the last.
 */
using Engine.Json;
using Lattix.Support;
using Lattix.Util.Collections;
using Lattix.Util.Text;
using PDLX.Server.Hosting;

namespace PDLX.Server.Support;

/// <summary>Takes players' requests: it names an upload address for each attachment, stores the files, and then the request itself.</summary>
public sealed class SupportService(SupportSettings settings) : ILocalService
{
    private const string StoragePath = "/storage";
    private const int MaxAttachments = 50;

    private static readonly string[] RequiredFields =
    [
        "email",
        "game",
        "platform",
        "appVersion",
        "device",
        "osVersion",
        "subject",
        "message",
    ];

    private readonly RequestSignature signature = new(settings.SigningKey);

    public string ID => "support";

    // Players who cannot sign in need the support most, so these routes check a signature or a ticket instead of a token.
    public void Configure(ServiceBuilder service)
    {
        service.Host = settings.ApiAddress.Host;
        service.Migrate(SupportStore.Schema);
        service.Post(AppSupportClient.AnnounceEndpoint).AllowAnonymous().Handle(ReserveAttachments);
        service.Post(AppSupportClient.SubmitEndpoint).AllowAnonymous().Handle(Submit);
        service.Post(StoragePath).AllowAnonymous().LimitBody(LocalServer.MaxBodyBytes).Handle(Store);
    }

    private static object Store(ServiceRequest request)
    {
        var form = request.Form;
        using var content = new MemoryStream();
        (form.Files.GetFile("file") ?? throw RefusalException.Invalid("The form has no file.")).CopyTo(content);

        var key = form["key"].ToString();
        // An unknown key, a wrong ticket and a second upload under the same key all get this one
        // answer.
        return new SupportStore(request).TryAddFile(key, form["ticket"].ToString(), content.ToArray())
            ? new { key }
            : throw RefusalException.Forbidden("The ticket is not valid.");
    }

    private object ReserveAttachments(ServiceRequest request)
    {
        var names = (ReadSigned(request).GetList("attachments") ?? []).OfType<string>().Distinct().ToArray();
        // GetFileName cuts off folders, so "logs/a.txt" differs from its result "a.txt" and is
        // refused. Entries that are not text were dropped and duplicates merged before, so the
        // limit counts distinct names.
        if (names.Length > MaxAttachments || names.Any(static name => name.Length == 0 || name != Path.GetFileName(name)))
            throw RefusalException.Invalid("param: attachments");

        // The answer is keyed by file name. ToDictionary throws on a repeated key, so it depends
        // on the Distinct above.
        return new { Attachments = names.ToDictionary(static name => name, Reserve) };

        object Reserve(string name)
        {
            var (key, ticket) = new SupportStore(request).Reserve(name);
            return new { UploadTo = new { Url = new Uri(settings.ApiAddress, StoragePath), Fields = new { key, ticket } }, S3Key = key };
        }
    }

    private void Submit(ServiceRequest request)
    {
        var fields = ReadSigned(request);
        var store = new SupportStore(request);
        // Names the first missing field in the order of the array; one that holds only blanks
        // counts as missing. The email and the message read below are therefore known to be there.
        if (RequiredFields.FirstOrDefault(field => string.IsNullOrWhiteSpace(fields.GetStringValue(field))) is { } missing)
            throw RefusalException.Invalid($"param: {missing} is missing");
        if (!StringUtil.IsValidEmail(fields.GetStringValue("email")))
            throw RefusalException.Invalid("param: email is no address");
        if (fields.GetStringValue("message")!.Length > AppSupportSubmitRequest.MaxMessageLength)
            throw RefusalException.Invalid("param: message is too long");
        var attachments = fields.GetList("attachments") ?? [];
        // These are the keys that ReserveAttachments gave out, not file names. A key that was
        // reserved but has no upload yet fails here, as does an entry that is not text.
        if (attachments.Count > MaxAttachments || !attachments.All(key => key is string text && store.HasFile(text)))
            throw RefusalException.Invalid("param: attachments are not stored");

        store.AddRequest(fields);
    }

    /// <summary>
    /// The signature is checked before the body is parsed, so an unsigned request is refused as
    /// unauthorized whatever its body holds.
    /// </summary>
    private JsonMap ReadSigned(ServiceRequest request) =>
        signature.IsValid(request)
            ? JsonText.TryParseMap(request.BodyText) ?? throw RefusalException.Invalid("The body is no JSON object.")
            : throw RefusalException.Unauthorized("The signature is not valid.");
}
