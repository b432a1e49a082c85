namespace Lattix.Consent;

public enum ConsentStatus
{
    Unknown = 0,
    NotRequired = 1,

    /// <summary>The player has not answered yet, or has refused.</summary>
    Required = 2,
    Obtained = 3,
}

public enum DebugGeography
{
    Disabled = 0,

    /// <summary>The European Economic Area.</summary>
    EEA = 1,
    NotEEA = 2,
    RegulatedUSState = 3,
    Other = 4,
}

/// <param name="DebugGeography">Applies to the test devices only.</param>
public sealed record ConsentRequest(bool IsUnderAgeOfConsent, DebugGeography DebugGeography, IReadOnlyList<string> TestDeviceIDs);

public sealed record ConsentError(int Code, string Message);

/// <summary>The platform's consent forms and the answer that it stores. Each task yields null on success.</summary>
public interface IConsentPlatform
{
    ConsentStatus Status { get; }

    bool CanRequestAds { get; }

    bool IsFormAvailable { get; }

    Task<ConsentError?> UpdateAsync(ConsentRequest request);

    /// <summary>For developers: forgets the answer and the last update.</summary>
    void Reset();

    Task<ConsentError?> LoadFormAsync();

    Task<ConsentError?> ShowFormIfRequiredAsync();

    Task<ConsentError?> ShowPrivacyOptionsFormAsync();
}

public static class ConsentStatusExtensions
{
    public static bool AllowsAnalytics(this ConsentStatus status) => status is ConsentStatus.NotRequired or ConsentStatus.Obtained;
}
