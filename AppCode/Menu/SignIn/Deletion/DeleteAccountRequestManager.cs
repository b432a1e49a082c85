using Lattix.Util.Http;
using Lattix.Util.Net.Services;
using Lattix.Util.Net.Services.Authentication;

namespace PDLX.Menu.SignIn.Deletion;

/// <summary>Files the player's deletion request and then deletes. The request alone removes nothing, so the player can still cancel.</summary>
public sealed class DeleteAccountRequestManager(LocalDataDeleter localDataDeleter, IDrevonAuthAPIService apiService)
{
    public async Task<DeleteAccountResult> DeleteAccountAsync(string email, string name)
    {
        try
        {
            await apiService.DeleteUserAsync(email, name);
        }
        catch (VornickHttpClientException failure) when (failure.HttpStatusCode == 0)
        {
            // Perhaps only the answer got lost. Filing the same request twice does no harm.
            await apiService.DeleteUserAsync(email, name);
        }

        return await localDataDeleter.DeleteLocalDataAsync();
    }
}
