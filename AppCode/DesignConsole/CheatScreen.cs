using Engine.Injection;
using Lattix.DesignConsole;
using Lattix.DesignConsole.Controls;
using Lattix.GameData;
using PDLX.Gameplay.Tuning;

namespace PDLX.DesignConsole;

/// <summary>A console screen of the game. It builds its controls when it is pushed, and again after each of its actions.</summary>
public abstract class CheatScreen : DesignConsoleScreen
{
    protected CheatScreen() { }

    protected CheatScreen(string windowTitle)
        : base(windowTitle) { }

    /// <summary>Loading a constants slot replaces the object, so controls must not keep it.</summary>
    protected GameplayConfigurationConstants Constants => (GameplayConfigurationConstants)ConstantsManager.Constants;

    [InjectedProperty]
    private GameplayConfigurationConstantsManager ConstantsManager { get; set; } = null!;

    public override void OnPush() => Rebuild();

    protected abstract void Build();

    protected void Rebuild()
    {
        RemoveAllControls();
        Build();
    }

    /// <summary>Adds a button that rebuilds the screen after its click.</summary>
    protected DesignConsoleButtonControl AddAction(string title, Action click) =>
        AddButton(
            title,
            () =>
            {
                click();
                Rebuild();
            }
        );

    /// <summary>Adds a blank line and a heading.</summary>
    protected void AddSection(string heading)
    {
        AddSpace();
        AddText(heading);
    }
}
