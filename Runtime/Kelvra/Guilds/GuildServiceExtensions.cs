namespace Lattix.Kelvra.Guilds;

public static class GuildServiceExtensions
{
    /// <summary>Waits, without a time-out, until the next login has ended, and fails with the reason if it has failed.</summary>
    public static Task WaitForNextAuthenticationAsync(this IGuildService guildService)
    {
        var completion = new TaskCompletionSource();
        guildService.AuthenticationSuccess += OnSuccess;
        guildService.AuthenticationFailure += OnFailure;
        return completion.Task;

        void OnSuccess()
        {
            Unsubscribe();
            completion.TrySetResult();
        }

        void OnFailure(Exception failure)
        {
            Unsubscribe();
            completion.TrySetException(failure);
        }

        void Unsubscribe()
        {
            guildService.AuthenticationSuccess -= OnSuccess;
            guildService.AuthenticationFailure -= OnFailure;
        }
    }
}
