namespace Lattix.Util.Net.Services;

/// <summary>The service that knows and checks what players can buy.</summary>
public interface IPurchaseAPIService
{
    /// <param name="storeID">The platform's store; null for the one that this game is sold in.</param>
    /// <returns>Null when the service has none.</returns>
    Task<IReadOnlyList<ProductConfiguration>?> GetProductConfigurationsAsync(string? storeID);
}
