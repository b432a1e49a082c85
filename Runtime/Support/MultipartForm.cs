/*
 * Builds a multipart/form-data body in memory. Each field or file is appended to one stream in the
 * order of the calls, and Finish adds the end mark and returns the bytes. Call Finish once and
 * last, since the end mark goes into the same stream.
 */
using System.Text;
using Lattix.Util.Time;

namespace Lattix.Support;

/// <summary>Puts fields and a file into one body, as the storage wants them.</summary>
internal sealed class MultipartForm
{
    private const string LineFeed = "\r\n";

    private readonly MemoryStream body = new();
    /// <summary>
    /// Fixed for the life of the form, because the parts, the end mark and ContentType must all
    /// carry the same text.
    /// </summary>
    private readonly string boundary = $"==={TimeManager.CurrentTimeMillis()}===";

    public string ContentType => $"multipart/form-data; boundary=\"{boundary}\"";

    public void AddField(string name, string value) =>
        Write(
            $"--{boundary}{LineFeed}"
                + $"Content-Disposition: form-data; name=\"{Quote(name)}\"{LineFeed}"
                + $"Content-Type: text/plain; charset=UTF-8{LineFeed}{LineFeed}{value}{LineFeed}"
        );

    public void AddFile(string fieldName, string fileName, byte[] content)
    {
        Write(
            $"--{boundary}{LineFeed}"
                + $"Content-Disposition: form-data; name=\"{Quote(fieldName)}\"; filename=\"{Quote(fileName)}\"{LineFeed}"
                + $"Content-Type: {GetMimeType(Path.GetExtension(fileName))}{LineFeed}"
                + $"Content-Transfer-Encoding: binary{LineFeed}{LineFeed}"
        );
        // Written as raw bytes, since passing through a text encoding would damage binary files.
        body.Write(content);
        // This line end belongs to the boundary that follows, not to the file.
        Write(LineFeed);
    }

    public byte[] Finish()
    {
        // The two hyphens after the boundary mark the end of the body.
        Write($"--{boundary}--{LineFeed}");
        return body.ToArray();
    }

    private static string GetMimeType(string extension) =>
        extension.ToLowerInvariant() switch
        {
            ".txt" => "text/plain",
            ".plist" => "application/xml",
            _ => "application/octet-stream",
        };

    /// <summary>A quotation mark or a line end in a name would end the header.</summary>
    private static string Quote(string name) => name.Replace("\"", "%22").Replace("\r", "%0D").Replace("\n", "%0A");

    private void Write(string text) => body.Write(Encoding.UTF8.GetBytes(text));
}
