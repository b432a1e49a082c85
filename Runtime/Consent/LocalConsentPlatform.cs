using Lattix.Util.Device;
using Lattix.Util.UI;

namespace Lattix.Consent;

/// <summary>The preference store holds the numbers.</summary>
public enum ConsentChoice
{
    Unanswered = 0,
    Granted = 1,
    Refused = 2,
}

/// <summary>The consent platform of this machine. It asks every player once and remembers the answer, also a refusal.</summary>
public sealed class LocalConsentPlatform : IConsentPlatform
{
    public const string ChoicePreference = "consentChoice";
    public const string AllowText = "Allow";
    public const string DeclineText = "Decline";

    // Where ad and analytics libraries look for the answer
    private const string RulesApplyPreference = "IABTCF_gdprApplies";
    private const string PurposeConsentsPreference = "IABTCF_PurposeConsents";
    private const int PurposeCount = 11;

    private const string Title = "Your Privacy";
    private const string Question =
        "May the game keep statistics on how you play? They are stored on this computer and never leave it. "
        + "You can change your answer in the settings.";

    private static readonly (string Text, ConsentChoice Choice)[] Answers =
    [
        (AllowText, ConsentChoice.Granted),
        (DeclineText, ConsentChoice.Refused),
    ];

    private bool isUpdated;

    /// <summary>False only on a test device that pretends to be in a region without consent rules.</summary>
    private bool isRequired;

    /// <summary>A player who closes the form without an answer is asked again at the next launch.</summary>
    private bool wasAskedThisSession;

    public event Action? ChoiceChanged;

    public ConsentChoice Choice { get; private set; } = (ConsentChoice)World.Current.Preferences.GetInt(ChoicePreference);

    /// <summary>While set, every request fails with this error.</summary>
    public ConsentError? Failure { get; set; }

    public ConsentStatus Status =>
        !isUpdated ? ConsentStatus.Unknown
        : !isRequired ? ConsentStatus.NotRequired
        : Choice == ConsentChoice.Granted ? ConsentStatus.Obtained
        : ConsentStatus.Required;

    /// <summary>The local ads use no personal data, so a refusal does not stop them.</summary>
    public bool CanRequestAds => !MustAsk;

    public bool IsFormAvailable => isUpdated && isRequired;

    private bool MustAsk => IsFormAvailable && Choice == ConsentChoice.Unanswered && !wasAskedThisSession;

    public Task<ConsentError?> UpdateAsync(ConsentRequest request)
    {
        if (Failure is null)
        {
            var isExempt = request.DebugGeography is DebugGeography.NotEEA or DebugGeography.Other;
            isRequired = !isExempt || !request.TestDeviceIDs.Contains(DeviceUID.GetAdNetworkTestDeviceID());
            isUpdated = true;
            World.Current.Preferences.Set(RulesApplyPreference, isRequired ? 1 : 0);
        }

        return Task.FromResult(Failure);
    }

    public void Reset()
    {
        isUpdated = false;
        wasAskedThisSession = false;
        World.Current.Preferences.Delete(RulesApplyPreference);
        Remember(ConsentChoice.Unanswered);
    }

    /// <summary>The form is part of the game, so there is nothing to wait for.</summary>
    public Task<ConsentError?> LoadFormAsync() => Task.FromResult(Failure);

    public Task<ConsentError?> ShowFormIfRequiredAsync() => MustAsk ? ShowPrivacyOptionsFormAsync() : Task.FromResult(Failure);

    public async Task<ConsentError?> ShowPrivacyOptionsFormAsync()
    {
        if (Failure is not null)
            return Failure;

        var pressed = await NativeDialog.AskAsync(Title, Question, [.. Answers.Select(static answer => answer.Text)]);
        wasAskedThisSession = true;
        if (pressed is not null)
            Remember(Answers.First(answer => answer.Text == pressed).Choice);
        return null;
    }

    private void Remember(ConsentChoice choice)
    {
        Choice = choice;
        World.Current.Preferences.Set(ChoicePreference, (int)choice);
        World.Current.Preferences.Set(PurposeConsentsPreference, new string(choice == ConsentChoice.Granted ? '1' : '0', PurposeCount));
        World.Current.Preferences.Save();
        ChoiceChanged?.Invoke();
    }
}
