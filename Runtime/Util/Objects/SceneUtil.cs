using Lattix.Util.Text;

namespace Lattix.Util.Objects;

public static class SceneUtil
{
    /// <summary>The names of all scenes that the game can load, without their folders.</summary>
    public static IReadOnlyList<string> SceneNamesIncludedInBuild =>
        [.. World.Current.Scenes.Known.Select(path => StringUtil.GetPlatformAgnosticFileNameWithoutExtension(path)!)];
}
