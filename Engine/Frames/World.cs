using Engine.Assets;
using Engine.Audio;
using Engine.Bodies;
using Engine.Drawing;
using Engine.Gui;
using Engine.Input;
using Engine.Platform;
using Engine.Preferences;
using Engine.Rendering;
using Engine.Text;

namespace Engine.Frames;

/// <summary>
/// The running game: scenes, clocks, routines and the main thread. Its owner calls <see cref="RunFrame"/> in a loop, with or without a
/// window.
/// </summary>
public sealed class World : IDisposable
{
    /// <summary>The world that a thread, a task or a timer works for. It follows them wherever they hand on their work.</summary>
    private static readonly AsyncLocal<Ticket?> Entered = new();

    /// <summary>For code that runs without any world, such as a server on its own.</summary>
    private static readonly StateTable StatesOutside = new();

    /// <summary>For threads that no world has started, such as those of the sound device.</summary>
    private static World? latest;

    private readonly Ticket ticket;
    private readonly StateTable states = new();
    private readonly SynchronizationContext? contextBefore = SynchronizationContext.Current;
    private readonly HeadlessPlatform? ownPlatform;
    private Task workBeforeQuit = Task.CompletedTask;
    private bool isPaused;

    /// <param name="platform">The machine to run on; a headless one when none is given.</param>
    public World(IPlatform? platform = null, PreferenceStore? preferences = null)
    {
        Entered.Value = ticket = new Ticket { World = this };
        latest = this;
        Platform = platform ?? (ownPlatform = new HeadlessPlatform());
        Preferences = preferences ?? new PreferenceStore();
        Devices = new InputDevices(Clock);
        Ui = new UI.UiSystem(this);
        Routines = new RoutineRunner(Clock);
        Lifecycle = new Lifecycle(this);
        Scenes = new SceneManager(this);
        Rendering = new RenderWorld(this);
        Bodies = new BodyWorld(this);
        Gui = new ImmediateGui(this);
        Assets = new LoadedObjects(this);
        Content = new ContentSystem(this);
        SynchronizationContext.SetSynchronizationContext(MainThread);
    }

    /// <summary>Raised before the first frame step, after input has been read.</summary>
    public event Action? FrameBegan;

    /// <summary>After the late updates: layout, cameras and whatever else prepares the picture.</summary>
    public event Action? PicturePrepares;

    public event Action? Quitting;

    /// <summary>Raised when memory is low: release whatever can be recreated.</summary>
    public event Action? MemoryRanLow;

    /// <summary>The world that the caller works for, for code outside components.</summary>
    public static World Current => Find() ?? throw new InvalidOperationException("No world is running.");

    public static bool IsRunning => Find() is not null;

    /// <summary>
    /// The device's date and timers, for dates, delays and timeouts. It is the system's while no world runs, so that logging
    /// works at any moment.
    /// </summary>
    public static TimeProvider Time => Find()?.Platform.Time ?? TimeProvider.System;

    public IPlatform Platform { get; }

    public PreferenceStore Preferences { get; }

    public FrameClock Clock { get; } = new();

    public MainThreadContext MainThread { get; } = new();

    public RoutineRunner Routines { get; }

    public SceneManager Scenes { get; }

    /// <summary>The rigid bodies and triggers.</summary>
    public BodyWorld Bodies { get; }

    /// <summary>The loaded objects, by type and name.</summary>
    public LoadedObjects Assets { get; }

    /// <summary>What can be loaded by its address.</summary>
    public ContentSystem Content { get; }

    /// <summary>What is built into the program, by its path.</summary>
    public AssetBundle Resources { get; } = new("Resources");

    /// <summary>The client for all web requests. The host replaces it to redirect requests to its own servers.</summary>
    public HttpClient Http
    {
        get => field ??= new HttpClient();
        set;
    }

    /// <summary>The cameras, lights and renderers to draw.</summary>
    public RenderWorld Rendering { get; }

    public Mixer Audio { get; } = new();

    /// <summary>What the player does, in order. The window adds to it, or a test, and each frame takes from it.</summary>
    public Queue<InputEvent> Input { get; } = new();

    /// <summary>Pointers, keys and actions as they stand in this frame.</summary>
    public InputDevices Devices { get; }

    public UI.UiSystem Ui { get; }

    /// <summary>Decodes picture files; null in a world that shows none.</summary>
    public IPictureMaker? Pictures { get; set; }

    public ITextEngine Text { get; } = new TextEngine();

    /// <summary>The layers drawn over the 3D picture.</summary>
    public ScreenLayers Layers { get; } = new();

    public ImmediateGui Gui { get; }

    /// <summary>The field that takes typed text, in window pixels, y up; null while there is none.</summary>
    public UI.Rect? TypingArea => Gui.TypingArea ?? Ui.Events.TypingArea;

    /// <summary>True once something has asked the game to end; the owner of the loop then stops.</summary>
    public bool IsQuitRequested { get; private set; }

    /// <summary>Whether the player is using the game, and not another program.</summary>
    public bool HasFocus { get; private set; } = true;

    public bool IsQuitDelayed => !workBeforeQuit.IsCompleted;

    internal Lifecycle Lifecycle { get; }

    /// <summary>
    /// What a static class keeps for the world that the caller works for, made when it is first asked for. The class declares a private type
    /// for it. If that type is disposable, it is disposed with the world.
    /// </summary>
    public static T State<T>()
        where T : class, new() => (Find()?.states ?? StatesOutside).Get<T>();

    /// <summary>Makes the caller, and whatever it starts, work for this world. Needed only where several worlds run in one process.</summary>
    public void Enter()
    {
        Entered.Value = ticket;
        SynchronizationContext.SetSynchronizationContext(MainThread);
    }

    public void RunFrame(double elapsedSeconds)
    {
        Clock.BeginFrame(elapsedSeconds);
        MainThread.Pump();
        Devices.ReadInput(Input, Ui.Events);
        Ui.Events.PassFrame();
        Devices.RunActions();
        FrameBegan.CallAll();

        while (Clock.TryBeginFixedStep())
        {
            Bodies.BeginStep();
            Lifecycle.FixedUpdate();
            Bodies.Move();
            Routines.Advance(RoutineMoment.FixedStep);
            Clock.EndFixedStep();
        }

        Bodies.Show();
        Lifecycle.Update();
        Routines.Advance(RoutineMoment.Frame);
        Lifecycle.LateUpdate();
        Gui.RunFrame(Devices.Events, Platform.Screen);
        PicturePrepares.CallAll();
        Routines.Advance(RoutineMoment.EndOfFrame);
        Audio.PassFrame(Clock.UnscaledDeltaTime);
        Lifecycle.CarryOutDestruction();
    }

    /// <summary>
    /// Runs in place of a frame while the game is paused. Only pending continuations run, so that saves and uploads can finish.
    /// </summary>
    public void RunPausedFrame() => MainThread.Pump();

    /// <summary>Pauses or resumes the game, as minimising and restoring the window do.</summary>
    public void SetPaused(bool paused)
    {
        if (isPaused == paused)
            return;

        isPaused = Audio.IsGamePaused = paused;
        Lifecycle.Broadcast(component => component.OnPaused(paused));
        if (paused)
            Preferences.Save();
    }

    public void SetFocus(bool focused)
    {
        if (HasFocus == focused)
            return;

        HasFocus = focused;
        Lifecycle.Broadcast(component => component.OnFocusChanged(focused));
    }

    public void ReportLowMemory() => MemoryRanLow.CallAll();

    public void RequestQuit() => IsQuitRequested = true;

    /// <summary>Delays quitting briefly until the work has finished.</summary>
    public void DelayQuit(Task work) => workBeforeQuit = IsQuitDelayed ? Task.WhenAll(workBeforeQuit, work) : work;

    /// <summary>Sends the quit callback to all components, then destroys all scenes.</summary>
    public void Dispose()
    {
        if (ticket.World is null)
            return;

        Quitting.CallAll();
        Lifecycle.Broadcast(static component => component.OnQuit());
        foreach (var scene in Scenes.Loaded.ToArray())
            Scenes.Unload(scene);
        foreach (var root in Scenes.Persistent.RootObjects.ToArray())
            root.DestroyNow();
        Preferences.Save();
        states.Dispose();
        ticket.World = null;
        Entered.Value = null;
        if (latest == this)
            latest = null;
        SynchronizationContext.SetSynchronizationContext(contextBefore);
        ownPlatform?.Dispose();
    }

    /// <summary>What outlives its world finds none, and not the next one.</summary>
    private static World? Find() => Entered.Value is { } ticket ? ticket.World : latest;

    /// <summary>Work that outlives its world, such as a timer, holds the ticket but not the world.</summary>
    private sealed class Ticket
    {
        public World? World { get; set; }
    }
}
