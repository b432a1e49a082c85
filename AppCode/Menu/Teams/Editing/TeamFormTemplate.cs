/*
 * Lays out the team dialog from top to bottom and wires it to a CreateOrEditTeamView. The controls
 * are created first, then handed to the view, and the three buttons are bound last because their
 * handlers belong to it. Values and options are left to the view, which sets them each time the
 * form opens.
 */
using Engine.UI;
using PDLX.Kit;
using PDLX.Kit.Controls;

namespace PDLX.Menu.Teams.Editing;

/// <summary>The dialog that founds or edits a team.</summary>
internal static class TeamFormTemplate
{
    private const float RowHeight = 46f;
    /// <summary>
    /// Four characters allow up to 9999 days.
    /// </summary>
    private const int MaxDaysLength = 4;

    public static CreateOrEditTeamView Add(SceneObject place, TeamsPage owner)
    {
        var frame = place.AddClosableDialog("New team");
        // The 536 units hold the first name from 0 to 232, the last name from 240 to 472 and the
        // dice button from 484 to 532.
        var name = frame.Content.Cell(536f, RowHeight);
        var first = name.Inside(Edge.Left, 232f, RowHeight).AddDropdown();
        var last = name.Inside(Edge.Left, 232f, RowHeight, 240f).AddDropdown();
        var randomize = name.Inside(Edge.Right, 48f, RowHeight, 4f).AddIconButton("dice");
        var tags = frame.Content.AddFormRow("Tags", RowHeight).AddDropdown();
        // Makes the dropdown's value a bit mask, which the view relies on when it reads and sets
        // tags.
        tags.IsMultiSelect = true;
        tags.EmptyCaption = "None";
        var isOpen = frame.Content.AddFormRow("Open to all", 38f).Inside(Edge.Left, 78f, 34f, 4f).AddSwitch(isOn: true);
        var days = frame.Content.AddFormRow("Max. inactive days", RowHeight).Inside(Edge.Left, 110f, RowHeight).AddTextField("Days").Input;
        days.CharacterLimit = MaxDaysLength;
        var rules = frame.Content.Cell(height: 96f).AddTextArea("Team rules").Input;
        rules.CharacterLimit = TeamMetadata.MaxRulesLength;

        // Both buttons are created here, but Initialize shows just the one that fits the case.
        var view = place.AddComponent(
            new CreateOrEditTeamView
            {
                Owner = owner,
                Frame = frame,
                Fields = frame.Content.AddComponent<CanvasGroup>(),
                FirstNameDropdown = first,
                LastNameDropdown = last,
                IsOpenToggle = isOpen,
                MemberMaxInactiveDaysField = days,
                RulesField = rules,
                TagsDropdown = tags,
                CreateButton = frame.Buttons.Cell(257f, 56f).AddButton("Found team", ButtonStyle.Confirm),
                UpdateButton = frame.Buttons.Cell(257f, 56f).AddButton("Save changes", ButtonStyle.Confirm),
            }
        );
        randomize.Clicked.Bind(view.RandomizeName);
        view.CreateButton.Clicked.Bind(view.CreateTeam);
        view.UpdateButton.Clicked.Bind(view.UpdateTeam);
        return view;
    }
}
