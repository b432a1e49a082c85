/*
 * Hands out web service clients through two injected delegates, one of which also takes the
 * environment, so callers can name a service without knowing its client's other dependencies.
 */
using Lattix.Startup;

namespace Lattix.Util.Net.Services;

public sealed class VornickWebServiceClientFactory(
    Func<string, IVornickWebServiceClient> create,
    Func<string, TestEnvironmentInstance, IVornickWebServiceClient> createForEnvironment
) : IVornickWebServiceClientFactory
{
    public IVornickWebServiceClient CreateClient(string serviceID) => create(serviceID);

    public IVornickWebServiceClient CreateClient(string serviceID, TestEnvironmentInstance environment) =>
        createForEnvironment(serviceID, environment);
}
