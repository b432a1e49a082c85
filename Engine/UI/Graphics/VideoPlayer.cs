using Engine.Drawing;
using Engine.Rendering.Materials;
using Engine.Web;

namespace Engine.UI.Graphics;

public enum VideoTime
{
    /// <summary>Real time, as audio would run.</summary>
    DspTime,
    GameTime,
    UnscaledGameTime,
}

/// <summary>Plays an animated GIF or WebP picture, which has no sound, on the <see cref="RawImage"/> of its object.</summary>
public sealed class VideoPlayer : Component, IDisposable
{
    /// <summary>Some files name no times at all.</summary>
    private const double ShortestFrameSeconds = 0.02;

    private IMovingPicture? picture;
    private PaintedTexture? texture;
    private double frameSeconds;
    private int decodedFrame;

    /// <summary>A web or file address. Setting a new one loads it and plays it from the start.</summary>
    public string Url
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Close();
            if (IsActiveAndEnabled)
                Open();
        }
    } = "";

    public bool IsLooping { get; set; }

    public float PlaybackSpeed { get; set; } = 1f;

    public VideoTime Time { get; set; } = VideoTime.GameTime;

    /// <summary>The frame that is seen; set it to go on from there.</summary>
    [NotSerialized]
    public int Frame { get; set; }

    public void Dispose() => Close();

    protected internal override void OnEnabled()
    {
        if (picture is null && Url.Length > 0)
            Open();
    }

    protected internal override void Update()
    {
        if (picture is null)
            return;

        frameSeconds += (Time == VideoTime.GameTime ? Clock.DeltaTime : Clock.UnscaledDeltaTime) * PlaybackSpeed;
        while (Math.Max(picture.FrameSeconds[Frame], ShortestFrameSeconds) is var length && frameSeconds >= length)
        {
            var isLast = Frame == picture.FrameSeconds.Count - 1;
            if (isLast && !IsLooping)
            {
                frameSeconds = length;
                break;
            }

            frameSeconds -= length;
            Frame = isLast ? 0 : Frame + 1;
        }

        if (Frame != decodedFrame)
            Show(picture);
    }

    private async void Open()
    {
        var url = Url;
        using var transfer = new WebTransfer(url);
        await transfer.Send();
        if (!this.IsAlive() || url != Url || picture is not null)
            return;

        picture = transfer.Result == WebResult.Success ? World.Pictures?.DecodeMoving(transfer.Data) : null;
        if (picture is null)
        {
            EngineLog.Warning($"There is no video under {url}. {transfer.Error}", this);
            return;
        }

        texture?.Destroy();
        texture = new PaintedTexture(url, picture.Pixels) { HasMips = false };
        if (GetComponent<RawImage>() is { } screen)
            screen.Texture = texture;
        Frame = Math.Clamp(Frame, 0, picture.FrameSeconds.Count - 1);
        Show(picture);
    }

    /// <summary>A damaged video stops at its last whole frame.</summary>
    private void Show(IMovingPicture shown)
    {
        try
        {
            shown.DecodeFrame(Frame);
            decodedFrame = Frame;
            texture!.Replace(shown.Pixels);
        }
        catch (InvalidDataException failure)
        {
            EngineLog.Warning($"The video under {Url} ends at frame {Frame}: {failure.Message}", this);
            shown.Dispose();
            picture = null;
            Frame = decodedFrame;
        }
    }

    private void Close()
    {
        picture?.Dispose();
        texture?.Destroy();
        (picture, texture, frameSeconds, Frame) = (null, null, 0.0, 0);
    }
}
