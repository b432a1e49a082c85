/*
 * Follows an identity provider through signing in, restoring a session and swapping the account.
 * TestIdentityProvider supplies the outcome, which a test can turn into a failure with NextError.
 * TestWorld runs the tasks and frames, and Note collects the names of the notifications in the
 * order they arrive.
 */
using Lattix.Saving.Identities;
using Lattix.Util.Notifications;
using State = Lattix.Saving.Identities.IdentityProvider.State;

namespace Tests.Runtime.Saving;

public sealed class IdentityProviderTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly List<string> notifications = [];

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_sign_in_is_announced_in_a_later_frame_and_remembered_for_the_next_run()
    {
        var provider = new TestIdentityProvider("mail", "ada");
        // Without a name the observer hears all notifications of this provider, so the list below
        // also proves that no others came.
        NotificationCenter.DefaultCenter.AddObserver(Note, null, provider);

        Assert.Null(test.Await(provider.LoginAsync()));
        // The login has already ended here, yet its observers hear of it only once a frame has
        // passed.
        Assert.Empty(notifications);
        test.AdvanceFrames(1);

        const string stateChanged = IdentityProvider.AuthenticationStateChangedNotification;
        Assert.Equal([stateChanged, stateChanged, IdentityProvider.AuthenticationChangedNotification], notifications);
        Assert.Equal(IdentityProviderError.InvalidStateError, test.Await(provider.LoginAsync()));
        // A new object with the same provider and account finds the state that the login left
        // behind.
        Assert.Equal(State.PreviouslyAuthenticated, new TestIdentityProvider("mail", "ada").AuthenticationState);
    }

    [Theory]
    [InlineData(null, State.Authenticated)]
    [InlineData(IdentityProviderError.NetworkError, State.PreviouslyAuthenticated)]
    [InlineData(IdentityProviderError.AuthenticationError, State.NotAuthenticated)]
    public void Only_a_network_failure_leaves_a_session_to_restore(IdentityProviderError? error, State expected)
    {
        var provider = new TestIdentityProvider("mail", "ada") { NextError = error };
        // This puts the provider into the state from which a session can be restored, without a
        // login. A network error keeps that state so that a later attempt is possible, while a
        // refused authentication ends it.
        provider.PromoteToPreviouslyAuthenticatedDueToLinkedSaveData();

        provider.RestorePreviousSession(null);

        Assert.Equal(expected, provider.AuthenticationState);
    }

    [Fact]
    public void A_swap_is_cancelled_only_with_the_providers_own_snapshot()
    {
        var provider = new TestIdentityProvider("mail", "ada").SignedIn();
        var snapshot = provider.PrepareToSwapAccount();

        // A foreign snapshot is rejected and changes nothing: the swap stays staged and the
        // provider signed out until its own snapshot comes back.
        Assert.Throws<ArgumentException>(() => provider.CancelSwapAccount(new TestIdentityProvider("other", "bo").PrepareToSwapAccount()));
        Assert.False(provider.Authenticated);
        provider.CancelSwapAccount(snapshot);
        Assert.True(provider is { Authenticated: true, IsStagedForSameProviderAccountSwap: false });
    }

    private void Note(Notification notification) => notifications.Add(notification.Name);
}
