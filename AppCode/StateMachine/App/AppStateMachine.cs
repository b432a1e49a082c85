/*
 * Joins the states that lead from the launch into the game. The usual path is LaunchState,
 * CatalogLoadState, RequiredRemoteAssetDownloadState and GameRunningState; a reload goes through
 * ReloadToBeginningState and back to GameRunningState. The states choose their successors
 * themselves, while this class supplies the frame updates and passes on the back button.
 */
using Lattix.Support;
using PDLX.Menu;

namespace PDLX.StateMachine.App;

/// <summary>The outermost machine. It lasts as long as the process and updates all others.</summary>
public sealed class AppStateMachine : StateMachine, IFocusable
{
    private readonly FocusManager focusManager;

    /// <summary>
    /// FlowServices.RegisterStateMachine reads these parameters and registers those that are
    /// states, so a new state must be added here as well as to RegisterStates.
    /// </summary>
    public AppStateMachine(
        LaunchState launch,
        CatalogLoadState catalog,
        RequiredRemoteAssetDownloadState download,
        GameRunningState running,
        ReloadToBeginningState reload,
        ErrorSceneState error,
        ExitGameState exit,
        FocusManager focusManager
    )
    {
        this.focusManager = focusManager;
        InitialState = launch;
        RegisterStates(launch, catalog, download, running, reload, error, exit);
    }

    public override IState InitialState { get; }

    public int FocusPriority => FocusPriorities.StateMachine;

    /// <summary>Must be called once per process.</summary>
    public override void Initialize()
    {
        base.Initialize();
        IssueManager.Instance.TrackIssue(StateMachineIssueType);
        // A second call would create a second updater, and the machine would then update twice per
        // frame.
        AppStateMachineUpdater.Create(Update);
        focusManager.PushFocus(this);
    }

    public IFocusable.BackPressedResult BackPressed() => BackButtonPressed();

    /// <summary>Updates the machine every frame.</summary>
    public sealed class AppStateMachineUpdater : Component
    {
        private Action? onUpdate;

        public static void Create(Action onUpdate)
        {
            var holder = new SceneObject(nameof(AppStateMachineUpdater));
            holder.AddComponent(new AppStateMachineUpdater { onUpdate = onUpdate });
            // The states load scenes, and the updater has to survive that, or the machine would
            // stop.
            World.Current.Scenes.KeepAcrossLoads(holder);
        }

        protected override void Update() => onUpdate?.Invoke();
    }
}
