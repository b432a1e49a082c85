using System.Text.Json;
using Lattix.Util.Net.WebSocket;
using PDLX.Server.Hosting;

namespace PDLX.Server.Sockets;

/// <summary>One connection to the real-time service: configures the device, authenticates its player and routes their messages.</summary>
internal sealed class SocketSession(Backend backend, FrameChannel channel, IHeaderDictionary headers)
{
    private const int MaxEarlyMessages = 32;

    /// <summary>Messages that arrived before the authentication; they are handled after it.</summary>
    private readonly Queue<Content> earlyMessages = new();

    public IHeaderDictionary Headers => headers;

    /// <summary>Null until the connection is authenticated.</summary>
    public string? Player { get; private set; }

    private IEnumerable<SocketModule> Modules => backend.Services.SelectMany(static service => service.Modules);

    public static async Task AcceptAsync(Backend backend, HttpContext http, CancellationToken stopping)
    {
        if (!http.WebSockets.IsWebSocketRequest)
            throw RefusalException.Invalid("This address takes only WebSocket connections.");
        if (!HandshakeSignature.IsValid(backend.Environment, http.Request.Headers))
            throw RefusalException.Forbidden("The handshake is not signed by the game.");

        using var socket = await http.WebSockets.AcceptWebSocketAsync();
        await new SocketSession(backend, new FrameChannel(socket), http.Request.Headers).RunAsync(stopping);
    }

    public void Send(string frame) => channel.Send(frame);

    public void Close() => channel.Close();

    private async Task RunAsync(CancellationToken stopping)
    {
        try
        {
            await backend.RunAsync(context => SendConfigs(context, static module => module.ConfigureConnection));
            await channel.RunAsync(ReceiveAsync, stopping);
        }
        finally
        {
            backend.Players.Remove(this);
        }
    }

    private async Task ReceiveAsync(byte[] frame)
    {
        try
        {
            var (action, content) = ServiceJson.ReadInput<Incoming>(frame);
            await (
                action switch
                {
                    LumiskWebSocket.AuthenticateAction => AuthenticateAsync(content.Token),
                    LumiskWebSocket.SendMessageAction => RouteAsync(content),
                    _ => throw RefusalException.Invalid($"The action '{action}' is unknown."),
                }
            );
        }
        catch (RefusalException refusal)
        {
            backend.Log.Write($"A socket message was refused: {refusal.Message}");
            Send(Envelope.ToFrame(Envelope.Error(refusal.ErrorCode, refusal.Message)));

            // The game authenticates only once on a connection, so it needs a new one to try again.
            if (refusal.ErrorCode == LumiskErrorCodes.AuthenticationFailed && Player is null)
            {
                Send(Envelope.ToFrame(Envelope.Reconnect("authentication failed")));
                Close();
            }
        }
    }

    private async Task AuthenticateAsync(string? token)
    {
        if (Player is not null)
            throw RefusalException.Invalid("The connection is already authenticated.");

        await backend.RunAsync(async context =>
        {
            var player =
                await PlayerTokens.VerifyAsync(context, token)
                ?? throw new RefusalException(LumiskErrorCodes.AuthenticationFailed, "The token is not valid.");
            Player = player;
            context.Db.AfterCommit(() =>
            {
                backend.Players.Add(this, player);
                Send(Envelope.ToFrame(Envelope.AuthenticationSuccessful));
            });
            SendConfigs(context, static module => module.ConfigurePlayer);
            return player;
        });

        while (earlyMessages.TryDequeue(out var message))
            await RouteAsync(message);
    }

    private async Task RouteAsync(Content content)
    {
        if (Modules.FirstOrDefault(module => module.ID == content.ModuleId) is not { Receive: { } receive } module)
            throw RefusalException.Invalid($"The module '{content.ModuleId}' takes no messages.");

        if (Player is not null)
            await backend.RunAsync(context => receive(new SocketRequest(context, this, module.ID, content.Message)));
        else if (earlyMessages.Count < MaxEarlyMessages)
            earlyMessages.Enqueue(content);
        else
            throw RefusalException.Invalid("Too many messages arrived before the authentication.");
    }

    /// <summary>All configurations go out in one envelope, ahead of whatever the modules push while they make them.</summary>
    private void SendConfigs(ServiceContext context, Func<SocketModule, Func<SocketRequest, object?>?> select)
    {
        var configs = new OrderedDictionary<string, object>();
        context.Db.AfterCommit(() =>
        {
            if (configs.Count > 0)
                Send(Envelope.ToFrame(Envelope.Config(context.Now, configs)));
        });

        foreach (var module in Modules)
        {
            if (select(module) is { } getConfig && context.Db.Attempt(() => Add(module.ID, getConfig)) is { } failure)
                backend.Log.Write($"The module '{module.ID}' has no configuration: {failure}");
        }

        void Add(string module, Func<SocketRequest, object?> getConfig)
        {
            if (getConfig(new SocketRequest(context, this, module)) is { } config)
                configs[module] = config;
        }
    }

    private sealed record Incoming(string Action, Content Content);

    private sealed record Content(string? Token = null, string? ModuleId = null, JsonElement? Message = null);
}
