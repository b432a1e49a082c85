namespace Lattix.Startup;

/// <summary>The environment as services receive it.</summary>
/// <param name="EnvironmentString">Empty means production.</param>
public sealed record TestEnvironmentInstance(string EnvironmentString, char EnvironmentStringChar)
{
    public TestEnvironmentInstance() : this(TestEnvironment.FetchEnvironmentString(), TestEnvironment.FetchEnvironmentStringChar())
    {
    }
}
