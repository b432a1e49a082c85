namespace Lattix.Saving;

/// <summary>One way in which a player can be signed in.</summary>
public abstract class IdentityProvider(string providerKey)
{
    /// <summary>Names the provider to the authentication service.</summary>
    public string ProviderKey { get; } = providerKey;

    /// <summary>Who is signed in; null for nobody.</summary>
    public abstract string? Identity { get; }

    public abstract bool Authenticated { get; }

    public virtual bool IsAnonymous => false;
}
