/*
 * Lets the player change their own name from the details dialog. Rename and ChangeName lead to
 * ChangeNameAsync, which asks the server under the page's loading indicator. An accepted name is
 * stored in PlayerManager; a refusal is explained in an alert, and the field goes back to the
 * member's present name.
 */
using Engine.Injection;
using Engine.UI.Controls;
using Lattix.DependencyInjection;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Players;
using Lattix.MessageQueue;
using Lattix.Util.Time;
using PDLX.SaveData;
using PDLX.Teams;

namespace PDLX.Menu.Teams.Members;

/// <summary>The player's own details, where they can change their name.</summary>
public sealed class LocalTeamMemberView : TeamMemberViewBase<LoggedInPlayer>, IInjectOnLoad
{
    private const string UnknownError = "Unknown error while changing name";

    public required TextInput EditNameField { get; init; }

    [InjectedProperty]
    private MessageQueueManager MessageQueueManager { get; set; } = null!;

    [InjectedProperty]
    private IGuildService GuildService { get; set; } = null!;

    [InjectedProperty]
    private ITimeSource TimeSource { get; set; } = null!;

    [InjectedProperty]
    private PlayerManager PlayerManager { get; set; } = null!;

    [InjectedProperty]
    private TeamService TeamService { get; set; } = null!;

    public void Initialize(LoggedInPlayer member) => InitializeBase(member);

    public void Rename() => ChangeName(EditNameField.Text);

    public void ChangeName(string newName)
    {
        var name = newName.Trim();
        // An empty or unchanged name sends no request. With the name "Ann", entering " Ann " is
        // trimmed to the same text and ignored.
        if (name.Length > 0 && name != Member.Name.Trim())
            Owner.AwaitTaskWithLoadingIndicator(() => ChangeNameAsync(name));
    }

    protected override void OnNameChanged(IPlayer player)
    {
        base.OnNameChanged(player);
        // Keeps the field in step with the member, and replaces whatever was typed there.
        EditNameField.Text = Member.Name;
    }

    private async Task ChangeNameAsync(string name)
    {
        // The player's summary is brought up to date and serialized first, because it travels in
        // the same request as the name.
        var result = await Member.UpdatePlayerDataAsync(name, TeamService.UpdateAndSerializeSummaryPlayerData());
        if (result == PlayerNameChangeResult.Success)
        {
            // Set only after success, so that a refused name does not reach the player's own data.
            PlayerManager.PlayerName = name;
            return;
        }

        // The alert goes to the game's queue and appears even if this dialog is gone by now. Only
        // the field needs the view to be alive.
        MessageQueueManager.GameMessages.QueueAlert(Explain(result));
        if (this.IsAlive())
            EditNameField.Text = Member.Name;
    }

    private string Explain(PlayerNameChangeResult refusal)
    {
        switch (refusal)
        {
            case PlayerNameChangeResult.Cooldown:
                // Without login info the whole subtraction gives null, and the text below shows a
                // wait of zero.
                var remaining = GuildService.CurrentLoginInfo?.player.nextAvailableNameChangeDateTime.ToUniversalTime() - TimeSource.Now;
                var wait = TimeUtil.StringFromTimespan(remaining ?? TimeSpan.Zero, 2, showSmallestEmptyUnits: true);
                return $"You can't change your name right now.\nTry again in {wait}.";
            case PlayerNameChangeResult.NameTooLong:
                return "Name too long";
            case PlayerNameChangeResult.NameNotAllowed:
                return "Name not allowed";
            case PlayerNameChangeResult.UnknownError:
                return UnknownError;
            default:
                // A result without a case of its own is logged with its value, while the player
                // reads the general text.
                Log.E($"Unknown result {refusal} while changing name");
                return UnknownError;
        }
    }
}
