/*
 * Keeps the player's heat and the time of its next decay, both stored in the player data.
 * IncrementHeat adds points, while a won race or a countdown only moves the decay time.
 * CheckHeatDecay applies what is due and schedules itself again, so a single timer carries the
 * decay on until the heat is 0. BecomeCurrentGame catches up on decay before it listens to races,
 * and ResignCurrentGame stops both.
 */
using Lattix.Util.Time;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.Services;

namespace PDLX.SaveData;

/// <summary>Heat builds up with wins. A loss cuts it down, and after a while without racing it decays by one point per interval.</summary>
public sealed class HeatManager
{
    private readonly PlayerData player;
    private readonly AppConfiguration configuration;
    private readonly ITimeSource time;
    private readonly ScheduledAction.Builder scheduler;
    private readonly RaceControlService race;
    /// <summary>
    /// Lazy, so that the constructor does not need these two objects; they are resolved at first
    /// use.
    /// </summary>
    private readonly Lazy<RaceResultsManager> results;
    private readonly Lazy<GarageController> garage;
    /// <summary>
    /// The one check that is waiting, if any; replaced only through ScheduleDecayCheck, which
    /// cancels the old one.
    /// </summary>
    private ScheduledAction? decayCheck;

    public HeatManager(
        GameData gameData,
        AppConfiguration configuration,
        ITimeSource time,
        ScheduledAction.Builder scheduler,
        EvaluatorVariablesFactory variables,
        RaceControlService race,
        Lazy<RaceResultsManager> results,
        Lazy<GarageController> garage
    )
    {
        player = gameData.Player;
        this.configuration = configuration;
        this.time = time;
        this.scheduler = scheduler;
        this.race = race;
        this.results = results;
        this.garage = garage;
        // A function rather than a value, so that formulas read the heat at the time they ask.
        variables.Template.SetVariable("CurrentHeat", () => CurrentHeat);
    }

    /// <summary>With the heat after the change.</summary>
    public event Action<int>? HeatChanged;

    /// <summary>Raised with the amount that was gained.</summary>
    public event Action<int>? HeatGained;

    public event Action? HeatLost;

    public int CurrentHeat => player.Heat;

    /// <summary>Until the next point is lost; negative once that is overdue.</summary>
    public TimeSpan HeatExpirationTimeRemaining => player.HeatDecayTime - time.Now;

    public void BecomeCurrentGame()
    {
        CheckHeatDecay();
        race.CountdownStarted += RefreshHeatExpiration;
        results.Value.PlayerWonRace += OnPlayerWonRace;
        results.Value.PlayerLostRace += OnPlayerLostRace;
    }

    public void ResignCurrentGame()
    {
        CancelDecayCheck();
        race.CountdownStarted -= RefreshHeatExpiration;
        results.Value.PlayerWonRace -= OnPlayerWonRace;
        results.Value.PlayerLostRace -= OnPlayerLostRace;
    }

    /// <summary>
    /// The points are added before the check, because at 0 heat the check returns without
    /// scheduling anything. The decay time itself is not moved here.
    /// </summary>
    public void IncrementHeat(int amount)
    {
        player.Heat += amount;
        CheckHeatDecay();
        HeatGained?.Invoke(amount);
        HeatChanged?.Invoke(CurrentHeat);
    }

    public void ResetHeat()
    {
        CancelDecayCheck();
        LowerHeatTo(0);
    }

    /// <summary>Starts the grace period before the decay anew.</summary>
    public void RefreshHeatExpiration()
    {
        player.HeatDecayTime = time.Now.AddSeconds(configuration.HeatDecayStartDelay);
        CheckHeatDecay();
    }

    /// <summary>Applies the decay that is due, also from while the game was closed, and schedules the next check.</summary>
    public void CheckHeatDecay()
    {
        // Without heat there is nothing to lose, and the chain of checks ends until heat is
        // gained.
        if (CurrentHeat == 0)
            return;

        var overdue = -HeatExpirationTimeRemaining;
        if (overdue < TimeSpan.Zero)
        {
            ScheduleDecayCheck();
            return;
        }

        // The 1.0 is the point lost at the decay time itself. With an interval of 60 seconds, 150
        // seconds overdue give 3.5 steps: a heat of 10 drops by 3 to 7, while a heat of 3 is
        // reset.
        var steps = (overdue.TotalSeconds / configuration.HeatDecayInterval) + 1.0;
        if (steps >= CurrentHeat)
        {
            ResetHeat();
            return;
        }

        player.Heat -= (int)steps;
        // Counted from now, so the 30 seconds left over in that example do not shorten the next
        // interval.
        player.HeatDecayTime = time.Now.AddSeconds(configuration.HeatDecayInterval);
        ScheduleDecayCheck();
        HeatChanged?.Invoke(CurrentHeat);
        HeatLost?.Invoke();
    }

    private void OnPlayerWonRace(int raceNumber, int raceCount) => RefreshHeatExpiration();

    private void OnPlayerLostRace(RaceEventPoolSaveData.RaceResult result)
    {
        if (CurrentHeat < 1)
        {
            ResetHeat();
            return;
        }

        var retained = configuration.HeatValueAfterLoss.GetValue<int>(garage.Value.StatsContext);
        RefreshHeatExpiration();
        // A loss never raises the heat: a configured 5 leaves a heat of 3 as it is, though the
        // grace period has been renewed.
        if (retained < CurrentHeat)
            LowerHeatTo(retained);
    }

    /// <summary>
    /// The new value is stored before the events, so listeners that read CurrentHeat already see
    /// it. The timer is left to the caller.
    /// </summary>
    private void LowerHeatTo(int heat)
    {
        player.Heat = heat;
        HeatLost?.Invoke();
        HeatChanged?.Invoke(heat);
    }

    private void ScheduleDecayCheck()
    {
        CancelDecayCheck();
        decayCheck = scheduler.Build(CheckHeatDecay, player.HeatDecayTime);
    }

    private void CancelDecayCheck()
    {
        decayCheck?.Cancel();
        decayCheck = null;
    }
}
