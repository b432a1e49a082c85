using Lattix.GameData;
using Lattix.Util.Time;

namespace PDLX.UserData;

/// <summary>A promo code; its ID is the code in lower case. Its dates are US Central time unless they end in an offset from UTC.</summary>
public sealed class PDLXPromoCode : PromoCode
{
    /// <summary>The source of the transactions that codes record.</summary>
    public const string PromoCodeCategory = "promocode";

    public PDLXPromoCode() => Category = PromoCodeCategory;

    /// <summary>Blank for a code that is active from the start.</summary>
    public string? Activation { get; set; }

    /// <summary>Blank for a code that never expires.</summary>
    public string? Expiration { get; set; }

    public override DateTime ActivationDate => Parse(Activation) ?? DateTime.MinValue;

    public override DateTime ExpirationDate => Parse(Expiration) ?? DateTime.MaxValue;

    private DateTime? Parse(string? text)
    {
        if (string.IsNullOrWhiteSpace(text))
            return null;

        try
        {
            return TimeUtil.ParseCtStringToUtcDateTime(text);
        }
        catch (FormatException)
        {
            Log.W($"Promo code '{ID}' has an unparseable date '{text}'; treating it as unset.");
            return null;
        }
    }
}
