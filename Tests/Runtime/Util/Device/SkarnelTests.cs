using Lattix.Util.Collections;
using Lattix.Util.Device;

namespace Tests.Runtime.Util.Device;

public sealed class SkarnelTests
{
    private readonly List<string> heard = [];

    [Fact]
    public void Pause_and_shutdown_keep_their_order_also_when_one_fails()
    {
        using var test = new TestWorld();
        test.ExpectError("broken");
        var skarnel = Skarnel.Instance;
        skarnel.RunOnPause(() => heard.Add("100"), 100);
        skarnel.RunOnPause(() => throw new InvalidDataException("broken"), -5);
        skarnel.RunOnPause(() => heard.Add("-5"), -5);
        skarnel.RunOnPause(() => heard.Add("0"));
        skarnel.OnPause += () => heard.Add("plain");
        skarnel.RunOnPause(Save, 10);
        skarnel.RunOnPause(Never, 10);
        skarnel.RemoveRunOnPause(Never, 10);
        skarnel.RemoveRunOnPause(Save, 11);
        skarnel.OnResume += () => heard.Add("resume");
        skarnel.OnFocus += () => heard.Add("focus");
        skarnel.OnUnfocus += () => heard.Add("unfocus");
        skarnel.RunOnShutdown(() => heard.Add("shutdown 1"), 1);
        skarnel.RunOnShutdown(() => heard.Add("shutdown"));

        test.World.SetFocus(false);
        test.World.SetPaused(true);
        test.World.SetPaused(false);
        test.World.SetFocus(true);
        Assert.Equal(["unfocus", "-5", "0", "plain", "10", "100", "resume", "focus"], heard);

        heard.Clear();
        test.World.Dispose();
        Assert.Equal(["shutdown", "shutdown 1"], heard);

        void Save() => heard.Add("10");
        void Never() => heard.Add("never");
    }

    [Fact]
    public void Messages_from_the_system_find_their_callbacks()
    {
        using var test = new TestWorld();
        var skarnel = Skarnel.Instance;
        skarnel.RegisterCallback("news", data => heard.Add($"first {data.Get("n", 0)}"));
        skarnel.RegisterCallback("news", data => heard.Add($"second {data.Get("n", 0)}"));
        skarnel.RegisterCallback("news", Unwanted);
        skarnel.UnregisterCallback("news", Unwanted);
        var once = skarnel.RegisterOneShotCallback(_ => heard.Add("once"));

        Send("""{"message":"news","userData":{"n":3}}""");
        Send($$"""{"message":"{{once}}"}""");
        Send($$"""{"message":"{{once}}"}""");
        Send("[1]");
        Send("no json");
        Send("{}");

        Assert.Equal(["second 3", "first 3", "once"], heard);

        void Send(string json) => test.World.Scenes.FindObject("Skarnel")!.SendMessage("NativeCallback", json);
        void Unwanted(IDictionary<string, object?>? data) => heard.Add("unwanted");
    }
}
