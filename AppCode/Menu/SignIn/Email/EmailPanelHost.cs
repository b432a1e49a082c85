/*
 * Lends the scene's single panel to the flow: a factory is installed at start and withdrawn on
 * destruction, so credentials can only be asked for while such a host exists. The factory sets the
 * panel up in a fixed order, because SetMode reads IsSigningBackIn.
 */
using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.Saving;
using Lattix.Saving.Backings;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Identities;
using static Lattix.Saving.Identities.IdentityProviderEmailPassword;

namespace PDLX.Menu.SignIn.Email;

/// <summary>Offers the scene's e-mail panel to the <see cref="EmailSignInFlow"/>, for signing in, signing back in and deleting alike.</summary>
public sealed class EmailPanelHost : Component, IInjectOnLoad
{
    public required EmailSignInPanel Panel { get; init; }

    [InjectedProperty]
    private EmailSignInFlow Flow { get; set; } = null!;

    [InjectedProperty]
    private IdentityData IdentityData { get; set; } = null!;

    [InjectedProperty]
    private SaveBacking Backing { get; set; } = null!;

    protected override void Start() => Flow.PanelFactory = PreparePanel;

    protected override void OnDestroyed()
    {
        // Another host may have installed its own factory in the meantime; comparing the
        // delegate's target leaves that one in place.
        if (Flow?.PanelFactory?.Target == this)
            Flow.PanelFactory = null;
    }

    /// <summary>An open panel keeps what the player has typed.</summary>
    private EmailSignInPanel PreparePanel(string? email, string? password, AccessAccountMethod method)
    {
        if (Panel.SceneObject.IsActive)
            return Panel;

        // While the save awaits its owner, the stored address replaces the caller's address and
        // forces sign-in mode. Otherwise this is null and the arguments pass through.
        var lostAddress = Backing.Ownership == SaveOwnership.AwaitsOwner ? IdentityData.GetID(IdentityProviderEmailPassword.Key) : null;
        Panel.IsSigningBackIn = lostAddress is not null;
        Panel.SetMode(Panel.IsSigningBackIn ? AccessAccountMethod.SignInAsExistingUser : method);
        Panel.InitializeFields(lostAddress ?? email, password);
        return Panel;
    }
}
