/*
 * Registers the consent services as shared, with IConsentPlatform forwarded to the
 * LocalConsentPlatform registration instead of having one of its own.
 */
using Engine.Injection;

namespace Lattix.Consent;

internal static class ConsentServices
{
    public static void Add(Container container)
    {
        container.AddShared<LocalConsentPlatform>();
        container.AddForward<IConsentPlatform, LocalConsentPlatform>();
        container.AddShared<IConsentManager, UMPConsentManager>();
        container.AddShared<ATTManager>();
    }
}
