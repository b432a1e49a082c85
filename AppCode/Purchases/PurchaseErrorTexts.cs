using System.Net.Sockets;
using Lattix.Purchases;
using Lattix.Util.Http;
using Lattix.Util.Text;
using Lattix.Util.Time;

namespace PDLX.Purchases;

/// <summary>Puts the reason why a purchase for money has failed into words for the player.</summary>
public sealed class PurchaseErrorTexts(string supportEmail)
{
    private const string CheckConnection = "Please check your internet connection and try again.";
    private const string UnknownError = $"Unknown error. {CheckConnection}";

    public string Describe(IAPCompletionEventArgs? completion) =>
        completion switch
        {
            _ when TimeUtil.IsSystemClockDefinitelySetIncorrectly => "The clock on your device is set incorrectly.",
            null => UnknownError,
            { Reason: not PurchaseFailureReason.Unknown, Error: { } error } => AsSentence(error),
            { Exception: VornickHttpClientException { InnerException: { } cause } } => ErrorMessageFromWebException(cause),
            { Exception: { } failure } => failure.Message.EndWithPeriod(),
            { Error: { } error } => $"{AsSentence(error)} {CheckConnection}",
            _ => UnknownError,
        };

    private static string AsSentence(string error) => error.CapitalizeFirstLetter().EndWithPeriod();

    private static bool IsOffline(Exception failure) =>
        failure.InnerException
            is SocketException { SocketErrorCode: SocketError.NetworkDown or SocketError.NetworkUnreachable or SocketError.TryAgain }
        || failure.Message.Contains("Unable to resolve host", StringComparison.Ordinal)
        || failure.Message.Contains("Code=-1009", StringComparison.Ordinal);

    private string ErrorMessageFromWebException(Exception failure) =>
        failure is OperationCanceledException
            ? failure.InnerException is TimeoutException
                ? $"Timed out while completing purchase. {CheckConnection}"
                : "Request canceled. Please try again."
            : (failure as HttpRequestException)?.HttpRequestError switch
            {
                HttpRequestError.NameResolutionError or HttpRequestError.ConnectionError when IsOffline(failure) =>
                    $"Your device appears to be offline. {CheckConnection}",
                HttpRequestError.NameResolutionError =>
                    $"Your device may be offline. {CheckConnection} If you have verified you are online, please send a support request or contact {supportEmail}",
                HttpRequestError.ConnectionError => $"The connection failed. {CheckConnection}",
                HttpRequestError.HttpProtocolError or HttpRequestError.InvalidResponse =>
                    $"The server responded incorrectly while completing the purchase. Please try again later, or send a support request or contact {supportEmail}.",
                HttpRequestError.ResponseEnded => "The connection was closed while completing purchase. Please try again.",
                HttpRequestError.SecureConnectionError =>
                    "Unable to connect securely. Please check your device clock and your internet connection, then try again.",
                _ => failure.Message,
            };
}
