/*
 * Registers the sign-in and sign-out services in a container: the dialog manager and flow
 * factories shared, SignOutFlow created per request.
 */
using Engine.Injection;

namespace Lattix.Saving.SignIn;

public static class SignInServices
{
    public static void AddPerSave(Container container)
    {
        container.AddShared<ISignInDialogManager, DefaultSignInDialogManager>();
        container.AddShared<SignInFlow.Factory>();
        container.AddShared<SignInErrorFlow.Factory>();
        container.AddShared<SignInAutoLinkFlow.Factory>();
        container.AddPerRequest<SignOutFlow>();
    }
}
