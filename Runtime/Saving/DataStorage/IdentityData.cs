using Lattix.Saving.Serialization;

namespace Lattix.Saving.DataStorage;

/// <summary>The accounts that a save game belongs to, by the keys of their providers.</summary>
public sealed class IdentityData : ReflectionSerializable
{
    public Dictionary<string, Identity> Identities { get; set; } = [];

    public sealed class Identity : ReflectionSerializable
    {
        public string? Provider { get; set; }

        public string? ID { get; set; }

        public string? IdentityName { get; set; }

        public bool HasAssertedEighteenPlus { get; set; }
    }
}
