using Lattix.Saving.Identities;
using Lattix.Saving.Serialization;

namespace Lattix.Saving.DataStorage;

/// <summary>The accounts that a save game is linked to, one for each identity provider.</summary>
public sealed class IdentityData
{
    // Old records held a single identity in these four members. Validate moves it into Identities.
    public string? Provider { get; set; }

    public string? ID { get; set; }

    public string? IdentityName { get; set; }

    public bool HasAssertedEighteenPlus { get; set; }

    /// <summary>By provider key.</summary>
    [NeverNull]
    public Dictionary<string, Identity> Identities { get; set; } = [];

    public bool HasAny => Identities.Count > 0;

    public bool HasIdentity(string providerKey) => Identities.ContainsKey(providerKey);

    /// <summary>Null when it is missing or empty.</summary>
    public string? GetID(string providerKey) => NullIfEmpty(Identities.GetValueOrDefault(providerKey)?.ID);

    /// <inheritdoc cref="GetID"/>
    public string? GetIdentityName(string providerKey) => NullIfEmpty(Identities.GetValueOrDefault(providerKey)?.IdentityName);

    public void RemoveIdentity(string providerKey) => Identities.Remove(providerKey);

    public void CopyFrom(IdentityData other) =>
        Identities = other.Identities.ToDictionary(static entry => entry.Key, static entry => entry.Value with { });

    /// <summary>Migrates an old record and drops empty entries; never fails.</summary>
    public bool Validate()
    {
        foreach (var (key, _) in Identities.Where(static entry => entry.Value is null).ToArray())
            Identities.Remove(key);

        if (string.IsNullOrEmpty(Provider) || HasAny)
            return true;

        Identities[Provider] = new Identity(Provider, ID, IdentityName, HasAssertedEighteenPlus);
        Provider = null;
        ID = null;
        IdentityName = null;
        HasAssertedEighteenPlus = false;
        return true;
    }

    public override string ToString() => $"[IdentityData: Identities={string.Join(',', Identities)}]";

    private static string? NullIfEmpty(string? text) => string.IsNullOrEmpty(text) ? null : text;

    public sealed record Identity(string? Provider, string? ID, string? IdentityName, bool HasAssertedEighteenPlus = false)
    {
        public Identity()
            : this(null, null, null) { }

        /// <summary>Compares two IDs or names by the rule of this identity's provider.</summary>
        public bool IdentitiesMatch(string? a, string? b) =>
            Provider == IdentityProviderEmailPassword.Key
                ? IdentityProviderEmailPassword.EmailIdentitiesMatch(a, b)
                : IdentityProvider.DefaultIdentitiesMatch(a, b);

        public bool Equals(Identity? other) =>
            other is not null
            && Provider == other.Provider
            && IdentitiesMatch(ID, other.ID)
            && IdentitiesMatch(IdentityName, other.IdentityName)
            && HasAssertedEighteenPlus == other.HasAssertedEighteenPlus;

        public override int GetHashCode() => HashCode.Combine(Provider);

        public override string ToString() => $"[Identity: Provider={Provider}, ID={ID}, IdentityName={IdentityName}]";
    }
}
