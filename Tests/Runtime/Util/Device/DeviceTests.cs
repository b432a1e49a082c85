using System.Globalization;
using Engine.Platform;
using Engine.Preferences;
using Lattix.GameData;
using Lattix.Util.Device;
using Lattix.Util.Text;
using Tests.Runtime.Util.Threading;

namespace Tests.Runtime.Util.Device;

public sealed class DeviceTests
{
    [Fact]
    public void A_device_keeps_its_ids_and_an_advertising_id_wins()
    {
        using var device = new HeadlessPlatform();
        var preferences = new PreferenceStore();
        IReadOnlyDictionary<string, string> ids;
        using (new TestWorld(device, preferences))
        {
            ids = DeviceUID.GetAllDeviceIDs();
            Assert.Equal(["androidID", "androidDevID"], ids.Keys);
            Assert.Equal(ids["androidDevID"], PlatformUtil.GetAdID());
            Assert.Equal(DeviceUID.GetCachedDeviceUID(), DeviceUID.GetDeviceUIDNonBlocking());
        }

        using var test = new TestWorld(device, preferences);
        Assert.Equal(ids, DeviceUID.GetAllDeviceIDs());
        DeviceUIDHelperAndroid.Forget();
        NativePlugin.Current = new AdvertisedPlugin();
        Assert.Equal("ad-1", DeviceUID.GetAllDeviceIDs()["androidAdID"]);
        Assert.Equal("ad-1", PlatformUtil.GetAdID());
    }

    [Fact]
    public void An_id_that_fails_leaves_no_ids_instead_of_an_error()
    {
        using var test = new TestWorld();
        NativePlugin.Current = new UnsignedPlugin();
        test.ExpectError("no signature");

        Assert.Empty(DeviceUID.GetAllDeviceIDs());
    }

    [Fact]
    public void A_worker_may_ask_for_the_id_first()
    {
        using var test = new TestWorld();
        var worker = ThreadingTests.StartWorker(() => DeviceUID.GetCachedDeviceUID());

        test.Await(worker);
    }

    [Theory]
    [InlineData("", true, false)]
    [InlineData("https://example.com/news", true, true)]
    [InlineData("file:///etc/passwd", false, false)]
    [InlineData("market://details?id=x", false, false)]
    public void Only_addresses_of_the_web_and_of_mail_open(string url, bool succeeds, bool opens)
    {
        using var test = new TestWorld();

        Assert.Equal(succeeds, ApplicationUtils.OpenURL(url));
        Assert.Equal(opens ? 1 : 0, test.Device.OpenedUrls.Count);
    }

    [Fact]
    public void Facts_of_the_machine()
    {
        using var test = new TestWorld();
        var constants = new GameplayConfigurationConstantsManager();
        ApplicationUtils.RegisterGameplayConfigurationConstantsManager(constants);

        constants.Constants.OverrideReachability = Reachability.NotReachable;
        Assert.Equal(Reachability.NotReachable, ApplicationUtils.InternetReachability);

        test.Device.OperatingSystem = "Linux OS 6.1";
        Assert.Equal("6.1", ApplicationUtils.OSVersion);
        test.Device.OperatingSystem = "Linux 6.1";
        Assert.Equal("0", ApplicationUtils.OSVersion);

        test.ExpectError("Trying our own instead");
        test.Device.TemporaryCachePath = Path.Combine(test.Device.PersistentDataPath, "a file");
        File.WriteAllText(test.Device.TemporaryCachePath, "");
        Directory.Delete(Path.GetDirectoryName(ApplicationUtils.TemporaryCachePath)!, recursive: true);

        ApplicationUtils.Quit(force: false);
        test.AdvanceFrames(1);
        Assert.Equal((true, false), (test.Device.IsMinimized, test.World.IsQuitRequested));
    }

    [Theory]
    [InlineData("en-US", "US", "US")]
    [InlineData("de", "A2", null)]
    public void Region_of_a_culture(string culture, string code, string? region)
    {
        MobileCurrentRegion.OverrideCurrentCulture(new CultureInfo(culture));

        Assert.Equal(code, MobileCurrentRegion.GetCurrentRegionTwoLetterISOCode());
        Assert.Equal(region, MobileCurrentRegion.GetCurrentRegion()?.Name.Split('-')[^1]);
        Assert.EndsWith("-CH", MobileCurrentRegion.GetCultureInfoFromInvalidCulture("xx-CH")!.Name);
        Assert.Null(MobileCurrentRegion.GetCultureInfoFromInvalidCulture("xx-"));
        Assert.Null(MobileCurrentRegion.GetCultureInfoFromInvalidCulture("xx"));
        MobileCurrentRegion.OverrideCurrentCulture(null);
    }

    [Theory]
    [InlineData("the store's own number survives", "de-DE", "1,99 \u20ac", "EUR", 1.99, "EUR 1,99")]
    [InlineData("the player's language decides among many", "de-DE", "1 000 \u20ac", "EUR", 1000, "EUR 1.000")]
    [InlineData("a whole amount has no decimals", "en-US", "$ 1 2", "USD", 12, "USD 12")]
    [InlineData("nor has one that is rounded to it", "en-US", "$ 1 2", "USD", 11.999, "USD 12")]
    [InlineData("cents are shown in full", "en-US", "$ 1 2", "USD", 12.5, "USD 12.50")]
    [InlineData("half a cent is rounded up", "en-US", "$ 1 2", "USD", 12.005, "USD 12.01")]
    [InlineData("an unknown currency", "en-US", "x 1 2", "XXQ", 1234.5, "XXQ 1,234.5")]
    public void Prices_without_their_symbol(string rule, string culture, string stored, string currency, double price, string expected)
    {
        MobileCurrentRegion.OverrideCurrentCulture(new CultureInfo(culture));

        var text = CurrencyUtil.ReplaceCurrencySymbolWithIsoCode(stored, currency, (decimal)price);

        Assert.True(expected == text, $"{rule}: {text}");
        MobileCurrentRegion.OverrideCurrentCulture(null);
    }

    private sealed class AdvertisedPlugin : NativePlugin
    {
        public override string? AdvertisingID => "ad-1";
    }

    private sealed class UnsignedPlugin : NativePlugin
    {
        public override string? SignatureID => throw new InvalidOperationException("no signature");
    }
}
