using System.Reflection;

namespace PDLX.Server.Website;

/// <summary>Shows pages to browsers, all in the same frame.</summary>
internal static class WebPage
{
    public static IResult Show(string html) => Results.Text(Read("templates.frame")!.Replace("{page}", html), "text/html; charset=utf-8");

    /// <param name="name">Its folder and its own name, as in "pages.start".</param>
    /// <returns>Null when there is no such file.</returns>
    public static string? Read(string name)
    {
        using var file = Assembly.GetExecutingAssembly().GetManifestResourceStream(name);
        return file is null ? null : new StreamReader(file).ReadToEnd();
    }
}
