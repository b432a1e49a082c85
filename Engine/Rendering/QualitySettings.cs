namespace Engine.Rendering;

/// <summary>The chosen quality level and its settings, which may be changed until another level is chosen.</summary>
public sealed class QualitySettings
{
    public QualitySettings() => SetLevel(0);

    public int LevelIndex { get; private set; }

    /// <summary>The settings in force.</summary>
    public QualityLevel Current { get; internal set; } = null!;

    /// <summary>Frames a second while they do not wait for the screen; below 1 as many as can be drawn.</summary>
    public int TargetFrameRate { get; set; } = 60;

    public void SetLevel(int index)
    {
        LevelIndex = Math.Clamp(index, 0, QualityLevels.All.Count - 1);
        Current = QualityLevels.All[LevelIndex] with { };
    }

    public void SetLevel(string name)
    {
        for (var i = 0; i < QualityLevels.All.Count; i++)
        {
            if (QualityLevels.All[i].Name == name)
            {
                SetLevel(i);
                return;
            }
        }

        throw new ArgumentException($"There is no quality level '{name}'.", nameof(name));
    }
}
