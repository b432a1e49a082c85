using Lattix.Support;
using Lattix.Util.Device;
using PDLX.Services;

namespace PDLX.Menu;

/// <summary>Opens links in the browser. A relative one leads to the website of the current environment.</summary>
public sealed class WebsiteLinks(Lazy<SupportSettings> settings, ToastService toasts)
{
    public void Open(string link)
    {
        if (Uri.TryCreate(settings.Value.Website, link, out var address) && !ApplicationUtils.OpenURL(address.AbsoluteUri))
            toasts.ShowToast("The browser could not be opened.", duration: 3f);
    }
}
