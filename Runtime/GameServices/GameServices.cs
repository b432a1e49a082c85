using Engine.Rendering.Materials;
using Lattix.MessageQueue;

namespace Lattix.GameServices;

/// <summary>Signs the player in to the platform's game service, and remembers when the player does not want that.</summary>
public static class GameServices
{
    private const string ExplicitlyDontLogInKey = "ExplicitlyDontLogIn";

    public static event Action? Authenticated
    {
        add => Current.Authenticated += value;
        remove => Current.Authenticated -= value;
    }

    public static event Action? AuthenticationFailed
    {
        add => Current.AuthenticationFailed += value;
        remove => Current.AuthenticationFailed -= value;
    }

    public static event Action? UserSignedOut
    {
        add => Current.UserSignedOut += value;
        remove => Current.UserSignedOut -= value;
    }

    public static ISocialPlatform Platform
    {
        get => Current.Platform;
        set => Current.Platform = value;
    }

    /// <summary>Whether achievements are loaded after each sign-in.</summary>
    public static bool LoadAchievements
    {
        get => Current.LoadsAchievements;
        set => Current.LoadsAchievements = value;
    }

    public static bool IsLoggedIn => Platform.LocalUser is not null;

    public static string? PlayerID => Platform.LocalUser?.ID;

    /// <summary>The player has signed out, or the last sign-in has failed. Any successful sign-in clears it.</summary>
    public static bool ExplicitlyDontLogIn
    {
        get => World.Current.Preferences.GetInt(ExplicitlyDontLogInKey) == 1;
        set
        {
            World.Current.Preferences.Set(ExplicitlyDontLogInKey, value ? 1 : 0);

            // It must hold after a crash, too.
            World.Current.Preferences.Save();
        }
    }

    private static State Current => World.State<State>();

    /// <summary>Ends with <see cref="Authenticated"/> or <see cref="AuthenticationFailed"/>, never before it has returned.</summary>
    /// <param name="forceManualAuthentication">Shows the service's own sign-in dialog.</param>
    public static void Authenticate(bool forceManualAuthentication)
    {
        if (Current.IsLoggingIn)
        {
            Log.D("Already logging in.");
            return;
        }

        Current.IsLoggingIn = true;
        Log.D("Authenticating the local user");
        ThreadingUtil.Instance.RunLater(() => AsyncUtil.FireAndForget(AuthenticateAsync(forceManualAuthentication)));
    }

    /// <summary>Like <see cref="Authenticate"/>; callers that overlap share the one sign-in.</summary>
    public static Task<SignInStatus> AuthenticateAndWaitAsync(bool forceManualAuthentication)
    {
        var outcome = new TaskCompletionSource<SignInStatus>();
        Authenticated += OnEnded;
        AuthenticationFailed += OnEnded;
        Authenticate(forceManualAuthentication);
        return outcome.Task;

        void OnEnded()
        {
            Authenticated -= OnEnded;
            AuthenticationFailed -= OnEnded;
            outcome.SetResult(Current.LastStatus);
        }
    }

    /// <param name="cancelOnFailure">Drops the action when the next sign-in fails.</param>
    public static void RunWhenLoggedIn(Action toRun, bool cancelOnFailure)
    {
        if (IsLoggedIn)
            toRun();
        else
            Current.WaitingForLogin.Add((toRun, cancelOnFailure));
    }

    /// <summary>Records the opt-out. The platform's own session stays as it is.</summary>
    public static void LogOut()
    {
        ExplicitlyDontLogIn = true;
        Current.UserSignedOut?.Invoke();
    }

    public static string GetGameServicesLoginPrompt(string? reason) =>
        string.IsNullOrEmpty(reason) ? "Log in to Google Play Games." : $"Log in to Google Play Games to {reason}.";

    public static void PromptLogin(MessageQueue.MessageQueue queue, string? reason, Action onLoginComplete)
    {
        queue.QueueMessage(GetGameServicesLoginPrompt(reason), "LOG IN", OnAnswered, "Log In", "Cancel");

        void OnAnswered(MessageQueue.MessageQueue.MessageResult answer)
        {
            if (answer.Result != DialogResult.Yes)
                return;

            RunWhenLoggedIn(onLoginComplete, cancelOnFailure: true);
            Authenticate(forceManualAuthentication: false);
        }
    }

    /// <param name="callback">Receives one entry per ID, in order; null for an avatar that did not arrive.</param>
    public static void LoadAvatars(IReadOnlyList<string> playerIDs, Action<IReadOnlyList<Texture?>>? callback) =>
        Current.Avatars.Load(playerIDs, callback);

    public static void LoadAvatar(string playerID, Action<Texture?> callback) => LoadAvatars([playerID], avatars => callback(avatars[0]));

    public static void LoadPlayerAvatar(Action<Texture?> callback) => Current.Avatars.LoadLocalUser(callback);

    /// <summary>Releases the loaded avatars; loads in flight end with empty entries.</summary>
    public static void ClearAvatars() => Current.Avatars.Clear();

    private static async Task AuthenticateAsync(bool manually)
    {
        var status = SignInStatus.InternalError;
        try
        {
            Log.D(manually ? "Manually authenticating" : "Automatically authenticating");
            if (manually)
                status = await Platform.AuthenticateManuallyAsync();
            else if (await Platform.AuthenticateAsync())
                status = SignInStatus.Success;
        }
        finally
        {
            if (manually)
                Log.D($"Manual authentication complete: {status}");
            Current.IsLoggingIn = false;
            Current.LastStatus = status;
            ExplicitlyDontLogIn = status != SignInStatus.Success;
            if (status == SignInStatus.Success)
                OnAuthenticated();
            else
                OnAuthenticationFailure();
        }
    }

    private static void OnAuthenticated()
    {
        Log.D("OnAuthenticated");
        if (LoadAchievements)
            AchievementsManager.LoadSocialAchievements();

        var waiting = Current.WaitingForLogin.OrderBy(static action => action.CancelOnFailure).ToList();
        Current.WaitingForLogin.Clear();
        waiting.ForEach(static action => action.Run());
        Current.Authenticated?.Invoke();
    }

    private static void OnAuthenticationFailure()
    {
        Log.D("OnAuthenticationFailure");
        Current.WaitingForLogin.RemoveAll(static action => action.CancelOnFailure);
        Current.AuthenticationFailed?.Invoke();
    }

    private sealed class State
    {
        public Action? Authenticated { get; set; }

        public Action? AuthenticationFailed { get; set; }

        public Action? UserSignedOut { get; set; }

        public ISocialPlatform Platform
        {
            get => field ??= new LocalSocialPlatform();
            set;
        }

        public AvatarCache Avatars => field ??= new AvatarCache(Platform);

        public List<(Action Run, bool CancelOnFailure)> WaitingForLogin { get; } = [];

        public bool IsLoggingIn { get; set; }

        public SignInStatus LastStatus { get; set; }

        public bool LoadsAchievements { get; set; } = true;
    }
}
