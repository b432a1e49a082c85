using System.Collections;
using System.Security.Cryptography;
using System.Text;
using Engine.Web;

namespace Lattix.Events;

/// <summary>Posts a player's contact details to the address that a game supplies.</summary>
public abstract class PlayerDataSubmitter : Component
{
    protected abstract byte[] SaltKey { get; }

    protected abstract string RecordURL { get; }

    [SuppressMessage("Security", "CA5350", Justification = "The receiving service checks this very digest.")]
    public byte[] HashString(string? input) => SHA1.HashData([.. SaltKey, .. Encoding.UTF8.GetBytes(input ?? "")]);

    /// <summary>A routine. Nothing is retried.</summary>
    /// <param name="onComplete">Receives whether the details have arrived.</param>
    public IEnumerator Upload(PlayerDataSubmission playerData, Action<bool>? onComplete)
    {
        using var request = new WebTransfer(RecordURL, "POST") { Body = ToAscii(playerData.ToJson().ToString()) };
        request.SetHeader("Content-Type", "application/json");
        request.SetHeader("PlayerDataAuth", Convert.ToBase64String(HashString(playerData.GetPlayerID())));
        yield return request.Send();

        if (request.Text.Length > 0)
            Log.D(request.Text);
        Log.D(request.Error ?? "Form upload complete!");
        onComplete?.Invoke(request.Result == WebResult.Success);
    }

    /// <summary>Other characters travel as JSON escapes, so that names arrive unchanged.</summary>
    private static byte[] ToAscii(string json) =>
        Encoding.ASCII.GetBytes(string.Concat(json.Select(static c => char.IsAscii(c) ? c.ToString() : $"\\u{(int)c:x4}")));
}
