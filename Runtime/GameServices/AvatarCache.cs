/*
 * Asks the platform for users in batches and remembers the request of each player ID, so later
 * loads share it. Load and LoadLocalUser wait by Poll, which checks once per frame until the
 * images are there or the time is up, then call back. Clear releases painted textures, forgets the
 * requests and ends the waits of running loads.
 */
using System.Collections;
using Engine.Rendering.Materials;

namespace Lattix.GameServices;

/// <summary>Loads the avatars of the game service's users once, and waits a limited time for their downloads.</summary>
internal sealed class AvatarCache(ISocialPlatform platform)
{
    private const double TimeoutSeconds = 10.0;
    private const double LocalUserTimeoutSeconds = 2.1;

    private readonly Dictionary<string, Task<IReadOnlyList<SocialUser>>> requests = [];
    private int clearCount;

    public void Load(IReadOnlyList<string> playerIDs, Action<IReadOnlyList<Texture?>>? callback)
    {
        // Except also drops duplicates, so an ID that occurs twice is asked for once.
        if (playerIDs.Except(requests.Keys).ToList() is { Count: > 0 } missing)
        {
            var request = platform.LoadUsersAsync(missing);
            missing.ForEach(id => requests[id] = request);
        }

        var clearCountAtStart = clearCount;
        Poll(
            () => WasCleared() || playerIDs.All(id => Find(id) is not null),
            TimeoutSeconds,
            () =>
            {
                // One entry per requested ID, in the same order, with null for those that did not
                // arrive. After a Clear all are null, even if a newer load has asked for the same
                // IDs.
                var avatars = playerIDs.Select(id => WasCleared() ? null : Find(id)).ToList();

                // The next load asks again for those that did not arrive.
                foreach (var id in playerIDs.Where(id => !WasCleared() && Find(id) is null))
                    requests.Remove(id);
                callback?.Invoke(avatars);
            }
        );

        bool WasCleared() => clearCount != clearCountAtStart;
    }

    public void LoadLocalUser(Action<Texture?> callback) =>
        Poll(() => platform.LocalUser?.Image is not null, LocalUserTimeoutSeconds, () => callback(platform.LocalUser?.Image));

    public void Clear()
    {
        // Find needs the requests, so the textures are released before the dictionary is emptied.
        foreach (var id in requests.Keys)
            (Find(id) as PaintedTexture)?.Release();
        requests.Clear();
        // Running loads compare this with the count at their start, and stop waiting at their next
        // check.
        clearCount++;
    }

    /// <summary>Calls back in a later frame, when the condition holds or the time is up.</summary>
    private static void Poll(Func<bool> isDone, double timeoutSeconds, Action callback)
    {
        ThreadingUtil.Instance.RunLater(Wait());

        IEnumerator Wait()
        {
            var deadline = World.Current.Clock.UnscaledTime + timeoutSeconds;
            // Waits a frame even if everything is cached, so the callback never runs inside the
            // call that asked for it.
            yield return null;
            while (!isDone() && World.Current.Clock.UnscaledTime < deadline)
                yield return null;
            callback();
        }
    }

    private Texture? Find(string playerID) =>
        requests.GetValueOrDefault(playerID) is { IsCompletedSuccessfully: true } request
            ? request.Result.FirstOrDefault(user => user.ID == playerID)?.Image
            : null;
}
