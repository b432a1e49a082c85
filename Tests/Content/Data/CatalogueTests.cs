using PDLX.Content;
using PDLX.Content.Data;

namespace Tests.Content.Data;

public class CatalogueTests
{
    [Fact]
    public void Nothing_is_wrong_with_the_catalogue()
    {
        using var test = new TestWorld();
        GameContent.Register(test.World);

        var mistakes = CatalogueCheck.FindMistakes(test.World);

        Assert.True(mistakes.Count == 0, string.Join('\n', mistakes));
    }
}
