namespace Lattix.Util.Net.Services.Authentication;

/// <summary>The real client with a replaceable deletion.</summary>
public sealed class MockDrevonAuthAPIService(IVornickWebServiceClientFactory clientFactory) : DrevonAuthAPIService(clientFactory)
{
    /// <summary>Takes the e-mail address and the name; fails until it is replaced.</summary>
    public Func<string?, string?, Task> DeleteUserAsyncAction { get; set; } =
        static (_, _) => Task.FromException(new NotSupportedException("The mock has no deletion."));

    public override Task DeleteUserAsync(string? email, string? name) => DeleteUserAsyncAction(email, name);
}
