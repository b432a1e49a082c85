namespace Lattix.Util.Device;

/// <summary>Opens a link for a button.</summary>
public sealed class URLOpener : Component
{
    public string? DefaultURL { get; set; }

    /// <summary>Takes precedence over <see cref="DefaultURL"/>.</summary>
    public string? DefaultAndroidURL { get; set; }

    public string? DefaultIosURL { get; set; }

    public void OpenURL(string? url) => ApplicationUtils.OpenURL(url);

    public void OpenDefaultURL() => OpenURL(string.IsNullOrEmpty(DefaultAndroidURL) ? DefaultURL : DefaultAndroidURL);
}
