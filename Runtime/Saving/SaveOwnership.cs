using Lattix.Saving.DataStorage;
using Lattix.Saving.Identities;

namespace Lattix.Saving;

/// <summary>Whose a save is. Whether it may be loaded, uploaded, replaced or linked follows from this.</summary>
public enum SaveOwnership
{
    /// <summary>It belongs to whoever asks.</summary>
    Own,

    /// <summary>It is linked to no account, and nobody can sign in to its anonymous user again. Whoever asks takes it over.</summary>
    Adoptable,

    /// <summary>It is linked to an account that has to sign in first. Until then it is played and saved, but not synchronised.</summary>
    AwaitsOwner,

    /// <summary>It belongs to another account. It is never uploaded, and a copy is kept when the own save takes its place.</summary>
    Foreign,
}

/// <summary>The one place that decides whose a save is.</summary>
public static class SaveOwnershipRules
{
    extension(SaveOwnership)
    {
        /// <summary>Asks for the signed-in user, whose save is about to be synchronised.</summary>
        /// <param name="ownerID">The user for whom the save was synchronised last; null when it never was.</param>
        /// <param name="isLinkedToAccount">Only called when the answer depends on it, because it has to parse the save.</param>
        /// <param name="userID">Null while nobody is signed in.</param>
        public static SaveOwnership For(string? userID, bool userIsAnonymous, string? ownerID, Func<bool> isLinkedToAccount) =>
            string.IsNullOrEmpty(ownerID) || ownerID == userID ? SaveOwnership.Own
            : userID is not null && !userIsAnonymous ? SaveOwnership.Foreign
            : isLinkedToAccount() ? SaveOwnership.AwaitsOwner
            : SaveOwnership.Adoptable;

        /// <summary>Asks for the account that a provider is signed in to, and that the player wants to use for the save.</summary>
        public static SaveOwnership For(IdentityProvider provider, IdentityData links) =>
            SaveOwnership.For(new IdentityData.Identity(provider.ProviderKey, provider.Identity, null), links);

        /// <summary>Asks for an account that another save is linked to.</summary>
        public static SaveOwnership For(IdentityData.Identity account, IdentityData links) =>
            links.GetID(account.Provider ?? "") is { } linked
                ? account.IdentitiesMatch(linked, account.ID)
                    ? SaveOwnership.Own
                    : SaveOwnership.Foreign
                : links.HasAny
                    ? SaveOwnership.AwaitsOwner
                    : SaveOwnership.Adoptable;
    }
}
