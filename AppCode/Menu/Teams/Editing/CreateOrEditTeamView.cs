/*
 * Fills, reads and submits the team form. InitializeForNewTeam and InitializeWithExistingTeam both
 * call Initialize first, which fills the dropdowns from the configuration, and then set the
 * values. CreateTeam and UpdateTeam read the fields back through the properties and pass a request
 * to Submit, which runs it under the page's loading indicator and closes the form on success. The
 * field editingTeam links the two halves: it is the team that UpdateTeam saves to, and null for a
 * new one.
 */
using System.Globalization;
using Engine.Injection;
using Engine.Json;
using Engine.UI;
using Engine.UI.Controls;
using Lattix.DependencyInjection;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Api;
using PDLX.GameData;
using PDLX.Kit.Controls;
using PDLX.Teams;

namespace PDLX.Menu.Teams.Editing;

/// <summary>The form that founds a team or changes its settings. A name is put together from two word lists.</summary>
public sealed class CreateOrEditTeamView : Component, IInjectOnLoad
{
    public const int DefaultMaxInactiveDays = 45;

    private const float LockedAlpha = 0.7f;

    private Guild? editingTeam;

    public required TeamsPage Owner { get; init; }

    public required DialogFrame Frame { get; init; }

    /// <summary>Holds all fields; locked for a member who may not change the settings.</summary>
    public required CanvasGroup Fields { get; init; }

    public required Dropdown FirstNameDropdown { get; init; }

    public required Dropdown LastNameDropdown { get; init; }

    public required Toggle IsOpenToggle { get; init; }

    public required TextInput MemberMaxInactiveDaysField { get; init; }

    public required TextInput RulesField { get; init; }

    public required Dropdown TagsDropdown { get; init; }

    public required GameButton CreateButton { get; init; }

    public required GameButton UpdateButton { get; init; }

    public string FirstName => FirstNameDropdown.Options[FirstNameDropdown.Value].Text;

    public string LastName => LastNameDropdown.Options[LastNameDropdown.Value].Text;

    public string FullName => $"{FirstName} {LastName}";

    public bool IsOpen => IsOpenToggle.IsOn;

    /// <summary>
    /// Text that is not a whole number, such as an empty field, counts as the default of 45 days.
    /// </summary>
    public int MemberMaxInactiveDays =>
        int.TryParse(MemberMaxInactiveDaysField.Text, CultureInfo.InvariantCulture, out var days) ? days : DefaultMaxInactiveDays;

    /// <summary>
    /// The multi-select value is a bit mask with one bit for each index in Config.Tags. A value of
    /// 5 has bits 0 and 2 set and yields the first and third tag.
    /// </summary>
    public JsonMap Metadata =>
        new TeamMetadata([.. Config.Tags.Where((_, index) => (TagsDropdown.Value & (1 << index)) != 0)], RulesField.Text).ToMap();

    private TeamsConfiguration Config => AppConfiguration.TeamsConfig;

    [InjectedProperty]
    private Func<GuildData, bool, Guild> TeamFactory { get; set; } = null!;

    [InjectedProperty]
    private AppConfiguration AppConfiguration { get; set; } = null!;

    public void InitializeForNewTeam()
    {
        Initialize(null);
        // Needs the options that Initialize has just filled in, because it picks an index among
        // them.
        RandomizeName();
        MemberMaxInactiveDaysField.Text = $"{DefaultMaxInactiveDays}";
        IsOpenToggle.IsOn = true;
    }

    public void InitializeWithExistingTeam(Guild team)
    {
        Initialize(team);
        ShowName(team.Data.name);
        var (tags, rules) = TeamMetadata.Of(team.Data);
        IsOpenToggle.IsOn = team.Data.isOpen;
        MemberMaxInactiveDaysField.Text = $"{team.Data.memberMaxInactiveDays}";
        RulesField.Text = rules;
        // The reverse of Metadata: tags at index 0 and 2 give 1 + 4 = 5. Adding works as an "or"
        // here, since each index has a bit of its own. The order of Config.Tags must be the same
        // when the value is read back.
        TagsDropdown.Value = Config.Tags.Select((tag, index) => tags.Contains(tag) ? 1 << index : 0).Sum();
    }

    /// <summary>Opens the form with all options, for a new team when there is none.</summary>
    public void Initialize(Guild? team)
    {
        editingTeam = team;
        // A new team can be edited by whoever founds it. For an existing team, a missing
        // LocalMember fails the pattern just like one without the right, and the form is only for
        // reading.
        var mayEdit = team is null or { LocalMember.CanAdministrate: true };
        Frame.Title.Text =
            team is null ? "New team"
            : mayEdit ? "Edit team"
            : "Team details";
        Fields.IsInteractable = mayEdit;
        Fields.Alpha = mayEdit ? 1f : LockedAlpha;
        Frame.Buttons.IsActive = mayEdit;
        CreateButton.SceneObject.IsActive = team is null;
        UpdateButton.SceneObject.IsActive = team is not null;
        // Filling again also undoes what ShowName may have left from another team: a single option
        // in a locked dropdown.
        Fill(FirstNameDropdown, Config.FirstNames);
        Fill(LastNameDropdown, Config.LastNames);
        Fill(TagsDropdown, Config.Tags);
        Frame.Open();
    }

    public void RandomizeName()
    {
        FirstNameDropdown.SetSilently(SeededRandom.Shared.Next(FirstNameDropdown.Options.Count));
        LastNameDropdown.SetSilently(SeededRandom.Shared.Next(LastNameDropdown.Options.Count));
    }

    public void CreateTeam()
    {
        var data = new GuildData
        {
            name = FullName,
            isOpen = IsOpen,
            memberMaxInactiveDays = MemberMaxInactiveDays,
            metadata = Metadata,
        };
        // CreateAsync is passed without being called, so the request starts inside Submit, under
        // the loading indicator.
        Submit(TeamFactory(data, false).CreateAsync);
    }

    public void UpdateTeam()
    {
        // Does nothing for a new team. The local variable keeps the request on this team even if
        // the form is opened for another one meanwhile.
        if (editingTeam is { } team)
            Submit(() => team.SyncWithServerAsync(IsOpen, FullName, Metadata, MemberMaxInactiveDays));
    }

    private static void Fill(Dropdown dropdown, IEnumerable<string> options, bool isInteractable = true)
    {
        dropdown.Options = [.. options.Select(static text => new DropdownOption(text))];
        dropdown.IsInteractable = isInteractable;
        dropdown.SetSilently(dropdown.Value);
    }

    private void ShowName(string name)
    {
        // Two dropdowns can only show exactly two words. A name such as "Foxes" or "Big Red Foxes"
        // does not match the pattern, and a random pair is selected.
        if (name.Split(' ') is not [var first, var last])
        {
            RandomizeName();
        }
        else if (Config.FirstNames.Contains(first) && Config.LastNames.Contains(last))
        {
            // Contains was checked for both words, so IndexOf cannot return -1 here.
            FirstNameDropdown.SetSilently(Array.IndexOf(Config.FirstNames, first));
            LastNameDropdown.SetSilently(Array.IndexOf(Config.LastNames, last));
        }
        else
        {
            // A word outside the lists becomes the only option. Both dropdowns are locked even if
            // just one word is unlisted, so the name cannot be changed by half.
            Fill(FirstNameDropdown, [first], isInteractable: false);
            Fill(LastNameDropdown, [last], isInteractable: false);
        }
    }

    /// <summary>A failure leaves the form open with what was entered.</summary>
    private void Submit(Func<Task> request) =>
        Owner.AwaitTaskWithLoadingIndicator(async () =>
        {
            // If this throws, the line that hides the form is skipped and the exception goes on to
            // the page. The view may also be gone after the await, hence the check.
            await request();
            if (this.IsAlive())
                Frame.SceneObject.IsActive = false;
        });
}
