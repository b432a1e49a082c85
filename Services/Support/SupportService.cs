using System.Text;
using Engine.Json;
using Lattix.Support;
using Lattix.Util.Collections;
using Lattix.Util.Text;

namespace PDLX.Server.Support;

/// <summary>Takes players' requests: first it names a place for each file, then it stores the files, then the request itself.</summary>
public sealed class SupportService(SupportSettings settings, SupportStore store) : ILocalService
{
    private const int MostAttachments = 50;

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

    public string Host => settings.ApiAddress.Host;

    public void MapRoutes(IEndpointRouteBuilder routes)
    {
        routes.MapPost("/appsupport/generateAttachmentURL", request => AnswerSignedAsync(request, NamePlaces));
        routes.MapPost("/appsupport/submitRequest", request => AnswerSignedAsync(request, TakeRequest));
        routes.MapPost("/storage", StoreAsync);
    }

    private static Answer Refuse(string reason, int status = StatusCodes.Status400BadRequest) =>
        new(status, new JsonMap { ["error"] = reason });

    private async Task AnswerSignedAsync(HttpContext context, Func<JsonMap, Answer> answer)
    {
        using var reader = new StreamReader(context.Request.Body, Encoding.UTF8);
        var body = await reader.ReadToEndAsync(context.RequestAborted);
        var (status, content) =
            !signature.IsValid(context.Request, body) ? Refuse("The signature is wrong.", StatusCodes.Status401Unauthorized)
            : JsonText.TryParseMap(body) is not { } fields ? Refuse("The body is no JSON object.")
            : answer(fields);

        context.Response.StatusCode = status;
        context.Response.ContentType = "application/json";
        await context.Response.WriteAsync(JsonText.Write(content));
    }

    private Answer NamePlaces(JsonMap request)
    {
        var names = (request.GetList("attachments") ?? []).OfType<string>().ToArray();
        if (names.Length > MostAttachments || names.Any(name => name.Length == 0 || name != Path.GetFileName(name)))
            return Refuse("param: attachments");

        var places = new JsonMap();
        foreach (var name in names)
        {
            var (key, ticket) = store.Reserve(name);
            places[name] = new JsonMap
            {
                ["uploadTo"] = new JsonMap
                {
                    ["url"] = new Uri(settings.ApiAddress, "/storage").AbsoluteUri,
                    ["fields"] = new JsonMap { ["key"] = key, ["ticket"] = ticket },
                },
                ["s3Key"] = key,
            };
        }

        return new Answer(StatusCodes.Status200OK, new JsonMap { ["attachments"] = places });
    }

    private async Task StoreAsync(HttpContext context)
    {
        var isStored = false;
        if (context.Request.HasFormContentType)
        {
            var form = await context.Request.ReadFormAsync(context.RequestAborted);
            if (form.Files.GetFile("file") is { } file)
            {
                await using var content = file.OpenReadStream();
                isStored = await store.KeepFileAsync(form["key"].ToString(), form["ticket"].ToString(), content, context.RequestAborted);
            }
        }

        context.Response.StatusCode = isStored ? StatusCodes.Status204NoContent : StatusCodes.Status403Forbidden;
    }

    private Answer TakeRequest(JsonMap request)
    {
        foreach (var field in RequiredFields)
        {
            if (string.IsNullOrWhiteSpace(request.GetStringValue(field)))
                return Refuse($"param: {field} is missing");
        }

        if (!StringUtil.IsValidEmail(request.GetStringValue("email")))
            return Refuse("param: email is no address");
        if (request.GetStringValue("message")!.Length > AppSupportSubmitRequest.MaxMessageLength)
            return Refuse("param: message is too long");
        if ((request.GetList("attachments") ?? []).Any(key => key is not string text || !store.HasFile(text)))
            return Refuse("param: attachments are not stored");

        store.KeepRequest(request);
        return new Answer(StatusCodes.Status200OK, []);
    }

    private sealed record Answer(int Status, JsonMap Content);
}
