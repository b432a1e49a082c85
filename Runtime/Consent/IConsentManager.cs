namespace Lattix.Consent;

/// <summary>Asks for the player's consent to analytics and personalised ads, and applies the answer.</summary>
public interface IConsentManager
{
    bool CanShowPrivacyForm { get; }

    bool CanRequestAds { get; }

    /// <summary>Starts finding out whether consent is required. Later calls do nothing.</summary>
    void InitializeConsentInformation();

    /// <returns>False when the consent information could not be updated.</returns>
    Task<bool> WaitForInitializationCompletionAsync();

    /// <summary>For a player who must be asked, waits until the prompt step has ended, whatever its outcome.</summary>
    Task WaitForConsentCompletionAsync();

    Task ShowConsentInformationPromptIfNecessaryAsync();

    /// <summary>Lets the player change an earlier answer.</summary>
    /// <returns>False when the form could not be shown.</returns>
    Task<bool> ShowPrivacyFormAsync();
}
