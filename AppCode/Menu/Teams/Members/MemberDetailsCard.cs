using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit.Controls;
using PDLX.Menu.Profile;

namespace PDLX.Menu.Teams.Members;

/// <summary>The controls that the details of every member have.</summary>
public sealed class MemberDetailsCard : Component
{
    public required DialogFrame Frame { get; init; }

    public required PlayerProfileView Portrait { get; init; }

    public required Label MemberRank { get; init; }

    public required Label JoinedTime { get; init; }

    public required Label FirstPlayedTime { get; init; }

    /// <summary>Stays transparent until the points have loaded, so that the dialog keeps its height.</summary>
    public required CanvasGroup PointsContainer { get; init; }

    public required Label PointsSubmittedThisVersion { get; init; }

    public required Label PointsSubmittedLastVersion { get; init; }

    public Label MemberName => Frame.Title;
}
