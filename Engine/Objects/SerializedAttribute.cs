namespace Engine.Objects;

/// <summary>Marks a private member as a stored setting; public ones are stored by default.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SerializedAttribute : Attribute;

/// <summary>Keeps a public field or property out of an object's stored settings and out of copies.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class NotSerializedAttribute : Attribute;
