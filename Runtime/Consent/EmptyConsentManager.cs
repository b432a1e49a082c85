/*
 * Answers each consent call at once with a fixed value or an already completed task, so callers
 * that await it go straight on, and no state is kept.
 */
namespace Lattix.Consent;

/// <summary>For builds without a consent platform: never asks, and allows ads.</summary>
public sealed class EmptyConsentManager : IConsentManager
{
    public bool CanShowPrivacyForm => false;

    public bool CanRequestAds => true;

    public void InitializeConsentInformation() { }

    public Task<bool> WaitForInitializationCompletionAsync() => Task.FromResult(true);

    public Task WaitForConsentCompletionAsync() => Task.CompletedTask;

    public Task ShowConsentInformationPromptIfNecessaryAsync() => Task.CompletedTask;

    public Task<bool> ShowPrivacyFormAsync() => Task.FromResult(false);
}
