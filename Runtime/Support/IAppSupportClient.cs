namespace Lattix.Support;

public interface IAppSupportClient
{
    /// <summary>Sends the files, as far as that succeeds, and then the request. Cancelled in time it ends without a request.</summary>
    /// <param name="appID">Names the game to the service.</param>
    /// <exception cref="AppSupportRequestException">The service could not be reached.</exception>
    /// <exception cref="AppSupportValidationException">The service refuses the request.</exception>
    Task SubmitRequestAsync(AppSupportSubmitRequest request, string appID, CancellationToken cancellationToken = default);
}

/// <summary>The request could not be carried out.</summary>
public sealed class AppSupportRequestException(string message, Exception? cause) : Exception(message, cause);

/// <summary>The service has answered but did not accept the request; the message says why.</summary>
public sealed class AppSupportValidationException(string message) : Exception(message);
