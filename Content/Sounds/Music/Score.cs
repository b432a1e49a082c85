using PDLX.Content.Sounds.Synthesis;

namespace PDLX.Content.Sounds.Music;

/// <summary>
/// A piece of music that goes round and round, or rings out. Parts are written as texts: bars between "|", in each bar equal steps; a
/// step is a note ("F#4"), several at once ("D4+A4"), "x" for a drum, "-" to hold on or "." to rest.
/// </summary>
internal sealed class Score(double beatsPerMinute, int bars)
{
    private const double BeatsPerBar = 4.0;
    private const double RoomSeconds = 1.8;

    private readonly double barSeconds = BeatsPerBar * 60.0 / beatsPerMinute;
    private readonly List<Note> notes = [];

    public delegate Wave Instrument(double hertz, double seconds);

    /// <summary>Ends with one more bar, in which the last notes die away, and does not go round.</summary>
    public bool RingsOut { get; init; }

    /// <param name="from">The first bar, counted from 1.</param>
    /// <param name="to">The last bar; the part is repeated until then.</param>
    /// <param name="pan">-1 is left, 1 is right.</param>
    /// <param name="echo">How much of it is sent into the room.</param>
    /// <param name="swing">How late every second step comes, as a share of a step.</param>
    public Score Play(
        Instrument instrument,
        string part,
        int from,
        int to,
        double gain,
        double pan = 0.0,
        double echo = 0.0,
        double swing = 0.0
    )
    {
        var written = part.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        for (var bar = from; bar <= to; bar++)
        {
            var steps = written[(bar - from) % written.Length].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var stepSeconds = barSeconds / steps.Length;
            for (var step = 0; step < steps.Length; step++)
            {
                if (steps[step] is "." or "-")
                    continue;

                var held = steps.Skip(step + 1).TakeWhile(static next => next == "-").Count();
                var at = ((bar - 1) * barSeconds) + ((step + (step % 2 * swing)) * stepSeconds);
                foreach (var name in steps[step].Split('+'))
                    notes.Add(new Note(instrument, name == "x" ? 0.0 : Pitch.Of(name), (held + 1) * stepSeconds, at, gain, pan, echo));
            }
        }

        return this;
    }

    public Wave[] Render()
    {
        // A repeated note is rendered once and mixed in many times. Music is made on one thread, which leaves the others to the game.
        var played = notes
            .Select(static note => note.Sound)
            .Distinct()
            .ToDictionary(static sound => sound, static sound => sound.Instrument(sound.Hertz, sound.Seconds).Peak(1.0));
        return [RenderSide(0, played), RenderSide(1, played)];
    }

    private Wave RenderSide(int side, Dictionary<Sound, Wave> played)
    {
        var (dry, room) = (CreateSide(), CreateSide());
        foreach (var note in notes)
        {
            var gain = note.Gain * Math.Sqrt((1.0 + (side == 0 ? -note.Pan : note.Pan)) / 2.0);
            dry.Add(played[note.Sound], note.At, gain);
            if (note.Echo > 0.0)
                room.Add(played[note.Sound], note.At, gain * note.Echo);
        }

        Room.AddEcho(room, dry, RoomSeconds, gain: 1.0, side);
        return dry.HighPass(30.0);
    }

    private Wave CreateSide() => RingsOut ? Wave.Shot((bars + 1) * barSeconds) : Wave.Loop(bars * barSeconds);

    private readonly record struct Sound(Instrument Instrument, double Hertz, double Seconds);

    private readonly record struct Note(
        Instrument Instrument,
        double Hertz,
        double Seconds,
        double At,
        double Gain,
        double Pan,
        double Echo
    )
    {
        public Sound Sound => new(Instrument, Hertz, Math.Round(Seconds, 4));
    }
}
