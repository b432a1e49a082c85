/*
 * Reports every offerwall as unavailable and answers a request to open one by calling
 * OfferwallClosed at once, so the caller can carry on.
 */
namespace Lattix.Ads.Offerwall;

/// <summary>For games without an offerwall.</summary>
public sealed class DummyOfferwallManagerImpl : IOfferwallManager
{
    public Action? OfferwallClosed { get; set; }

    public bool IsOfferwallAvailable => false;

    public void Initialize(OfferwallConfig config) { }

    public bool IsOfferwallAtIndexAvailable(int index) => false;

    public void OpenOfferwall(int index) => OfferwallClosed?.Invoke();

    public void EnsureContentLoading() { }
}
