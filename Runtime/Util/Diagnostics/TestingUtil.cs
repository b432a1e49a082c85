namespace Lattix.Util.Diagnostics;

public static class TestingUtil
{
    /// <summary>Whether an editor runs the tests of the engine, which never happens in the game.</summary>
    public static bool IsRunningEngineTests() => false;
}
