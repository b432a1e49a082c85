using System.Diagnostics;
using System.Globalization;
using Lattix.Saving;
using Lattix.Saving.Backings;
using PDLX.SaveData;

namespace Benchmarks;

/// <summary>The process that <see cref="CrashesBenchmark"/> kills. It reports the save that it has loaded, then earns cash in every frame and reports that.</summary>
internal static class DoomedGame
{
    private static readonly TimeSpan FramePause = TimeSpan.FromMilliseconds(10);

    /// <summary>Ends a process whose benchmark has gone.</summary>
    private static readonly TimeSpan LongestLife = TimeSpan.FromMinutes(1);

    /// <param name="savesEveryFrame">Makes a kill in the middle of a write likely. Otherwise the game saves at its own pace.</param>
    public static void Play(string folder, Uri server, bool savesEveryFrame)
    {
        using var game = new MeasuredGame(window: null, intoFirstRace: false, (folder, server));
        var saves = game.WaitForSave();
        var keptCopies = Enum.GetValues<KeptSaveReason>().Sum(reason => game.Resolve<SaveFolder>().FindKept(reason).Count());
        Console.WriteLine(CreateReport());
        saves.EnsureUserExists();
        game.RunUntil(() => game.LoadingScreen is { SceneObject.IsActive: false });

        for (var life = Stopwatch.StartNew(); life.Elapsed < LongestLife; Thread.Sleep(FramePause))
        {
            Cash().AwardInGame(1, "benchmark");
            Console.WriteLine(CreateReport());
            game.Resolve<GameEventSaveTrigger>().ScheduleSave(sync: true);
            if (savesEveryFrame)
                saves.SaveData(synchronize: true, force: false, syncListener: null);
            game.RunFrame();
        }

        Currency Cash() => saves.CurrentSaveGame.Currency.GetCurrency(CurrencyType.Cash);

        Report CreateReport() => new(saves.CurrentSaveGame.GameData.SaveID, Cash().Balance, keptCopies, Stopwatch.GetTimestamp());
    }

    /// <param name="KeptCopies">Saves that had been set aside, as damaged or after a conflict, when the process started.</param>
    public sealed record Report(string SaveID, long Cash, long KeptCopies, long Timestamp)
    {
        private const string Mark = "report";

        /// <summary>Null for any other line of output, and for a report that the kill has cut short.</summary>
        public static Report? Parse(string line) =>
            line.Split(' ') is [Mark, var id, var cash, var kept, var time, Mark]
                ? new Report(id, Number(cash), Number(kept), Number(time))
                : null;

        public override string ToString() => $"{Mark} {SaveID} {Cash} {KeptCopies} {Timestamp} {Mark}";

        private static long Number(string text) => long.Parse(text, CultureInfo.InvariantCulture);
    }
}
