/*
 * Checks that a failed purchase is explained to the player by its actual cause. Failures maps a
 * piece of the expected message to the failure that should produce it, and its keys serve as the
 * theory's cases.
 */
using System.Net;
using Lattix.Purchases;
using Lattix.Util.Http;
using PDLX.Purchases;

namespace Tests.AppCode.Purchases;

public sealed class PurchaseErrorTextsTests : IDisposable
{
    /// <summary>
    /// Null stands for a failure without any details and must still give a text. A plain exception
    /// shows its own message, closed with a full stop.
    /// </summary>
    private static readonly Dictionary<string, IAPCompletionEventArgs?> Failures = new()
    {
        ["Unknown error. Please check"] = null,
        ["Payment was declined."] = new(null, PurchaseFailureReason.PaymentDeclined, success: false, purchased: false),
        ["Unable to save game. Please check"] = new(success: false, null, "unable to save game"),
        ["It broke."] = new(null, new InvalidOperationException("It broke")),
        ["or contact help@example.org"] = Web(WebExceptionStatus.NameResolutionFailure),
        ["The connection failed."] = Web(WebExceptionStatus.ConnectFailure),
        ["Timed out"] = Web(WebExceptionStatus.Timeout),
        ["Request canceled."] = Web(WebExceptionStatus.RequestCanceled),
    };

    private readonly TestWorld test = new();

    /// <summary>
    /// Passes only the keys, and the test looks up the failure, so a new entry above becomes a case
    /// by itself.
    /// </summary>
    public static TheoryData<string> Texts => [.. Failures.Keys];

    public void Dispose() => test.Dispose();

    [Theory]
    [MemberData(nameof(Texts))]
    public void A_failure_is_explained_by_its_cause(string text) =>
        Assert.Contains(text, new PurchaseErrorTexts("help@example.org").Describe(Failures[text]));

    /// <summary>
    /// Wraps the status one level deep. Neither message occurs in the expected texts, so the
    /// explanation has to come from the inner exception's status.
    /// </summary>
    private static IAPCompletionEventArgs Web(WebExceptionStatus status) =>
        new(null, new VornickHttpClientException("Request failed", new WebException("No answer", status)));
}
