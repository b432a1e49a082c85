namespace Lattix.Startup;

/// <summary>The environment as services receive it, which build addresses and folders from it.</summary>
/// <param name="EnvironmentString">Empty means production.</param>
/// <param name="EnvironmentStringChar">The first letter, in upper case.</param>
public sealed record TestEnvironmentInstance(string EnvironmentString, char EnvironmentStringChar)
{
    public TestEnvironmentInstance()
        : this(TestEnvironment.FetchEnvironmentString(), TestEnvironment.FetchEnvironmentStringChar()) { }
}
