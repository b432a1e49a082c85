using Engine.Injection;
using Engine.UI;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.MessageQueue;
using PDLX.Kit;
using PDLX.Menu.Dialogs;

namespace PDLX.Screens;

/// <summary>A bare scene that shows one screen with the game's real services. The screen's sample prepares its state here.</summary>
public sealed class ScreenStage : Component, IInjectOnLoad
{
    public required ScreenEntry Screen { get; init; }

    public MessageQueue Messages => Resolve<MessageQueueManager>().GameMessages;

    [InjectedProperty]
    private Container Services { get; set; } = null!;

    public static void Build(Scene scene, ScreenEntry screen)
    {
        var canvas = scene.CreateUi("Stage");
        canvas.AddComponent<Canvas>();
        canvas.Fill().AddComponent(new Image { Gradient = new Gradient(Palette.Night, Palette.Card) });
        canvas.AddComponent(new ScreenStage { Screen = screen });
        DialogLayer.AddTo(scene);
    }

    public T Resolve<T>()
        where T : class => Services.Resolve<T>();

    /// <summary>Shows a copy of the screen's template, with its services.</summary>
    public SceneObject Open()
    {
        var template = Screen.Build();
        var parent = template.GetComponent<Canvas>() is null ? SceneObject : null;
        var copy = Resolve<IInstantiator>().Instantiate(template, parent)!;
        copy.IsActive = true;
        return copy;
    }

    /// <summary>Shows a copy of the screen's template and returns its view.</summary>
    public T Open<T>()
        where T : Component =>
        Open().GetComponentInChildren<T>(includeInactive: true)
        ?? throw new InvalidOperationException($"The screen '{Screen.Address}' has no {typeof(T).Name}.");

    protected override void Start()
    {
        if (Screen.Sample is { } sample)
            sample(this);
        else
            Open();
    }
}
