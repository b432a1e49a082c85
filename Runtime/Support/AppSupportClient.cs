/*
 * Sends a player's support request over HTTP in up to three stages. SendAsync has the service name
 * an upload place for each usable file, uploads the files one after another, and then posts the
 * request with the keys of those that were stored. The announcement and the request itself go
 * through PostSignedAsync, while uploads go unsigned to the addresses that the service has given.
 * A refused announcement or a failed upload is noted as text in an Attachments record and travels
 * with the request instead of stopping it. SubmitRequestAsync wraps the run and ends it quietly
 * after a cancellation.
 */
using System.Net;
using Engine.Json;
using Lattix.GameData;
using Lattix.Util.Collections;
using Lattix.Util.Device;
using Lattix.Util.Http;

namespace Lattix.Support;

/// <summary>Submits a support request: asks for upload addresses, uploads the attachments, then sends the request.</summary>
public sealed class AppSupportClient(IVornickHttpClient httpClient, SupportSettings settings) : IAppSupportClient
{
    public const string AnnounceEndpoint = "/appsupport/generateAttachmentURL";
    public const string SubmitEndpoint = "/appsupport/submitRequest";

    /// <summary>
    /// Applies to each file separately, so three slow files may take up to three times as long.
    /// </summary>
    private static readonly TimeSpan UploadTimeout = TimeSpan.FromSeconds(15);

    public async Task SubmitRequestAsync(AppSupportSubmitRequest request, string appID, CancellationToken cancellationToken = default)
    {
        try
        {
            await SendAsync(request, appID, cancellationToken);
        }
        catch (Exception failure)
            when (cancellationToken.IsCancellationRequested && failure is OperationCanceledException or AppSupportRequestException)
        {
            // The two exception types form one pattern, so both end up here only after a
            // cancellation. Without one they reach the caller, as an AppSupportValidationException
            // does in either case.
            Log.D("The support request was cancelled.");
        }
    }

    private async Task SendAsync(AppSupportSubmitRequest request, string appID, CancellationToken cancellationToken)
    {
        // Empty lists let a request without files take the same path as one with files.
        var attachments = new Attachments([], []);
        if (request.AttachmentFilePaths.Count > 0)
            attachments = await UploadAttachmentsAsync(request, appID, cancellationToken);
        if (attachments.Errors.Count > 0)
            Log.W(string.Join("; ", attachments.Errors));
        // Asked again here because the upload loop notes a cancellation as an error or leaves
        // early, and in both cases returns normally.
        if (!cancellationToken.IsCancellationRequested)
            await SubmitSupportTicketAsync(request, attachments, cancellationToken);
    }

    /// <summary>The names of the files that are there and hold something.</summary>
    private static List<object?> FindAttachmentNames(AppSupportSubmitRequest request)
    {
        var names = new List<object?>();
        foreach (var path in request.AttachmentFilePaths)
        {
            // Existence is checked first, since Length throws for a missing file.
            var file = new FileInfo(path);
            if (!file.Exists)
                Log.D($"Skipping file since it doesn't exist: {path}");
            else if (file.Length == 0)
                Log.D($"Skipping file since it's empty: {path}");
            else
                names.Add(file.Name);
        }

        return names;
    }

    private async Task<Attachments> UploadAttachmentsAsync(
        AppSupportSubmitRequest request,
        string appID,
        CancellationToken cancellationToken
    )
    {
        var result = new Attachments([], []);
        JsonMap? places;
        try
        {
            places = await GetAttachmentUrlsAsync(request, appID, cancellationToken);
        }
        catch (AppSupportRequestException failure)
        {
            // Without upload places no file can be sent, but the request still goes out and
            // carries this error.
            result.Errors.Add(failure.ToString());
            return result;
        }

        // A body that is not JSON costs only the attachments; the player's message is still sent.
        if (places is null)
            return result;
        // An answer that is a map but has no map of places ends the whole submission, since this
        // exception is not caught in this class.
        if (places["attachments"] is not JsonMap placesByName)
            throw new InvalidDataException($"The support service has named no places for the files: {places}");

        foreach (var (name, place) in placesByName)
        {
            // Leaves the remaining files alone; SendAsync then sees the same token and sends no
            // request.
            if (cancellationToken.IsCancellationRequested)
                break;

            // The service answers with bare file names, which have to be turned back into the
            // paths they came from.
            if (request.GetAttachmentFile(name) is not { } path)
            {
                result.Errors.Add($"No attachment with name {name} was found");
                continue;
            }

            try
            {
                // The cast stands inside the try, so a place of another type costs only this file.
                result.Keys.Add(await UploadAttachmentAsync((JsonMap)place!, path, cancellationToken));
            }
            catch (Exception failure)
            {
                result.Errors.Add(failure.ToString());
            }
        }

        return result;
    }

    private async Task<JsonMap?> GetAttachmentUrlsAsync(AppSupportSubmitRequest request, string appID, CancellationToken cancellationToken)
    {
        // Only the names are announced here; the contents follow in UploadAttachmentAsync.
        var body = new JsonMap
        {
            ["appID"] = appID,
            ["quarnelUserID"] = request.VornickDeviceID,
            ["attachments"] = FindAttachmentNames(request),
        };
        var response = await PostSignedAsync(AnnounceEndpoint, body, request, ApplicationUtils.OSVersion, cancellationToken);
        // Any status from 200 to 299 passes. A 403, for example, becomes an exception that
        // UploadAttachmentsAsync turns into an error entry.
        if ((int)response.HttpStatusCode is < 200 or > 299)
        {
            var refusal = new VornickHttpClientException(
                (long)response.HttpStatusCode,
                response.GetText(),
                $"The service answered {response}"
            );
            throw new AppSupportRequestException(refusal.Message, refusal);
        }

        return response.GetJSONObject();
    }

    /// <returns>The key under which the service has stored the file.</returns>
    private async Task<string> UploadAttachmentAsync(JsonMap place, string path, CancellationToken cancellationToken)
    {
        var target = place.GetChildDictionary("uploadTo");
        var address = target.GetStringValue("url", "")!;
        var form = new MultipartForm();
        foreach (var (name, value) in target.GetChildDictionary("fields"))
            form.AddField(name, value?.ToString() ?? "");
        // The file goes last, because S3 ignores form fields that come after it. Its whole content
        // is held in memory.
        form.AddFile("file", Path.GetFileName(path), await File.ReadAllBytesAsync(path, cancellationToken));

        // Content type and body must come from the same form, as the type names the boundary that
        // separates the parts.
        var post = new VornickPostRequest
        {
            BaseUrl = address,
            ContentType = form.ContentType,
            BinaryBody = form.Finish(),
        };
        try
        {
            var response = await httpClient.SendAsync(post, null, cancellationToken, UploadTimeout);
            // Thrown inside the try, so that a refusal by the storage and a failure of the client
            // are wrapped in the same way, with file name and address.
            if ((int)response.HttpStatusCode is < 200 or > 299)
                throw new VornickHttpClientException((long)response.HttpStatusCode, response.GetText(), $"The storage answered {response}");
        }
        catch (VornickHttpClientException failure)
        {
            throw new AppSupportRequestException(
                $"Error uploading attachment {Path.GetFileName(path)} to Vornick API at URL {address}",
                failure
            );
        }

        return place.GetStringValue("s3Key", "")!;
    }

    private async Task SubmitSupportTicketAsync(
        AppSupportSubmitRequest request,
        Attachments attachments,
        CancellationToken cancellationToken
    )
    {
        var body = new JsonMap
        {
            ["email"] = request.Email,
            ["game"] = request.Game,
            ["platform"] = PlatformUtil.GetPlatformString(),
            ["appVersion"] = request.AppVersion,
            ["device"] = request.Device,
            ["osVersion"] = request.OSVersion,
            ["subject"] = request.Subject,
            ["message"] = request.Message,
        };
        // Facts from here on are left out when null, whereas those above are written in any case.
        AddIfKnown("name", request.Name);
        AddIfKnown("backendAuthID", request.BackendAuthID);
        AddIfKnown("vornickDeviceID", request.VornickDeviceID);
        AddIfKnown("vornickGlobalID", request.VornickGlobalID);
        AddIfKnown(PlatformUtil.GetDeviceIDName(), request.DeviceID);
        AddIfKnown(PlatformUtil.GetAdIDName(), request.AdID);
        AddIfKnown("loginID", request.LoginID);
        AddIfKnown("remoteRevision", request.RemoteRevision);
        // Present even when no file was stored, then as an empty list; the errors are added only
        // if there are some.
        body["attachments"] = attachments.Keys;
        if (attachments.Errors.Count > 0)
            body["errors"] = attachments.Errors;

        var response = await PostSignedAsync(SubmitEndpoint, body, request, request.OSVersion, cancellationToken);
        // Stricter than the announcement: only 200 counts as accepted, so even a 204 is taken as a
        // refusal.
        if (response.HttpStatusCode != HttpStatusCode.OK)
        {
            // The service's own words become the message that the player reads. An error "param:
            // email is invalid" is shortened to "email is invalid"; without an error text the
            // general sentence is used.
            var error = response.GetJSONObject().GetStringValue("error");
            throw new AppSupportValidationException(error?.Replace("param: ", "") ?? "Unable to submit support request.");
        }

        void AddIfKnown(string key, string? value)
        {
            if (value is not null)
                body[key] = value;
        }
    }

    /// <summary>
    /// Both calls to the support service share this signing and turn a client failure into an
    /// AppSupportRequestException. The status is not judged here; each caller does that by its own
    /// rule.
    /// </summary>
    private async Task<VornickResponse> PostSignedAsync(
        string path,
        JsonMap body,
        AppSupportSubmitRequest request,
        string? osVersion,
        CancellationToken cancellationToken
    )
    {
        var signature = new VornickV1AuthMethod(
            request.AppVersion ?? "",
            ApplicationUtils.AppVariationID,
            settings.SigningKey,
            request.VornickDeviceID ?? "",
            request.VornickGlobalID ?? "",
            request.Device ?? "",
            osVersion ?? "",
            BuildInfo.BuildNumber,
            MobileCurrentRegion.GetCurrentRegionTwoLetterISOCode()
        );
        // Both endpoints begin with a slash, so they replace any path in ApiAddress instead of
        // being appended to it.
        var post = new VornickPostRequest { BaseUrl = new Uri(settings.ApiAddress, path).AbsoluteUri, Body = JsonText.Write(body) };
        try
        {
            return await httpClient.SendAsync(post, signature, cancellationToken);
        }
        catch (VornickHttpClientException failure)
        {
            throw new AppSupportRequestException(failure.Message, failure.GetBaseException());
        }
    }

    /// <param name="Keys">Of the files that the service has stored.</param>
    /// <param name="Errors">Why others are missing.</param>
    private sealed record Attachments(List<object?> Keys, List<object?> Errors);
}
