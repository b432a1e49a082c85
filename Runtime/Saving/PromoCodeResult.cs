/*
 * Names the outcomes of redeeming a promo code and turns each into English text for the player.
 * Both extension methods are plain switches over the value and touch no state. A member added to
 * the enum needs an arm in each switch, or the player sees the generic error text.
 */
namespace Lattix.Saving;

public enum PromoCodeResult
{
    Success = 0,

    /// <summary>The code has already been redeemed in this save game.</summary>
    AlreadyRedeemedLocally = 1,

    AlreadyRedeemedRemote = 2,

    /// <summary>It cannot be checked now.</summary>
    Unavailable = 3,

    InvalidCode = 4,

    /// <summary>The code exists, but is not valid yet.</summary>
    Inactive = 5,

    Expired = 6,
}

public static class PromoCodeResultExtensions
{
    /// <summary>
    /// Both kinds of redeemed code share one title, and only the message tells them apart. Success
    /// gives an empty string.
    /// </summary>
    public static string GetErrorTitle(this PromoCodeResult result) =>
        result switch
        {
            PromoCodeResult.Success => "",
            PromoCodeResult.AlreadyRedeemedLocally or PromoCodeResult.AlreadyRedeemedRemote => "Code Used",
            PromoCodeResult.Unavailable => "Connection Error",
            PromoCodeResult.InvalidCode => "Invalid Code",
            PromoCodeResult.Inactive => "Inactive Code",
            PromoCodeResult.Expired => "Expired Code",
            _ => "Error",
        };

    /// <summary>
    /// Success has text here but no title, so a non-empty message does not mean failure.
    /// </summary>
    public static string GetErrorMessage(this PromoCodeResult result) =>
        result switch
        {
            PromoCodeResult.Success => "Success",
            PromoCodeResult.AlreadyRedeemedLocally => "You already redeemed this code.",
            PromoCodeResult.AlreadyRedeemedRemote => "This code has already been redeemed.",
            PromoCodeResult.Unavailable => "The code could not be redeemed. Check your internet connection and try again.",
            PromoCodeResult.InvalidCode => "The code is invalid. Check spelling and try again.",
            PromoCodeResult.Inactive => "This code is currently inactive, but will activate soon.",
            PromoCodeResult.Expired => "This code has passed its expiration date.",
            _ => "An unknown error occurred trying to redeem the code.",
        };
}
