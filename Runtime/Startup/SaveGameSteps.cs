namespace Lattix.Startup;

/// <summary>The steps that make a save game current, or release it.</summary>
public static class SaveGameSteps
{
    /// <summary>Runs all steps. One that fails is logged: the player goes on without that service, and nothing of an old game stays behind.</summary>
    public static void RunEach(params ReadOnlySpan<Action> steps)
    {
        foreach (var step in steps)
        {
            try
            {
                step();
            }
            catch (Exception failure)
            {
                Log.Ex(failure, logToCrashReport: true);
            }
        }
    }
}
