/*
 * Drives the profile page, which is in one of two states: information or editing. ShowPlayer picks
 * the local or the remote path; both set up the shared card, then end in Show, which resets the
 * state, fills the figures and opens the frame. OpenEdit starts an edit, and ConfirmEdit or Close
 * ends it. EditState's active flag is the record of the current state, and Close reads it to
 * decide what closing means.
 */
using Engine.Injection;
using Engine.UI.Controls;
using Lattix.Kelvra.Guilds.Players;
using Lattix.MessageQueue;
using Lattix.Util.Net.Services;
using PDLX.GameData;
using PDLX.Kit.Controls;
using PDLX.Menu.Dialogs;
using PDLX.Teams;

namespace PDLX.Menu.Profile;

/// <summary>Shows a player's card and figures, and lets the local player edit the card.</summary>
public sealed class ProfilePanel : FocusedPanel
{
    /// <summary>
    /// True while the editor is awaited, so that a second press of the button starts no second
    /// confirmation.
    /// </summary>
    private bool isConfirming;

    public required PageFrame Frame { get; init; }

    public required ProfileStyle Style { get; init; }

    public required LocalPlayerProfileDisplayer LocalPlayerProfileDisplayer { get; init; }

    public required PlayerProfileDisplayer RemotePlayerProfileDisplayer { get; init; }

    public required ProfileStatsView Stats { get; init; }

    /// <summary>Shown for the local player only.</summary>
    public required SceneObject Team { get; init; }

    public required GameButton EditButton { get; init; }

    public required SceneObject InfoState { get; init; }

    public required SceneObject EditState { get; init; }

    public required CosmeticSelectionPanel[] SelectionPanels { get; init; }

    /// <summary>One for each of the <see cref="SelectionPanels"/>.</summary>
    public required Toggle[] SelectionTabs { get; init; }

    public required PlayerEditor Editor { get; init; }

    [InjectedProperty]
    private TeamService Teams { get; set; } = null!;

    [InjectedProperty]
    private AppConfiguration Configuration { get; set; } = null!;

    [InjectedProperty]
    private IAuthService Auth { get; set; } = null!;

    [InjectedProperty]
    private MessageQueueManager Messages { get; set; } = null!;

    public void ShowPlayer(IPlayer player)
    {
        if (player.IsLocalPlayer)
            ShowLocalPlayer();
        else
            ShowRemotePlayer(player);
    }

    public void ShowLocalPlayer()
    {
        if (!Configuration.ProfileConfig.EnableProfilePanel)
            return;

        Style.Apply();
        // Must run before the figures are read from LocalTeamMemberData below.
        Teams.UpdateLocalTeamMemberData();
        // Without a user id there is no edit button.
        EditButton.SceneObject.IsActive = !string.IsNullOrEmpty(Auth.UserId);
        Team.IsActive = true;
        // Stops following the last remote player, whose changes would otherwise overwrite the
        // local player's card.
        RemotePlayerProfileDisplayer.Initialize(null);
        LocalPlayerProfileDisplayer.IsEnabled = true;
        Show(Teams.LocalTeamMemberData);
    }

    public void ShowRemotePlayer(IPlayer player)
    {
        EditButton.SceneObject.IsActive = false;
        Team.IsActive = false;
        LocalPlayerProfileDisplayer.IsEnabled = false;
        RemotePlayerProfileDisplayer.Initialize(player);
        Show(TeamMemberData.FromSummaryPlayerData(player.SummaryPlayerData));
    }

    public void OpenEdit()
    {
        // Cancelling leaves a pick pending in its panel, so old picks are dropped here, before the
        // first panel is shown and marks its choice.
        foreach (var panel in SelectionPanels)
            panel.Discard();
        ShowSelectionPanel(0);
        SetEditing(true);
    }

    public void ShowSelectionPanel(int index)
    {
        // Needs a tab for each panel, since one index is used for both arrays.
        for (var i = 0; i < SelectionPanels.Length; i++)
        {
            SelectionPanels[i].SceneObject.IsActive = i == index;
            // Set silently because a tab's change handler calls this method.
            SelectionTabs[i].SetSilently(i == index);
        }
    }

    public void ConfirmEdit()
    {
        if (!isConfirming)
            AsyncUtil.FireAndForget(ConfirmEditAsync());
    }

    public void ShowComingSoon() => Messages.GameMessages.QueueAlert("More Coming Soon!", "Stats");

    /// <summary>While editing, it only leaves the edit mode and drops the picks that were not confirmed.</summary>
    public override void Close()
    {
        if (!EditState.IsActive)
        {
            Frame.Close();
            return;
        }

        // The state changes first; the refresh then puts the stored look back on the card in place
        // of the previews.
        SetEditing(false);
        LocalPlayerProfileDisplayer.Refresh();
    }

    private void Show(TeamMemberData data)
    {
        SetEditing(false);
        Stats.Show(data);
        Frame.Open();
    }

    private void SetEditing(bool isEditing)
    {
        InfoState.IsActive = !isEditing;
        EditState.IsActive = isEditing;
    }

    private async Task ConfirmEditAsync()
    {
        // The picks are applied before the editor is awaited, so they stand even if it returns
        // false.
        foreach (var panel in SelectionPanels)
            panel.Confirm();

        isConfirming = true;
        try
        {
            // The page may be destroyed or the edit cancelled during the wait. Without the check
            // of EditState, Close would then shut the whole page instead of leaving the edit mode.
            if (await Editor.ConfirmAsync() && this.IsAlive() && EditState.IsActive)
                Close();
        }
        finally
        {
            isConfirming = false;
        }
    }
}
