namespace Engine.Rendering.Materials;

/// <summary>The number behind a shader property's name. Code that sets a property every frame keeps it in a static field.</summary>
public readonly record struct PropertyId(int Value)
{
    private static readonly Dictionary<string, int> Numbers = [];
    private static readonly List<string> Names = [];

    public string Name
    {
        get
        {
            lock (Numbers)
                return Value >= 0 && Value < Names.Count ? Names[Value] : "";
        }
    }

    public static PropertyId Of(string name)
    {
        lock (Numbers)
        {
            if (!Numbers.TryGetValue(name, out var number))
            {
                number = Names.Count;
                Numbers[name] = number;
                Names.Add(name);
            }

            return new PropertyId(number);
        }
    }

    public static implicit operator PropertyId(string name) => Of(name);

    public override string ToString() => Name;
}
