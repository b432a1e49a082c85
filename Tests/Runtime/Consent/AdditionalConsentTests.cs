/*
 * Checks which ad providers count as consented for a given consent string and status.
 */
using Lattix.Consent;

namespace Tests.Runtime.Consent;

public class AdditionalConsentTests
{
    /// <summary>
    /// Whole numbers are compared, so 3 does not match 35. Entries after "~dv." do not count, and
    /// without a string NotRequired is enough for consent.
    /// </summary>
    [Theory]
    [InlineData("1~1.35.41", ConsentStatus.Obtained, 35, true)]
    [InlineData("1~1.35.41", ConsentStatus.Obtained, 3, false)]
    [InlineData("2~1.35~dv.9", ConsentStatus.Obtained, 9, false)]
    [InlineData("3~35", ConsentStatus.Obtained, 35, false)]
    [InlineData("1~35", ConsentStatus.Required, 35, false)]
    [InlineData(null, ConsentStatus.NotRequired, 35, true)]
    public void Only_listed_providers_have_consent(string? data, ConsentStatus status, int provider, bool expected)
    {
        using var test = new TestWorld();
        test.ExpectError("Unrecognized IABTCF_AddtlConsent format: 3~35");

        Assert.Equal(expected, UMPConsentManager.HasAdditionalConsent(data, status, provider));
    }
}
