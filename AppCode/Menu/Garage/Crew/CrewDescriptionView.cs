/*
 * Fills the description card through one method, Show, which the crew page calls whenever its
 * selection or the pending crew changes. With a member it shows the portrait, name and ability
 * text; without one it shows one of two placeholders, chosen by whether the player owns any crew.
 * The member last shown is remembered so that the portrait loads only on a change.
 */
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;

namespace PDLX.Menu.Garage.Crew;

/// <summary>The portrait, name and ability of the selected crew member.</summary>
public sealed class CrewDescriptionView : Component, IInjectOnLoad
{
    private CrewMember? shown;

    public required Image Portrait { get; init; }

    public required Label DescriptionTitleText { get; init; }

    public required Label DescriptionBodyText { get; init; }

    public required SceneObject NoSelectionPlaceholder { get; init; }

    public required SceneObject NoCrewPlaceholder { get; init; }

    [InjectedProperty]
    private EvaluatorVariablesFactory Variables { get; set; } = null!;

    [InjectedProperty]
    private GarageController Garage { get; set; } = null!;

    /// <param name="member">Null without a selection.</param>
    public void Show(CrewMember? member, bool ownsCrew)
    {
        NoSelectionPlaceholder.IsActive = member is null && ownsCrew;
        NoCrewPlaceholder.IsActive = member is null && !ownsCrew;
        DescriptionTitleText.Text = member?.Name ?? "";
        DescriptionBodyText.Text = member is null
            ? ""
            : AbilityDescription.ForSelectedCar(member.Description, member.DescriptionExpression, Variables, Garage);
        Portrait.SceneObject.IsActive = member is not null;
        // Null counts as a change, so a member selected again after an empty selection has the
        // icon loaded once more.
        if (member != shown)
            member?.LoadIcon(Portrait);
        shown = member;
    }
}
