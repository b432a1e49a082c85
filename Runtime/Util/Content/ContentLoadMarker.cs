using Engine.Assets;

namespace Lattix.Util.Content;

/// <summary>Marks a running load of content of one type.</summary>
public sealed class ContentLoadMarker<T> : AsyncLoadMarker<ContentHandle<T>>
    where T : class
{
    protected override void Release(ContentHandle<T> asyncResult) => asyncResult.Release();
}
