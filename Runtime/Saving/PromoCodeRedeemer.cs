using Engine.Platform;
using Lattix.GameData;
using Lattix.Saving.DataStorage;
using Lattix.Util.Device;
using Lattix.Util.Notifications;
using Lattix.Util.Time;

namespace Lattix.Saving;

/// <summary>
/// Takes promo codes out of the links that open the game. A code is good once in a save game; what it gives waits in the ledger
/// until the game can show it.
/// </summary>
public abstract class PromoCodeRedeemer(ISaveGameBase saveGame, IAppConfiguration configuration, ISaveGameSource saveGameSource)
{
    public const string PromoCodeRedeemedNotification = "PromoCodeRedeemed";

    /// <summary>The details of that notification: the code, and the <see cref="RewardData"/>.</summary>
    public const string PromoCodeKey = "code";

    /// <inheritdoc cref="PromoCodeKey"/>
    public const string ContentsKey = "contents";

    private bool isWaitingForSources;
    private bool hasResigned;

    /// <summary>The last code handled, in lower case. One link can arrive in several ways, so an immediate repeat is ignored.</summary>
    public static string? LastHandledCode
    {
        get => World.State<State>().LastCode;
        private set => World.State<State>().LastCode = value;
    }

    /// <summary>What a link begins with; the rest is the code.</summary>
    protected abstract string PromoCodeURLPrefix { get; }

    /// <summary>All codes are known by now.</summary>
    protected virtual bool AreCodeSourcesReady => true;

    public void BecomeCurrentGame()
    {
        hasResigned = false;
        World.Current.Platform.LinkActivated += HandleURL;
        ApplicationUtils.AttributionDeepLinkResolved += HandleURL;
        HandleURL(World.Current.Platform.LaunchLink);
        HandleURL(ApplicationUtils.AttributionDeepLink);
    }

    public void ResignCurrentGame()
    {
        World.Current.Platform.LinkActivated -= HandleURL;
        ApplicationUtils.AttributionDeepLinkResolved -= HandleURL;
        hasResigned = true;

        // Codes that this save game has not processed are left to the next one, which receives the same links.
        if (isWaitingForSources)
            LastHandledCode = null;
    }

    /// <summary>Redeems the code in a link; links without <see cref="PromoCodeURLPrefix"/> are ignored.</summary>
    public void HandleURL(string? url)
    {
        if (url?.StartsWith(PromoCodeURLPrefix, StringComparison.Ordinal) == true)
            HandleResolvedCode(url[PromoCodeURLPrefix.Length..]);
    }

    public void HandleResolvedCode(string? code) => AsyncUtil.FireAndForget(HandleResolvedCodeAsync(code));

    public async Task HandleResolvedCodeAsync(string? code)
    {
        code = code?.ToLowerInvariant();
        if (string.IsNullOrEmpty(code) || code == LastHandledCode)
            return;

        LastHandledCode = code;
        Log.D($"Handling promo code '{code}'");
        var result = await HandleCodeAsync(code);
        if (hasResigned)
            return;

        Log.D($"Promo code '{code}' redemption result: {result}");

        // The player is told to try again.
        if (result == PromoCodeResult.Unavailable && LastHandledCode == code)
            LastHandledCode = null;
        HandlePromoCodeResult(result);
    }

    public async Task<PromoCodeResult> HandleCodeAsync(string code)
    {
        code = code.ToLowerInvariant();
        if (saveGame.Transactions.TransactionExists(code))
            return PromoCodeResult.AlreadyRedeemedLocally;

        var result = ProcessLocalPromoCode(code, out var reward);
        if (result == PromoCodeResult.InvalidCode && !AreCodeSourcesReady)
        {
            isWaitingForSources = true;
            await WaitForCodeSourcesReadyAsync();
            isWaitingForSources = false;
            result = hasResigned ? PromoCodeResult.Unavailable : ProcessLocalPromoCode(code, out reward);
        }

        if (result == PromoCodeResult.Success)
            PostNotification(code, reward!);
        return result == PromoCodeResult.InvalidCode ? await ProcessRemotePromoCodeAsync(code) : result;
    }

    protected virtual Task WaitForCodeSourcesReadyAsync() => Task.CompletedTask;

    protected virtual void HandlePromoCodeResult(PromoCodeResult result)
    {
        if (result == PromoCodeResult.Success)
            ClaimPromoCodes();
        else
            DisplayErrorMessage(result);
    }

    /// <summary>Gives and shows what waits in the ledger.</summary>
    protected abstract void ClaimPromoCodes();

    protected abstract void DisplayErrorMessage(PromoCodeResult result);

    /// <summary>Whether the time can be trusted enough for a code with dates.</summary>
    protected virtual bool CheckConnectedForDateAvailability() =>
        ApplicationUtils.InternetReachability != Reachability.NotReachable && TimeUtil.HasServerTime;

    /// <summary>For codes that the configuration does not know. There is no service that could be asked.</summary>
    protected virtual Task<PromoCodeResult> ProcessRemotePromoCodeAsync(string code) => Task.FromResult(PromoCodeResult.Unavailable);

    private PromoCodeResult ProcessLocalPromoCode(string code, out RewardData? reward)
    {
        reward = null;
        if (configuration.UniversalCodes.Get(code) is not { } promoCode)
            return PromoCodeResult.InvalidCode;

        if (promoCode.ActivationDate != DateTime.MinValue || promoCode.ExpirationDate != DateTime.MaxValue)
        {
            if (!CheckConnectedForDateAvailability())
                return PromoCodeResult.Unavailable;

            var now = GameTime.UsingDeviceTime ? GameTime.Now : TimeUtil.CurrentDate;
            if (now < promoCode.ActivationDate)
                return PromoCodeResult.Inactive;
            if (now > promoCode.ExpirationDate)
                return PromoCodeResult.Expired;
        }

        reward = promoCode.Reward;
        saveGame.Transactions.AddUnclaimedTransaction(
            new TransactionData(code, GameTime.Now) { Source = promoCode.Category, Contents = reward }
        );
        if (saveGameSource.CurrentSaveGameBase == saveGame)
            saveGameSource.SaveData();
        return PromoCodeResult.Success;
    }

    private void PostNotification(string code, RewardData reward) =>
        NotificationCenter.DefaultCenter.PostNotification(
            PromoCodeRedeemedNotification,
            this,
            new Dictionary<string, object?> { [PromoCodeKey] = code, [ContentsKey] = reward }
        );

    private sealed class State
    {
        public string? LastCode { get; set; }
    }
}
