namespace Lattix.GameData;

/// <summary>Marks a text setting that holds the ID of a store item, for tools that edit the configuration.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class StoreItemReferenceAttribute : Attribute;
