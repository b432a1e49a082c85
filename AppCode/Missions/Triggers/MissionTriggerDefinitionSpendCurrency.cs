/*
 * Listens to spending in all currencies and reports the amount if it is the one asked for.
 */
using Lattix.Saving;

namespace PDLX.Missions.Triggers;

/// <summary>Counts the amount spent of a currency.</summary>
public sealed class MissionTriggerDefinitionSpendCurrency : MissionTriggerDefinition
{
    public CurrencyType Currency { get; set; }

    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) =>
        new Trigger(game.Currencies, Currency);

    private sealed class Trigger : MissionTrigger
    {
        public Trigger(CurrencyManager currencies, CurrencyType currency)
        {
            currencies.Spent += OnSpent;
            OnDispose(() => currencies.Spent -= OnSpent);

            // Another currency is reported as 0 rather than skipped: spending 50 of the right one
            // gives 50, of another 0.
            void OnSpent(CurrencyType type, int amount) => OnTriggered(type == currency ? amount : 0);
        }
    }
}
