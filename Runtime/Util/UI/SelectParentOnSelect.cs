namespace Lattix.Util.UI;

/// <summary>Tells an editor that a click on this object means its parent.</summary>
public sealed class SelectParentOnSelect : Component;
