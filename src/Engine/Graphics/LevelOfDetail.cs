namespace Shoalkin.Engine.Graphics;

/// <summary>One look of a thing, shown up to a distance from the camera.</summary>
public sealed record DetailLevel(float Range, params Renderer[] Renderers);

/// <summary>Shows the one level that suits the distance: the finest first, and nothing beyond the last one's range.</summary>
public sealed class LevelOfDetail : Component
{
    private int forced = -1;

    public required IReadOnlyList<DetailLevel> Levels { get; init; }

    /// <summary>The level that is shown; the number of levels when none is.</summary>
    public int Level { get; private set; } = -1;

    /// <summary>Keeps one level whatever the distance, until <see cref="SwitchByDistance"/>.</summary>
    public void Force(int level)
    {
        forced = Math.Clamp(level, 0, Levels.Count - 1);
        Show(forced);
    }

    public void SwitchByDistance() => forced = -1;

    protected override void OnLateUpdate()
    {
        if (forced >= 0 || Camera.Main is not { } camera) { return; }
        float distance = Vector3.Distance(camera.Transform.Position, Transform.Position);
        int level = 0;
        while (level < Levels.Count && distance > Levels[level].Range)
        {
            level++;
        }
        Show(level);
    }

    private void Show(int level)
    {
        if (level == Level) { return; }
        Level = level;
        // Levels may share a renderer, which then stays on throughout.
        for (int i = 0; i < Levels.Count; i++)
        {
            foreach (var renderer in Levels[i].Renderers)
            {
                if (level == Levels.Count || Array.IndexOf(Levels[level].Renderers, renderer) < 0) { renderer.Enabled = false; }
            }
        }
        if (level == Levels.Count) { return; }
        foreach (var renderer in Levels[level].Renderers)
        {
            renderer.Enabled = true;
        }
    }
}
