/*
 * Puts badge views on buttons and compares what they display as the badge service changes. Views
 * share one location but differ in child and persistence: without a child the view shows a count,
 * with one just a dot. The service is injected into a view before it joins the scene.
 */
using Engine.Assets;
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.Badges;
using Lattix.Saving.DataStorage;

namespace Tests.Runtime.Badges;

public sealed class BadgeViewTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly BadgeLocation parts = DataAsset.Create<BadgeLocation>("parts");
    private readonly BadgeService badges = new(new GameDataBase());
    private readonly Container services = new();

    public BadgeViewTests() => services.AddInstance<IBadgeService>(badges);

    public void Dispose() => test.Dispose();

    [Fact]
    public void Each_view_minds_its_own_business()
    {
        badges.SetChildVisible(parts, "hood", true);
        var (all, hood, kept) = (Show(""), Show("hood"), Show("", isPersistent: true));
        badges.SetChildVisible(parts, "wheel", true);
        // The persistent view was shown when the count was 1 and stays there, even after
        // everything is marked seen.
        Assert.Equal(("2", "dot", "1"), (Read(all), Read(hood), Read(kept)));

        badges.SetChildVisible(parts, "hood", false);
        Assert.Equal(("1", "dark"), (Read(all), Read(hood)));
        // Moving the view to another child refreshes it at once, without a further frame.
        hood.ResetChildLocation("wheel");
        Assert.Equal("dot", Read(hood));

        all.MarkSeen();
        Assert.Equal(("dark", "dark", "1"), (Read(all), Read(hood), Read(kept)));
        all.Destroy();
        test.AdvanceFrames(1);
        // A destroyed view no longer reacts, so its dot stays off although the location has news
        // again.
        badges.SetVisible(parts, true);
        Assert.Equal("dark", Read(all));
    }

    /// <summary>
    /// Sums up a view as "dark" when its dot is off, else as its count text, else as "dot" when
    /// that text is empty.
    /// </summary>
    private static string Read(BadgeView view) =>
        !view.Dot!.IsActive ? "dark"
        : view.CountText!.Text is { Length: > 0 } count ? count
        : "dot";

    private BadgeView Show(string child, bool isPersistent = false)
    {
        var button = test.Scene.Create("button");
        var dot = new SceneObject("dot", button);
        var view = new BadgeView
        {
            Location = parts,
            ChildLocation = child,
            Dot = dot,
            CountText = dot.AddComponent<Label>(),
            Persistent = isPersistent,
        };
        services.Inject(view);
        button.AddComponent(view);
        test.AdvanceFrames(1);
        return view;
    }
}
