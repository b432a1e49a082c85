namespace Lattix.Consent;

/// <summary>Some providers of the Additional Consent list, by their IDs. For any other provider, pass its ID as a number.</summary>
public enum AdditionalConsentId
{
    AdPredictive = 43,
    Adriver = 46,
    Adtelligence = 55,
    Akamai = 70,
    Meta = 89,
    Booking_com = 108,
}
