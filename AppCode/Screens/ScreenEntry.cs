namespace PDLX.Screens;

/// <summary>Puts a screen into a state worth looking at, for <c>--scene</c>, the gallery and the test that opens every screen.</summary>
public delegate void ScreenSample(ScreenStage stage);

/// <summary>One line of a screen list: where a screen is found, how it is built, and how it is shown alone.</summary>
/// <param name="Address">Its content address, and the name of the scene that shows it alone.</param>
/// <param name="Build">Called at first use, not at start-up.</param>
/// <param name="Sample">Null shows a copy of the template as it was built.</param>
public sealed record ScreenEntry(string Address, Func<SceneObject> Build, ScreenSample? Sample = null)
{
    /// <summary>The style of the queued messages that this template shows; null for any other screen.</summary>
    public string? DialogStyle { get; private init; }

    /// <summary>A template for the queued messages of one style. Its address is "Dialogs/" and the style.</summary>
    public static ScreenEntry ForDialogStyle(string style, Func<SceneObject> build, ScreenSample sample) =>
        new($"Dialogs/{style}", build, sample) { DialogStyle = style };

    /// <summary>Builds a part of a scene by itself, in a place that fills the window.</summary>
    public static SceneObject Alone(Action<SceneObject> add)
    {
        var page = SceneObject.CreateUi("Page");
        page.Rect.Stretch();
        add(page);
        return page;
    }
}
