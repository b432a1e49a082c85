/*
 * Sends requests as engine routines. The public methods choose method, address and body and return
 * the iterator of Send, which does nothing until the engine runs it. Send then sets the headers,
 * yields until the transfer is over, and passes the outcome to the success or the failure
 * callback.
 */
using System.Collections;
using System.Globalization;
using System.Text;
using Engine.Json;
using Engine.Web;
using Lattix.GameData;
using Lattix.Util.Device;
using Lattix.Util.Time;

namespace Lattix.Util.Http.Legacy;

/// <summary>The older client of the services. It signs each request, runs as a routine, and reports to one of two callbacks.</summary>
public sealed class LegacyVornickHttpClient
{
    /// <summary>
    /// Only numbers the lines of the debug log, starting at 0.
    /// </summary>
    private int requestsSentCounter;

    public static LegacyVornickHttpClient Instance { get; } = new();

    /// <summary>
    /// The address is fixed at this call, but headers and hash are made when the routine starts.
    /// The request must not change in between, or the hash covers other parameters than those sent.
    /// </summary>
    public IEnumerator SendGetRequest(
        GetRequest request,
        Action<VornickResponse> successCallback,
        Action<VornickClientException> failureCallback
    ) => Send(request, "GET", request.GetRequestURL(), body: null, successCallback, failureCallback);

    public IEnumerator SendPostRequest(
        PostRequest request,
        Action<VornickResponse> successCallback,
        Action<VornickClientException> failureCallback
    ) => Send(request, "POST", request.Url, request.Body, successCallback, failureCallback);

    private static void SetHeaders(WebTransfer transfer, LegacyRequest request)
    {
        // Read once, because the service can only recompute the hash from the very timestamp that
        // was signed.
        var timestamp = TimeUtil.CurrentTime.ToString(CultureInfo.InvariantCulture);
        transfer.SetHeader("Content-Type", request.ContentType);
        transfer.SetHeader("Accept", request.Accept);
        transfer.SetHeader("qvd-app-variation-id", ApplicationUtils.AppVariationID);
        transfer.SetHeader("qvd-app-build-number", BuildInfo.BuildNumber.ToString(CultureInfo.InvariantCulture));
        // Missing values are sent as empty headers rather than left out.
        transfer.SetHeader("qvd-app-version-number", request.AppVersion ?? "");
        transfer.SetHeader("qvd-vornick-device-id", request.VornickDeviceID ?? "");
        transfer.SetHeader("qvd-device-model", request.DeviceModel ?? "");
        transfer.SetHeader(VornickV1AuthMethod.HashHeader, request.GenerateVerificationHash(timestamp));
        transfer.SetHeader(VornickV1AuthMethod.TimestampHeader, timestamp);
    }

    private IEnumerator Send(
        LegacyRequest request,
        string method,
        string address,
        string? body,
        Action<VornickResponse> successCallback,
        Action<VornickClientException> failureCallback
    )
    {
        // Disposed when the routine ends, which is after the callback has returned. A callback
        // that needs more than the text must therefore read it from WebRequest before returning.
        using var transfer = new WebTransfer(address, method) { Body = body is null ? null : Encoding.UTF8.GetBytes(body) };
        SetHeaders(transfer, request);
        Log.D($"{requestsSentCounter++}:{address}");
        yield return transfer.Send();

        // Taken out once for both outcomes, so a response can still give its text after the
        // transfer is disposed.
        var text = transfer.Text;
        if (transfer.Result == WebResult.Success)
        {
            successCallback(new VornickResponse(transfer, text));
            yield break;
        }

        // The outer message names only the call; the transfer's error and the answer's text travel
        // in the inner exception.
        var failure = new VornickClientException(
            $"Error during {method} call to Vornick API {address}",
            new IOException($"{transfer.Error};{text}"),
            transfer
        );
        var sent = body is null ? "" : $"\n\tmessage: {body}";
        Log.E($"Error during {method} call to Vornick API\n\tdestination: {address}\n\terror: {transfer.Error}\n\tresponse: {text}{sent}");
        Log.Ex(failure);
        failureCallback(failure);
    }

    public sealed class VornickResponse(WebTransfer webRequest, string text)
    {
        public WebTransfer WebRequest { get; } = webRequest;

        public string GetText() => text;

        public JsonMap? GetJSONObject() => JsonText.TryParseMap(text.Trim());

        public List<object?>? GetJSONArray() => JsonText.TryParseList(text.Trim());
    }
}
