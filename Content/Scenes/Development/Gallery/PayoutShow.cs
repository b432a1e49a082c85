/*
 * Plays a payout as a queue of actions on one runner: the money flies in, the amount counts up,
 * the picture blinks and fades. Play refills the queue, and its two break points are the stops
 * that Skip jumps to.
 */
using Engine.UI;
using Engine.UI.Graphics;
using Lattix.Actions;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Pictures;

namespace PDLX.Content.Scenes.Development.Gallery;

/// <summary>Queued steps on one object: money flies in, is counted, blinks and leaves. Skipping jumps to the next stop.</summary>
internal sealed class PayoutShow
{
    private const int Prize = 1250;
    private static readonly Vector2 Flight = new(0f, 70f);

    private readonly RectTransform money;
    private readonly Image picture;
    private readonly Label amount;
    private readonly ActionRunner runner;

    public PayoutShow(SceneObject place)
    {
        var coin = place.Inside(Edge.Left, 120f, 86f);
        picture = coin.AddPicture(new MoneySprite("payout", isGold: true, pieces: 5), Color.White.WithAlpha(0f));
        money = coin.Rect;
        amount = place.Inside(Edge.Right, 150f, 50f).AddText("0", Lettering.Value with { Size = 34f });
        runner = place.AddComponent<ActionRunner>();
    }

    public void Play()
    {
        SkipAll();
        // Read only after SkipAll has finished a running flight, which ends at the resting place.
        // Read in mid-flight, it would take a raised position for the rest, and the money would
        // settle higher after such a press.
        var rest = money.AnchoredPosition;
        amount.Text = "0";
        runner.AddAction(new Move2DAction(money, 0.5f, rest + Flight, rest).And(new FadeAction(picture, 0.3f, 0f, 1f)));
        runner.AddBreakPoint();
        runner.AddAction(new TextNumberAction(amount, 1.5f, Prize) { StringFormat = "N0" });
        runner.AddBreakPoint();
        runner.AddAction(new FadeAction(picture, 0.3f, [1f, 0.2f, 1f], shouldResetFirstPoint: false).Repeat(4));
        runner.AddAction(new FadeAction(picture, 0.4f, 1f, 0f));
    }

    public void Skip() => runner.FinishToNextBreakPoint();

    private void SkipAll()
    {
        // One call goes no further than the next break point, so it is repeated until the queue is
        // empty.
        while (runner.Count > 0)
            runner.FinishToNextBreakPoint();
    }
}
