using Lattix.Startup;
using Lattix.Support;
using Lattix.Util.Collections;
using Lattix.Util.Encodings;
using Lattix.Util.Http.Legacy;
using Lattix.Util.Threading;
using PDLX.Server.Support;
using Tests.Play.Network;

namespace Tests.Runtime.Util.Http;

public sealed class LegacyHttpClientTests
{
    private const string Key = "key";

    [Theory]
    [InlineData("https://x.example/app/items?b=2&a=1", null, "GET::/app/items::a=1&b=2::7")]
    [InlineData("https://x.example", null, "GET::7")]
    [InlineData("https://x.example/app?a=1", "{}", "POST::/app::a=1::{}::7")]
    [InlineData("https://x.example/app", " ", "POST::/app::7")]
    public void The_second_hash_covers_method_path_query_and_body(string address, string? body, string signed)
    {
        LegacyRequest request = body is null
            ? new GetRequestWithV2Hash { SecretKey = Key, BaseUrl = address }
            : new PostRequestWithV2Hash
            {
                SecretKey = Key,
                Url = address,
                Body = body,
            };

        Assert.Equal(HashUtil.MakeHMAC(signed, Key), request.GenerateVerificationHash("7"));
    }

    [Fact]
    public void A_service_accepts_its_signature_and_a_refusal_goes_to_the_other_callback()
    {
        using var test = new TestWorld();
        test.ExpectError("Error during POST call");
        var settings = DeploymentSettings.Read<SupportSettings>(TestNetwork.SettingsFolder, SupportSettings.Section);
        using var services = new TestServices(test, new SupportService(settings));

        Assert.Equal("a.txt", Post(settings.SigningKey));
        Assert.Equal("401", Post("wrong"));

        string? Post(string key)
        {
            var request = new PostRequest { SecretKey = key, Url = $"{settings.ApiAddress}appsupport/generateAttachmentURL" };
            request.AddParameter("attachments", new List<object?> { "a.txt" });
            Assert.Throws<InvalidOperationException>(() => request.Body = "text");

            string? outcome = null;
            ThreadingUtil.Instance.RunLater(
                LegacyVornickHttpClient.Instance.SendPostRequest(
                    request,
                    response => outcome = response.GetJSONObject().GetChildDictionary("attachments").Keys.Single(),
                    failure => outcome = $"{failure.WebRequest!.StatusCode}"
                )
            );
            test.AdvanceUntil(() => outcome is not null, "an answer");
            return outcome;
        }
    }
}
