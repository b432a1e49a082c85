/*
 * Checks that BuildInfo copies its facts out of a source when Initialize is called, so a source
 * that changes afterwards has no effect, and that plain defaults are there before that call.
 */
using Lattix.GameData;

namespace Tests.Runtime.GameData;

public sealed class BuildInfoTests
{
    [Fact]
    public void The_facts_are_read_once()
    {
        using var test = new TestWorld();
        Assert.Equal((null, AppStore.Google, 0), (BuildInfo.Commit, BuildInfo.Store, BuildInfo.BuildNumber));

        var source = new Source();
        BuildInfo.Initialize(source);
        // The source now says 8, so the 7 expected below can come only from a value stored during
        // Initialize.
        source.BuildNumber++;

        Assert.Equal(("commit", AppStore.Amazon, 7), (BuildInfo.Commit, BuildInfo.Store, BuildInfo.BuildNumber));
    }

    private sealed class Source : IBuildInfoSource
    {
        public string ApplicationName => "game";
        public AppStore Store => AppStore.Amazon;
        public string AppleID => "";
        public int BuildNumber { get; set; } = 7;
        public string BuildName => "name";
        public DateTime BuildDate => default;
        public string BuildComputer => "computer";
        public string Commit => "commit";
        public string Branch => "branch";
    }
}
