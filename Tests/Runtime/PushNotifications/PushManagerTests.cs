/*
 * Checks when push notifications become enabled: by themselves just once, and, where the system
 * needs a permission, only on a resume after it was granted. For the second case AskingSystem
 * replaces the current native plugin, and its IsAllowed plays the player's answer.
 */
using Lattix.PushNotifications;
using Lattix.Util.Device;
using Lattix.Util.LocalNotifications;
using PDLX.Menu;
using PDLX.Notifications;

namespace Tests.Runtime.PushNotifications;

public class PushManagerTests
{
    [Fact]
    public void Pushes_switch_on_by_themselves_only_once()
    {
        using var game = new TestGame();
        var pushes = game.Get<PushManager>();

        pushes.AutoEnablePushes();
        Assert.True(pushes.PushesEnabled);
        // Switching off by hand is the player's choice, and the second automatic attempt must not
        // undo it.
        pushes.PushesEnabled = false;
        pushes.AutoEnablePushes();

        Assert.False(pushes.PushesEnabled);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Where_a_permission_is_needed_the_answer_counts_when_the_game_resumes(bool allows)
    {
        using var game = new TestGame();
        var system = new AskingSystem();
        NativePlugin.Current = system;
        var (pushes, notifications) = (game.Get<PushManager>(), game.Get<ILocalNotificationsManager>());
        notifications.Initialize();

        game.Get<Settings>().NotificationsEnabled = true;
        // The answer changes during the pause, so only the resume can make the game notice it.
        game.Test.World.SetPaused(true);
        Assert.False(pushes.PushesEnabled);
        system.IsAllowed = allows;
        game.Test.World.SetPaused(false);

        Assert.Equal(allows, pushes.PushesEnabled);
        Assert.Equal(allows, game.Get<LocalNotificationService>().ScheduledLocalNotifications.Count > 0);
    }

    private sealed class AskingSystem : NativePlugin
    {
        public bool IsAllowed { get; set; }

        /// <summary>
        /// Android asks the player for the notification permission from API level 33 on.
        /// </summary>
        public override int AndroidApiLevel => 33;

        public override bool HasPermission(string permission) => IsAllowed;
    }
}
