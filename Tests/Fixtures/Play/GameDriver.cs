using PDLX.Gameplay.Race;

namespace Tests.Play;

/// <summary>Drives the races that the game offers, one after the other.</summary>
public sealed class GameDriver(World world, IHeadlessDriver? style = null)
{
    private readonly Finger finger = new(world);
    private readonly IHeadlessDriver driver = style ?? new HeadlessDriver();

    /// <summary>The referee of the race that was built last.</summary>
    public RacingGameManager? Race { get; private set; }

    /// <summary>Before each frame.</summary>
    public void Act()
    {
        if (!Race.IsAlive())
            Race = world.Scenes.Find<RacingGameManager>();
        if (Race is { PlayerHumanCar: not null })
            driver.Act(Race, finger);
        finger.Touch();
    }
}
