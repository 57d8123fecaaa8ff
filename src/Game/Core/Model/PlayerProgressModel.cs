using Newtonsoft.Json;

/// <summary>The player's level and experience.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class PlayerProgressModel
{
    /// <summary>From 1 on, whatever is left of a saved game: below that there is nobody to meet, and no sea to begin.</summary>
    [JsonProperty]
    public int level
    {
        get;
        set => field = Math.Max(value, 1);
    } = 1;

    /// <summary>Gathered since the last level-up.</summary>
    [JsonProperty] public float curXp;

    public event EventHandler<GotExperienceArgs>? XpGained;

    public event EventHandler<LevelUpArgs>? LevelUpOccurred;

    public event EventHandler? LevelChanged;

    /// <summary>Announces experience that <see cref="level"/> and <see cref="curXp"/> already contain.</summary>
    public void NotifyXpGained(float xp, float bonusXp, int levelUps, XpOrigin origin)
    {
        XpGained?.Invoke(this, new GotExperienceArgs(xp, bonusXp, levelUps, origin));
        Log.Info($"Получено {xp + bonusXp} опыта");
        if (levelUps <= 0) { return; }
        LevelUpOccurred?.Invoke(this, new LevelUpArgs(level - levelUps, level));
        LevelChanged?.Invoke(this, EventArgs.Empty);
    }

    /// <param name="xp">What was granted.</param>
    /// <param name="bonusXp">What came on top of it.</param>
    /// <param name="levelUps">Levels gained by this grant.</param>
    /// <param name="origin">What it was granted for.</param>
    public readonly record struct GotExperienceArgs(float xp, float bonusXp, int levelUps, XpOrigin origin);

    public readonly record struct LevelUpArgs(int oldLevel, int newLevel);
}
