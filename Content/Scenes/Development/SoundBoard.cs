/*
 * Shows a developer window with a button for each sound and controls for the source and mixer.
 * OnGui draws the window, and DrawContent both shows the values and writes back what was changed.
 * A pressed name goes to Load, which starts an asynchronous load, and Play starts the clip when
 * that load completes. All sounds share one source, so a new one takes the place of the last.
 */
using Engine.Assets;
using Engine.Audio;
using Engine.Gui;
using PDLX.Content.Sounds;

namespace PDLX.Content.Scenes.Development;

/// <summary>Plays every sound of the game at the press of a button, and shows all controls of the developer windows at it.</summary>
public sealed class SoundBoard : Component
{
    private static readonly string[] Modes = ["Once", "Loop"];
    private static readonly string[] Parameters = ["MusicVolume", "SfxVolume"];

    private AudioSource source = null!;
    /// <summary>
    /// The latest load asked for. Play compares against it, and Load releases it before asking for
    /// another.
    /// </summary>
    private ContentHandle<AudioClip>? loaded;
    private GuiRect window = new(40f, 40f, 560f, 640f);
    private Vector2 scroll;
    private string filter = "";
    private string playing = "Nothing";
    private int mode;

    protected override void OnCreated() => source = SceneObject.AddComponent<AudioSource>();

    /// <summary>
    /// The window's place comes back from the call and is kept for the next one, so a drag lasts.
    /// </summary>
    protected override void OnGui(ImmediateGui gui) => window = gui.Window(1, window, "Sounds", () => DrawContent(gui));

    private void DrawContent(ImmediateGui gui)
    {
        gui.BackgroundColor = new Color(0.5f, 0.5f, 0.5f);
        using (gui.BeginHorizontal())
        {
            gui.Label("Filter", layout: new GuiLayout(Width: 90f));
            filter = gui.TextField(filter);
        }

        mode = gui.SelectionGrid(mode, Modes, columns: -1);
        // The source itself holds pitch, volume and pan; each pass reads them, draws the slider
        // and stores the result.
        source.Pitch = Slide(gui, "Pitch", source.Pitch, 0.5f, 2f);
        source.Volume = Slide(gui, "Volume", source.Volume, 0f, 1f);
        source.Pan = Slide(gui, "Pan", source.Pan, -1f, 1f);
        // A parameter without a value is shown as 0, the top of the range, and that value is then
        // written to the mixer.
        foreach (var parameter in Parameters)
            World.Audio.SetParameter(parameter, Slide(gui, parameter, World.Audio.GetParameter(parameter) ?? 0f, Mixer.SilentDecibels, 0f));
        World.Audio.IsPaused = gui.Toggle(World.Audio.IsPaused, "Pause everything");

        using (gui.BeginScroll(ref scroll))
        {
            foreach (var name in SoundLibrary.Names)
            {
                // The filter is tested first, so a name that doesn't match gets no button at all.
                if (name.Contains(filter, StringComparison.OrdinalIgnoreCase) && gui.Button(name))
                    Load(name);
            }
        }

        using (gui.BeginHorizontal())
        {
            gui.Label($"<b>{playing}</b> {source.PositionSeconds:F1} s");
            if (gui.Button("Stop"))
                source.Stop();
        }

        gui.DragWindow(new GuiRect(0f, 0f, window.Width, 36f));
    }

    private static float Slide(ImmediateGui gui, string name, float value, float least, float most)
    {
        using var row = gui.BeginHorizontal();
        gui.Label(name, layout: new GuiLayout(Width: 90f));
        value = gui.Slider(value, least, most);
        gui.Label($"{value:F2}", layout: new GuiLayout(Width: 50f));
        return value;
    }

    private void Load(string name)
    {
        loaded?.Release();
        loaded = World.Content.LoadAsync<AudioClip>($"Sounds/{name}");
        // Attached after the handle is stored, because Play ignores a handle that is not the one
        // in loaded.
        loaded.Completed += Play;
    }

    private void Play(ContentHandle<AudioClip> handle)
    {
        // Drops a load that was overtaken by a later press, one that brought no clip, and one that
        // completes after this component is gone.
        if (handle != loaded || handle.Result is not { } clip || !this.IsAlive())
            return;

        source.Clip = clip;
        // The mode is read only here, so a change between Once and Loop takes effect with the next
        // sound started.
        source.IsLooping = mode == 1;
        playing = clip.Name;
        source.Group = clip.Name.StartsWith("Music/", StringComparison.Ordinal) ? AudioGroup.Music : AudioGroup.Sfx;
        source.Play();
    }
}
