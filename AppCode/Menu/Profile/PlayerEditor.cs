/*
 * Lets the player edit their name while the team service is reachable, and shows a loading or an
 * error area otherwise. Enabling the component fills the field and starts a login if one is
 * needed; Update then derives the visible area and the cooldown text from the service's state in
 * every frame. ConfirmAsync checks the input, asks the player, sends the name and stores it
 * locally only after the service has accepted it. All its failures leave through Refuse, which
 * resets the field.
 */
using Engine.Injection;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Api;
using Lattix.MessageQueue;
using Lattix.Util.Time;
using PDLX.Menu.Widgets;
using PDLX.SaveData;
using PDLX.Services;
using PDLX.Teams;

namespace PDLX.Menu.Profile;

/// <summary>Changes the player's name through the team service, which checks names and makes players wait between changes.</summary>
public sealed class PlayerEditor : Component, IInjectOnLoad
{
    public const string DefaultHint = "Click to change your name";

    private const string FailureText = "Your profile could not be updated";
    private const float ToastSeconds = 3f;

    /// <summary>
    /// From this length on a wait counts as endless: CanEverChangeName turns false, and AskAsync
    /// names no period.
    /// </summary>
    private static readonly TimeSpan EffectivelyInfiniteCooldown = TimeSpan.FromDays(1000);

    private Countdown countdown = new(units: 2);
    private bool hasFailedToConnect;

    public enum ProfileEditState
    {
        Loading = 0,
        Editable = 1,
        Error = 2,
    }

    public required TextInput NewNameField { get; init; }

    public required Label NameLengthText { get; init; }

    public required Label TapOrCooldownDuration { get; init; }

    public required SceneObject EditableArea { get; init; }

    public required SceneObject LoadingArea { get; init; }

    public required SceneObject Error { get; init; }

    public bool IsReadyToEdit => !IsInMaintenance && Guilds.ServiceState == GuildStatus.Cohortis && Guilds.LoggedInUser is not null;

    /// <summary>
    /// Readiness is checked first, so an earlier failed attempt no longer matters once the login
    /// works.
    /// </summary>
    public ProfileEditState State =>
        IsReadyToEdit ? ProfileEditState.Editable
        : hasFailedToConnect ? ProfileEditState.Error
        : ProfileEditState.Loading;

    private bool IsInMaintenance => Guilds.SessionMaintenanceState != SessionMaintenanceState.NotInMaintenance;

    private TimeSpan Cooldown => Guilds.CurrentLoginInfo?.player.nameChangeCooldownDurationTicks ?? TimeSpan.Zero;

    /// <summary>
    /// Zero or less means that the name can be changed now; without login info the wait is zero.
    /// CanEverChangeName compares it with the cooldown: for a cooldown of 7 days, a wait of 69 days
    /// is still a wait, but 70 days count as a block.
    /// </summary>
    private TimeSpan RemainingWait =>
        Guilds.CurrentLoginInfo?.player.nextAvailableNameChangeDateTime.ToUniversalTime() - Time.Now.ToUniversalTime() ?? TimeSpan.Zero;

    /// <summary>A wait far beyond the cooldown is how the service blocks a player's name changes.</summary>
    private bool CanEverChangeName =>
        RemainingWait <= TimeSpan.Zero || (RemainingWait < EffectivelyInfiniteCooldown && RemainingWait / 10 < Cooldown);

    [InjectedProperty]
    private PlayerManager Player { get; set; } = null!;

    [InjectedProperty]
    private IGuildService Guilds { get; set; } = null!;

    [InjectedProperty]
    private TeamService Teams { get; set; } = null!;

    [InjectedProperty]
    private MessageQueueManager Messages { get; set; } = null!;

    [InjectedProperty]
    private IWaitMessageHandler WaitMessages { get; set; } = null!;

    [InjectedProperty]
    private ITimeSource Time { get; set; } = null!;

    [InjectedProperty]
    private ToastService Toasts { get; set; } = null!;

    public void Populate()
    {
        var name = Guilds.LoggedInUser?.Name ?? "";
        // The length is taken from the field afterwards, so it counts the shortened name.
        NewNameField.SetSilently(PlayerManager.Shorten(name));
        ShowLength(NewNameField.Text);
        countdown = new Countdown(units: 2);
    }

    public void ShowLength(string name) => NameLengthText.Text = $"{name.Length} / {NewNameField.CharacterLimit}";

    /// <summary>Sends the name together with the player's summary.</summary>
    /// <returns>False when the player changed their mind, or has been told why it failed.</returns>
    public async Task<bool> ConfirmAsync()
    {
        // Trimming turns a name of nothing but spaces into an empty one, which is refused below
        // without asking the service.
        var name = NewNameField.Text.Trim();
        if (Guilds.LoggedInUser is not { } user)
            return Refuse(FailureText);
        if (name.Length == 0)
            return Refuse(Explain(PlayerNameChangeResult.NameNotAllowed));
        // The question comes last, and only for a real change that starts a cooldown. Spaces added
        // around the old name do not count as a change.
        if (name != user.Name.Trim() && Cooldown > TimeSpan.Zero && !await AskAsync())
            return Refuse(reason: null);

        var wait = WaitMessages.CreateWaitMessage("Please wait...", "Updating", cancelable: false);
        // Queued without awaiting it, because the message has to stay up while the update below
        // runs.
        Messages.GameMessages.QueueMessage(wait);
        try
        {
            var result = await user.UpdatePlayerDataAsync(name, Teams.UpdateAndSerializeSummaryPlayerData());
            if (result != PlayerNameChangeResult.Success)
                return Refuse(Explain(result));

            // Reached only on success, so a refused name never replaces the local one.
            Player.PlayerName = name;
            return true;
        }
        catch (Exception failure)
        {
            Log.W($"The profile could not be updated. {failure.Message}");
            return Refuse(FailureText);
        }
        finally
        {
            // Also runs on the early return and after an exception. The message cannot be
            // cancelled by the player, so it would otherwise stay on the screen.
            WaitMessages.HideWaitMessageWithExtremePrejudice(wait);
        }
    }

    protected override void OnEnabled()
    {
        // The handlers are added before Connect, so that a login which completes at once still
        // fills the field.
        Guilds.AuthenticationSuccess += Populate;
        Guilds.SessionMaintenanceStateChanged += Connect;
        Populate();
        Connect();
    }

    protected override void OnDisabled()
    {
        Guilds.AuthenticationSuccess -= Populate;
        Guilds.SessionMaintenanceStateChanged -= Connect;
    }

    protected override void Update()
    {
        // State has a single value, so exactly one of the three areas is active.
        LoadingArea.IsActive = State == ProfileEditState.Loading;
        EditableArea.IsActive = State == ProfileEditState.Editable;
        Error.IsActive = State == ProfileEditState.Error;
        ShowCooldown();
    }

    private void ShowCooldown()
    {
        // The field is locked during a wait. When TryUpdate returns false, the label keeps its
        // last text.
        NewNameField.IsInteractable = RemainingWait <= TimeSpan.Zero;
        if (NewNameField.IsInteractable)
            TapOrCooldownDuration.Text = DefaultHint;
        else if (!CanEverChangeName)
            TapOrCooldownDuration.Text = "You can't change your name";
        else if (countdown.TryUpdate(RemainingWait, out var text))
            TapOrCooldownDuration.Text = $"Wait {text} to change name";
    }

    private void Connect()
    {
        // Clearing the flag makes State show loading, and not the old error, during the new
        // attempt.
        hasFailedToConnect = false;
        if (!IsReadyToEdit)
            AsyncUtil.FireAndForget(ConnectAsync());
    }

    private async Task ConnectAsync()
    {
        await Guilds.TryAuthenticateAsync();
        // Maintenance is not counted as a failure. The loading area stays until the maintenance
        // state changes, which calls Connect again.
        hasFailedToConnect = !IsReadyToEdit && !IsInMaintenance;
    }

    private async Task<bool> AskAsync()
    {
        var duration = TimeUtil.FormattedSingleUnitStringFromTimespan(
            Cooldown,
            "{0}{1}",
            " {0}",
            "a moment",
            TimeUtil.TimeIntervalType.Day
        );
        // For a cooldown of 1000 days or more the period is left out, and the question simply ends
        // in "change it again."
        var period = Cooldown < EffectivelyInfiniteCooldown ? $" for {duration.ToLowerInvariant()}" : "";
        var answer = await Messages.GameMessages.QueueMessageAsync(
            $"Do you want to change your name? You will not be able to change it again{period}."
        );
        // Any answer other than yes, such as closing the dialog, keeps the old name.
        return answer.Result == DialogResult.Yes;
    }

    private string Explain(PlayerNameChangeResult result)
    {
        // A value that the enum does not know is logged and still gets the general failure text
        // from the last arm.
        if (!Enum.IsDefined(result))
            Log.E($"Unknown result {result} while changing name");
        // The guarded cooldown arm has to come first; the one after it is for players whose wait
        // amounts to a block.
        return result switch
        {
            PlayerNameChangeResult.Cooldown when CanEverChangeName => "You need to wait to change your name again",
            PlayerNameChangeResult.Cooldown => "You cannot change your name",
            PlayerNameChangeResult.NameTooLong => "Please enter a shorter name",
            PlayerNameChangeResult.NameNotAllowed => "Please enter a different name",
            _ => FailureText,
        };
    }

    private bool Refuse(string? reason)
    {
        // Null means that the player declined, which needs no toast.
        if (reason is not null)
            Toasts.ShowToast(reason, ToastSeconds);
        // The component may have been destroyed while ConfirmAsync was waiting, and its field must
        // not be touched then.
        if (this.IsAlive())
            Populate();
        return false;
    }
}
