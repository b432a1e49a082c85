namespace Lattix.GameData;

public interface IDurationItem : IExpirableItem
{
    TimeSpan Duration { get; }
}

/// <summary>Lasts for a fixed time from its purchase.</summary>
public class DurationItem : ExpirableItem, IDurationItem
{
    /// <summary>Seconds.</summary>
    public float Duration { get; set; }

    TimeSpan IDurationItem.Duration => TimeSpan.FromSeconds(Duration);

    public override DateTime CalculateExpirationDate(DateTime startDate) => startDate.AddSeconds(Duration);
}
