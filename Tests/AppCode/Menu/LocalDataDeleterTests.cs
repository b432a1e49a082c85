/*
 * Checks that LocalDataDeleter empties a folder and removes a link in it without touching the
 * files the link leads to.
 */
using PDLX.Menu.SignIn.Deletion;

namespace Tests.AppCode.Menu;

public sealed class LocalDataDeleterTests
{
    [Fact]
    public void Emptying_a_folder_does_not_follow_links()
    {
        var root = Directory.CreateTempSubdirectory();
        var own = root.CreateSubdirectory("own");
        var foreign = Path.Combine(root.CreateSubdirectory("other").FullName, "letter.txt");
        File.WriteAllText(foreign, "");
        // The link lies one level down, so the deletion meets it while going through subfolders.
        // Following it would delete the letter.
        Directory.CreateSymbolicLink(Path.Combine(own.CreateSubdirectory("saves").FullName, "link"), Path.GetDirectoryName(foreign)!);

        LocalDataDeleter.DeleteDirectory(own.FullName);

        // The folder itself remains and is only emptied.
        Assert.Empty(own.GetFileSystemInfos());
        Assert.True(File.Exists(foreign));
        root.Delete(recursive: true);
    }
}
