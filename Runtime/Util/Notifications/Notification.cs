namespace Lattix.Util.Notifications;

/// <summary>A named event. Derived classes carry their details in their own properties.</summary>
public class Notification(string name, object? sender, IDictionary<string, object?>? userInfo = null)
{
    public string Name { get; } = name ?? throw new ArgumentNullException(nameof(name));

    public object? Sender { get; } = sender;

    public IDictionary<string, object?>? UserInfo { get; } = userInfo;

    public override string ToString() => $"[Notification: Name={Name}, Sender={Sender}, UserInfo={UserInfo}]";
}
