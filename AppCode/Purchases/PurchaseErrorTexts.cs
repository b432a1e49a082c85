using System.Net;
using Lattix.Purchases;
using Lattix.Util.Http;
using Lattix.Util.Text;
using Lattix.Util.Time;

namespace PDLX.Purchases;

/// <summary>Puts the reason why a purchase for money has failed into words for the player.</summary>
public sealed class PurchaseErrorTexts(string supportEmail)
{
    private const string CheckConnection = "Please check your internet connection and try again.";
    private const string Offline = $"Your device appears to be offline. {CheckConnection}";
    private const string UnknownError = $"Unknown error. {CheckConnection}";

    public string Describe(IAPCompletionEventArgs? completion) =>
        completion switch
        {
            _ when TimeUtil.IsSystemClockDefinitelySetIncorrectly => "The clock on your device is set incorrectly.",
            null => UnknownError,
            { Reason: not PurchaseFailureReason.Unknown, Error: { } error } => AsSentence(error),
            { Exception: VornickHttpClientException { InnerException: WebException cause } } => ErrorMessageFromWebException(cause),
            { Exception: { } failure } => failure.Message.EndWithPeriod(),
            { Error: { } error } => $"{AsSentence(error)} {CheckConnection}",
            _ => UnknownError,
        };

    private static string AsSentence(string error) => error.CapitalizeFirstLetter().EndWithPeriod();

    private string ErrorMessageFromWebException(WebException failure) =>
        failure.Status switch
        {
            WebExceptionStatus.NameResolutionFailure when failure.Message.Contains("Unable to resolve host", StringComparison.Ordinal) =>
                Offline,
            WebExceptionStatus.NameResolutionFailure =>
                $"Your device may be offline. {CheckConnection} If you have verified you are online, please send a support request or contact {supportEmail}",
            WebExceptionStatus.ConnectFailure when failure.Message.Contains("Code=-1009", StringComparison.Ordinal) => Offline,
            WebExceptionStatus.ConnectFailure => $"The connection failed. {CheckConnection}",
            WebExceptionStatus.RequestCanceled => "Request canceled. Please try again.",
            WebExceptionStatus.ProtocolError =>
                $"The server responded incorrectly while completing the purchase. Please try again later, or send a support request or contact {supportEmail}.",
            WebExceptionStatus.ConnectionClosed => "The connection was closed while completing purchase. Please try again.",
            WebExceptionStatus.SecureChannelFailure =>
                "Unable to connect securely. Please check your device clock and your internet connection, then try again.",
            WebExceptionStatus.Timeout => $"Timed out while completing purchase. {CheckConnection}",
            _ => failure.Message,
        };
}
