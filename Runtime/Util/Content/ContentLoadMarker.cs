using Engine.Assets;

namespace Lattix.Util.Content;

/// <summary>Stands for a piece of content of one kind on its way.</summary>
public sealed class ContentLoadMarker<T> : AsyncLoadMarker<ContentHandle<T>>
    where T : class
{
    protected override void Release(ContentHandle<T> asyncResult) => asyncResult.Release();
}
