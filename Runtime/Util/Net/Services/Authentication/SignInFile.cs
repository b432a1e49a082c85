using System.Text.Json;
using Engine.Platform;
using Lattix.Startup;
using Lattix.Util.Device;

namespace Lattix.Util.Net.Services.Authentication;

/// <summary>Keeps the signed-in user across launches, in a file of its own that only the machine's user can read.</summary>
public sealed class SignInFile(TestEnvironmentInstance environment)
{
    public const string FileName = "SignIn.json";

    private string FilePath =>
        Path.Combine(
            ApplicationUtils.PersistentDataPath,
            environment.EnvironmentString is { Length: > 0 } name ? name : TestEnvironment.ProductionEnvironmentName,
            FileName
        );

    /// <returns>Null when nobody is signed in, or the file cannot be read.</returns>
    internal KeptSignIn? Read()
    {
        try
        {
            return File.Exists(FilePath)
                ? JsonSerializer.Deserialize<KeptSignIn>(PatientFile.ReadText(FilePath), IdentityClient.Json)
                : null;
        }
        catch (Exception failure) when (failure is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.W($"The kept sign-in cannot be read: {failure.Message}");
            return null;
        }
    }

    /// <param name="signIn">Null deletes the file.</param>
    internal void Write(KeptSignIn? signIn)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(FilePath)!);
            if (signIn is null)
            {
                PatientFile.Delete(FilePath);
                return;
            }

            AtomicFile.WriteText(FilePath, JsonSerializer.Serialize(signIn, IdentityClient.Json));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.W($"The sign-in cannot be kept: {failure.Message}");
        }
    }
}

internal sealed record KeptSignIn(string RefreshToken, IdentityProtocol.Account Account);
