namespace Lattix.Util.Content;

/// <summary>Holds an asset that a component of this object shows.</summary>
public sealed class ContentComponentReleaser : ContentReleaser;
