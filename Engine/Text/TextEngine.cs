/*
 * Answers layout requests from a cache keyed by text, style and box size, and lets the typesetter
 * work only on a miss. Measuring is a layout in a box of unlimited height that fills the same
 * cache, so a later layout with a finite height is a separate entry.
 */
namespace Engine.Text;

/// <summary>Lays out text in Inter, and caches recent layouts.</summary>
public sealed class TextEngine : ITextEngine
{
    private readonly Typesetter typesetter;
    private readonly RecentCache<Request, TextLayout> layouts = new(capacity: 4096, new RequestComparer());

    public TextEngine() => typesetter = new Typesetter(Library);

    public TextLibrary Library { get; } = new();

    public TextLayout Lay(string text, TextStyle style, Vector2 size)
    {
        var request = new Request(text, style, size);
        // The typesetter reuses its working lists, so one engine must not set two texts at once.
        return layouts.TryGet(request, out var known) ? known : layouts.Add(request, typesetter.Set(text, style, size));
    }

    public Vector2 Measure(string text, TextStyle style, float maxWidth = float.PositiveInfinity) =>
        Lay(text, style, new Vector2(maxWidth, float.PositiveInfinity)).Size;

    public bool CanDraw(int codePoint) =>
        Library.FindIcon(codePoint) is not null || Inter.Faces[Inter.FaceOf(FontWeight.Regular)].Has(codePoint);

    private readonly record struct Request(string Text, TextStyle Style, Vector2 Size);

    /// <summary>Texts differ far more often than styles, so only they are worth hashing.</summary>
    private sealed class RequestComparer : IEqualityComparer<Request>
    {
        public bool Equals(Request x, Request y) =>
            x.Size == y.Size && x.Text == y.Text && (ReferenceEquals(x.Style, y.Style) || x.Style == y.Style);

        /// <summary>
        /// Requests that differ only in weight, say, share a hash, and Equals tells them apart.
        /// </summary>
        public int GetHashCode(Request request) => HashCode.Combine(request.Text, request.Size, request.Style.Size);
    }
}
