/*
 * Tests the toasts on screen: how they stack, how their plates fit the text, when they leave and
 * when a message reuses a toast. The constructor builds the service with real prefabs and a canvas
 * as dialog root. The tests then show toasts, advance the clock and look at what the scene
 * contains.
 */
using Engine.Injection;
using Engine.UI;
using Lattix.DependencyInjection;
using Lattix.MessageQueue;
using Lattix.Startup;
using PDLX.FlyingCoins;
using PDLX.Menu;
using PDLX.Screens;
using PDLX.Services;

namespace Tests.AppCode.Services;

public sealed class ToastServiceTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly ToastService toasts;

    public ToastServiceTests()
    {
        var services = new Container();
        new LattixInstaller().Install(services);
        var canvas = test.Scene.CreateUi("Dialogs");
        canvas.AddComponent<Canvas>();
        // The toasts need a parent on a canvas, so the root is set before any toast is shown.
        services.Resolve<MessageQueueManager>().DialogRoot = canvas;
        var prefabs = new PrefabLocator();
        prefabs.StorePrefabs(ScreenList.CreatePrefabInitializer());
        toasts = new ToastService(prefabs, services.Resolve<IInstantiator>(), services.Resolve<MessageQueueManager>());
    }

    /// <summary>
    /// Searches the scene at each use, so it also finds toasts that are on their way out, and
    /// progress toasts, which derive from SimpleToast.
    /// </summary>
    private SimpleToast[] Shown => [.. test.World.Scenes.FindAll<SimpleToast>()];

    public void Dispose() => test.Dispose();

    [Fact]
    public void Toasts_stack_up_and_the_rest_comes_down_when_the_oldest_goes()
    {
        toasts.ShowToast("First", 1f);
        toasts.ShowToast("Second", 3f);
        test.Advance(0.9);
        // A place in the stack is 74 units high: the first toast stands at 30 and the second at
        // 104.
        Assert.Equal([30, 104], Heights());

        test.Advance(1.0);
        // At 1.9 seconds the first toast has moved down one place, to 30 - 74 = -44, but still
        // exists, and the second has taken its place at 30.
        Assert.Equal([-44, 30], Heights());

        test.Advance(0.3);
        Assert.Equal("Second", Assert.Single(Shown).Text.Text);

        // Sorted, because the search promises no order.
        int[] Heights() => [.. Shown.Select(static toast => (int)MathF.Round(toast.Rect.AnchoredPosition.Y)).Order()];
    }

    [Theory]
    [InlineData("Coming Soon")]
    [InlineData("No connection. Your message is sent when it is back.")]
    [InlineData("You need more 🎲Dice and Tickets and Wrenches and Gold and Cash!")]
    [InlineData(
        "The server responded incorrectly while completing the purchase. Please try again later, or send a support request from the settings."
    )]
    public void A_text_stays_on_its_plate_however_long_it_is(string text)
    {
        toasts.ShowToast(text, 3f);

        var toast = Assert.Single(Shown);
        // The text must be about 40 units narrower than its plate, less a small tolerance for
        // rounding. The lower limit of 1 makes sure that the text was laid out at all.
        Assert.InRange(toast.Text.Layout.Size.X, 1f, toast.Rect.Rect.Width - 39.9f);
        Assert.InRange(toast.Text.Layout.Size.Y, 1f, toast.Rect.Rect.Height);
        Assert.InRange(toast.Rect.Rect.Width, 300f, 960f);
    }

    [Fact]
    public void A_progress_toast_stays_until_its_coins_have_landed_and_is_never_reused_for_a_text()
    {
        toasts.ShowProgressBarToast("Restoring", new ScriptableFlyingCoinType(), startCount: 3, endCount: 5, totalNeeded: 10);
        // The wait is taken before the text toast appears, so it covers the progress toast alone.
        // Had the next call renewed this toast for 60 seconds, the wait could not end within this
        // test.
        var (toast, gone) = (Assert.IsType<ProgressBarToast>(Assert.Single(Shown)), toasts.WaitForAllToastsAsync());
        toasts.ShowToast("Restoring", 60f);
        toast.OnCoinCollected(1);
        test.Advance(5.0);
        // One of the two coins from 3 to 5 is still missing, so the toast stays, however much time
        // passes.
        Assert.Equal(("4 / 10", false, false), (toast.ProgressText.Text, toast.ProgressComplete.IsActive, gone.IsCompleted));

        toast.OnCoinCollected(1);
        test.Advance(1.0);
        // A coin too many does not count past the end: the text stays at 5 / 10 and the bar at
        // half.
        toast.OnCoinCollected(1);
        test.Advance(1.0);
        Assert.Equal(("5 / 10", true, false), (toast.ProgressText.Text, toast.ProgressComplete.IsActive, gone.IsCompleted));
        Assert.Equal(0.5f, toast.ProgressBarFill.FillAmount, 0.001f);

        test.Advance(0.6);
        Assert.True(gone.IsCompleted);
    }

    [Fact]
    public void The_same_message_is_shown_once_and_its_time_begins_anew()
    {
        toasts.ShowToast("Camera 1 selected", 1f);
        test.Advance(0.8);
        toasts.ShowToast("Camera 1 selected", 1f);
        test.Advance(0.8);

        // After 1.6 seconds a toast of one second would have begun to leave; it still stands at
        // its place because the second call started its time again.
        Assert.Equal(30f, Assert.Single(Shown).Rect.AnchoredPosition.Y, 1f);

        test.Advance(1.3);
        Assert.Empty(Shown);
    }
}
