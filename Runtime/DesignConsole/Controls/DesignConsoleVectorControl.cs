namespace Lattix.DesignConsole.Controls;

/// <summary>A field for two to four comma-separated numbers. The callback gets 0 for the components that the vector lacks.</summary>
public sealed class DesignConsoleVectorControl(string? label, float[] components, Action<Vector4>? changed)
    : DesignConsoleTextFieldControl(label, string.Join(", ", components), text => Report(text, components.Length, changed))
{
    /// <summary>Succeeds only if the text holds exactly <paramref name="count"/> numbers.</summary>
    public static bool TryParse(string text, int count, out Vector4 vector)
    {
        vector = default;
        var pieces = text.Split(',');
        if (pieces.Length != count)
            return false;

        for (var i = 0; i < count; i++)
        {
            if (!float.TryParse(pieces[i], out var component))
                return false;
            vector[i] = component;
        }

        return true;
    }

    private static void Report(string text, int count, Action<Vector4>? changed)
    {
        if (TryParse(text, count, out var vector))
            changed?.Invoke(vector);
    }
}
