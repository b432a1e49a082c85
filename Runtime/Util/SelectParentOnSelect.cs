namespace Lattix.Util;

/// <summary>Tells an editor that a click on this object means its parent.</summary>
public sealed class SelectParentOnSelect : Component;
