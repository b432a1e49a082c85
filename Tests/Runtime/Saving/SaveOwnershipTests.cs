/*
 * Pins down to whom a stored save belongs, from two points of view. The first compares the
 * signed-in user with the recorded owner, taking into account whether either is tied to an
 * account. The second compares the account of an identity provider with the identities linked to
 * the save. Both lead to the same set of answers, and the situation text names the failing row.
 */
using Lattix.Saving;
using Lattix.Saving.DataStorage;

namespace Tests.Runtime.Saving;

public class SaveOwnershipTests
{
    private const string Ada = "ada's user";
    private const string Bo = "bo's user";

    /// <summary>
    /// After the situation, a row gives the owner, whether the save is linked, the user, whether
    /// that user is anonymous, and the answer. With a different user, a linked save waits for its
    /// owner while the user is anonymous, but is foreign to a real account.
    /// </summary>
    [Theory]
    [InlineData("a new save belongs to whoever signs in", null, false, Ada, false, SaveOwnership.Own)]
    [InlineData("a recovered save, too", null, true, Ada, true, SaveOwnership.Own)]
    [InlineData("nobody is signed in yet", null, false, null, true, SaveOwnership.Own)]
    [InlineData("the account that saved it", Ada, true, Ada, false, SaveOwnership.Own)]
    [InlineData("the anonymous user that saved it", Ada, false, Ada, true, SaveOwnership.Own)]
    [InlineData("the sign-in of an anonymous user is lost", Ada, false, null, true, SaveOwnership.Adoptable)]
    [InlineData("a new anonymous user has followed", Ada, false, Bo, true, SaveOwnership.Adoptable)]
    [InlineData("the sign-in of an account is lost", Ada, true, null, true, SaveOwnership.AwaitsOwner)]
    [InlineData("an anonymous user stands in for the account", Ada, true, Bo, true, SaveOwnership.AwaitsOwner)]
    [InlineData("another account has signed in", Ada, true, Bo, false, SaveOwnership.Foreign)]
    [InlineData("an account has taken the place of an anonymous user", Ada, false, Bo, false, SaveOwnership.Foreign)]
    public void Seen_from_the_signed_in_user(
        string situation,
        string? owner,
        bool isLinked,
        string? user,
        bool isAnonymous,
        SaveOwnership expected
    ) => Assert.True(SaveOwnership.For(user, isAnonymous, owner, () => isLinked) == expected, situation);

    /// <summary>
    /// The provider is signed in as "ada" of kind "games". The kind is compared before the id:
    /// "games:bo" is foreign, while "mail:ada" says nothing about this kind and leaves the save
    /// waiting.
    /// </summary>
    [Theory]
    [InlineData("no account is linked", new string[0], SaveOwnership.Adoptable)]
    [InlineData("this account is linked", new[] { "games:ada" }, SaveOwnership.Own)]
    [InlineData("this account and another kind", new[] { "mail:bo", "games:ada" }, SaveOwnership.Own)]
    [InlineData("another account of its kind", new[] { "games:bo" }, SaveOwnership.Foreign)]
    [InlineData("only an account of another kind", new[] { "mail:ada" }, SaveOwnership.AwaitsOwner)]
    public void Seen_from_the_account_that_a_provider_is_signed_in_to(string situation, string[] linked, SaveOwnership expected)
    {
        using var test = new TestWorld();
        var links = new IdentityData();
        // The text before the colon becomes both the dictionary key and the key of the identity,
        // the text after it the id.
        foreach (var (key, id) in linked.Select(static text => (text.Split(':')[0], text.Split(':')[1])))
            links.Identities[key] = new IdentityData.Identity(key, id, null);

        Assert.True(SaveOwnership.For(new TestIdentityProvider("games", "ada"), links) == expected, situation);
    }
}
