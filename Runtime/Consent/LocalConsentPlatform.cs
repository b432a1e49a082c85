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

    /// <summary>A player who closes the form without an answer is asked again at the next launch.</summary>
    private bool wasAskedThisSession;

    public event Action? ChoiceChanged;

    public ConsentChoice Choice { get; private set; } = (ConsentChoice)World.Current.Preferences.GetInt(ChoicePreference);

    /// <summary>While set, every request fails with this error.</summary>
    public ConsentError? Failure { get; set; }

    public ConsentStatus Status =>
        !isUpdated ? ConsentStatus.Unknown
        : Choice == ConsentChoice.Granted ? ConsentStatus.Obtained
        : ConsentStatus.Required;

    /// <summary>The local ads use no personal data, so a refusal does not stop them.</summary>
    public bool CanRequestAds => !MustAsk;

    public bool IsFormAvailable => isUpdated;

    private bool MustAsk => isUpdated && Choice == ConsentChoice.Unanswered && !wasAskedThisSession;

    public Task<ConsentError?> UpdateAsync(ConsentRequest request)
    {
        isUpdated |= Failure is null;
        return Task.FromResult(Failure);
    }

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
        World.Current.Preferences.Save();
        ChoiceChanged?.Invoke();
    }
}
