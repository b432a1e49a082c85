using Engine.Assets;

namespace Lattix.Util.Content;

/// <summary>Holds a piece of content for its object, and gives it back when the object is destroyed.</summary>
public abstract class ContentReleaser : Component, IDisposable
{
    /// <summary>The held handle; setting it releases the previous one.</summary>
    [NotSerialized]
    public ContentHandle Handle
    {
        get;
        set
        {
            field.Release();
            field = value;
        }
    } = ContentHandle.Empty;

    public void InvalidateHandle() => Handle = ContentHandle.Empty;

    public void Dispose() => InvalidateHandle();
}
