/*
 * Turns stored consent data into one block of text for the console. Describe reads each entry of a
 * fixed table from the preferences, then adds the providers found in the Additional Consent
 * string, which comes from the consent manager. DescribeProviders splits that string at "~" and
 * checks the version in front, and NameProvider translates the single entries.
 */
using Engine.Preferences;
using Lattix.Consent;

namespace Lattix.DesignConsole.Screens.Engagement;

/// <summary>Puts into words what the consent platform has stored under the keys of the Transparency and Consent Framework.</summary>
public static class StoredConsentText
{
    private const string KeyPrefix = "IABTCF_";

    /// <summary>
    /// Name is the label on the page, and Key follows the prefix in the preferences. Keys keep the
    /// framework's own spelling, so some start with a small letter. IsNumber picks GetInt or
    /// GetString, and must match the type under which the value was stored.
    /// </summary>
    private static readonly (string Name, string Key, bool IsNumber)[] Values =
    [
        ("purposeOneTreatment", "PurposeOneTreatment", true),
        ("vendorConsents", "VendorConsents", false),
        ("publisherCC", "PublisherCC", false),
        ("gdprApplies", "gdprApplies", true),
        ("specialFeatureOptIns", "SpecialFeatureOptIns", false),
        ("idfaFlowControl", "idfaFlowControl", true),
        ("vendorLegitimateInterests", "VendorLegitimateInterests", false),
        ("useNonStandardTexts", "UseNonStandardTexts", true),
        ("tcString", "TCString", false),
        ("policyVersion", "PolicyVersion", true),
        ("addtlConsent", "AddtlConsent", false),
        ("userConsentRecordId", "UserConsentRecordId", false),
        ("purposeConsents", "PurposeConsents", false),
        ("purposeLegitimateInterests", "PurposeLegitimateInterests", false),
        ("cmpSdkId", "CmpSdkID", true),
        ("cmpSdkVersion", "CmpSdkVersion", true),
        ("disclosedVendors", "DisclosedVendors", false),
        ("publisherConsent", "PublisherConsent", false),
        ("publisherLegitimateInterests", "PublisherLegitimateInterests", false),
        ("publisherCustomPurposesConsents", "PublisherCustomPurposesConsents", false),
        ("publisherCustomPurposesLegitimateInterests", "PublisherCustomPurposesLegitimateInterests", false),
    ];

    public static string Describe(PreferenceStore preferences)
    {
        var lines = Values.Select(value =>
            $"\n{value.Name}: {(value.IsNumber ? preferences.GetInt(KeyPrefix + value.Key) : preferences.GetString(KeyPrefix + value.Key))}"
        );
        return $"{string.Concat(lines)}\n\nAdditional consent given to: {DescribeProviders(UMPConsentManager.GetConsentString() ?? "")}\n";
    }

    /// <summary>The providers of an Additional Consent string. An entry without a known name stays as it is.</summary>
    public static string DescribeProviders(string additionalConsent) =>
        additionalConsent.Split('~') switch
        {
            ["1" or "2", var ids, ..] => string.Join(", ", ids.Split('.').Select(NameProvider)),
            ["" or "1" or "2", ..] => "[empty]",
            _ => $"Unrecognized version: {additionalConsent[..Math.Min(2, additionalConsent.Length)]}",
        };

    /// <summary>
    /// Returns the entry itself both when it isn't a number and when the enum has no name for it.
    /// For "2~7.x", the entry "7" is looked up, while "x" is printed unchanged.
    /// </summary>
    private static string NameProvider(string entry) =>
        int.TryParse(entry, out var id) ? Enum.GetName((AdditionalConsentId)id) ?? entry : entry;
}
