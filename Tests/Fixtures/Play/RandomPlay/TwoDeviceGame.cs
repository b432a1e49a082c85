using Tests.Play.Accounts;
using Tests.Play.Network;
using Tests.Play.Saving;

namespace Tests.Play.RandomPlay;

/// <summary>
/// One player with two devices and two ways to sign in, each device played by an <see cref="AccountMonkey"/>. It ends when
/// progress is gone that the player has not agreed to lose, or of which nobody has kept a copy.
/// </summary>
public sealed class TwoDeviceGame : IDisposable
{
    private const string FirstAddress = "ada@example.org";
    private const int ActionsShown = 25;

    private readonly TestNetwork network = new();
    private readonly Dictionary<string, string> passwords = new()
    {
        [FirstAddress] = AccountDriver.Password,
        ["bo@example.org"] = AccountDriver.Password,
    };
    private readonly SeededRandom random;
    private readonly List<string> actions = [];
    private readonly HashSet<Wealth> givenUp = [];
    private readonly Hand[] hands;
    private Dictionary<string, Wealth?> cloud = [];

    private TwoDeviceGame(int number)
    {
        random = new SeededRandom((ulong)number);
        hands = [AddHand(), AddHand()];
        if (random.Next(4) > 0)
        {
            hands[0].Device.Play(static game => game.CreateAccount(FirstAddress));
            hands[1].Device.Play(static game => game.SignIn(FirstAddress));
        }

        cloud = ReadCloud();
        foreach (var hand in hands)
            hand.Owned = hand.Device.Play(Wealth.InPlay);
    }

    /// <returns>What was lost, and the actions that led to it; null when nothing was.</returns>
    public static string? FindLoss(int number, int actions)
    {
        using var game = new TwoDeviceGame(number);
        var hand = game.hands[0];
        for (var i = 0; i < actions; i++)
        {
            if (game.random.Next(12) == 0)
                hand = Array.Find(game.hands, other => other != hand)!;
            if (game.Act(hand) is { } loss)
                return $"Game {number}: {loss}\n{string.Join('\n', game.actions.TakeLast(ActionsShown))}";
        }

        return null;
    }

    public void Dispose() => network.Dispose();

    private Hand AddHand()
    {
        var device = network.AddDevice();
        return device.Play(game =>
        {
            // Lost connections are rightly logged as errors.
            game.Opened += static test => test.ExpectError("");
            game.LaunchLicensed();
            game.Upload();
            return new Hand(device, new AccountMonkey(game, random, passwords));
        });
    }

    /// <returns>What was lost, or null.</returns>
    private string? Act(Hand hand)
    {
        var (owned, stored) = (hand.Owned, cloud);
        var action = random.Next(25) == 0 && FindResetMail() is { } mail ? ChoosePassword(mail) : hand.Device.Play(_ => hand.Monkey.Act());
        hand.Owned = hand.Device.Play(Wealth.InPlay);
        cloud = ReadCloud();
        actions.Add($"{Array.IndexOf(hands, hand)}: {action} -> {hand.Owned}");

        // Whoever chooses between two saves gives up the other one on all devices.
        if (hand.Monkey.HasAgreed)
            givenUp.UnionWith(stored.Values.Append(owned).OfType<Wealth>().Where(wealth => hand.Owned?.Includes(wealth) != true));
        return Explain(owned, hand.Owned, "the device")
            ?? stored
                .Select(save => Explain(save.Value, cloud.GetValueOrDefault(save.Key), "the cloud"))
                .FirstOrDefault(static loss => loss is not null);

        string? Explain(Wealth? before, Wealth? after, string place) =>
            before is null || after?.Includes(before) == true ? null
            : !Exists(before) ? $"{before} has vanished from {place}."
            : givenUp.Contains(before) || IsInAccount(before) ? null
            : $"{before} was taken from {place} without a question.";
    }

    /// <summary>The player can sign in to it again.</summary>
    private bool IsInAccount(Wealth wealth)
    {
        var accounts = network.Server.RunAsync(static context => context.Db.Query<string>($"SELECT account FROM identities")).Result;
        return cloud.Any(save => accounts.Contains(save.Key) && save.Value?.Includes(wealth) == true);
    }

    private bool Exists(Wealth wealth) =>
        cloud
            .Values.Concat(hands.Select(static hand => hand.Owned))
            .Concat(hands.SelectMany(static hand => hand.Device.Play(Wealth.Kept)))
            .Any(other => other?.Includes(wealth) == true);

    private Dictionary<string, Wealth?> ReadCloud() => hands[0].Device.Play(game => Wealth.InCloud(network, game));

    private string? FindResetMail() =>
        Directory.GetFiles(network.ServerFolder, "*.eml", SearchOption.AllDirectories).Order(StringComparer.Ordinal).LastOrDefault();

    private string ChoosePassword(string mail)
    {
        var (text, password) = (File.ReadAllText(mail), $"password {actions.Count}");
        File.Delete(mail);
        using var browser = new HttpClient(network.Handler, disposeHandler: false);
        using var form = new FormUrlEncodedContent([new("password", password)]);
        using var answer = Task.Run(() => browser.PostAsync(text.TrimEnd().Split('\n')[^1], form)).Result;
        if (!Task.Run(() => answer.Content.ReadAsStringAsync()).Result.Contains("Password changed", StringComparison.Ordinal))
            return "open an old link";

        var address = passwords.Keys.Single(text.Contains);
        passwords[address] = password;
        return $"reset the password of {address}";
    }

    private sealed record Hand(NetworkDevice Device, AccountMonkey Monkey)
    {
        /// <summary>The game on the device after the last action; null when it holds no progress.</summary>
        public Wealth? Owned { get; set; }
    }
}
