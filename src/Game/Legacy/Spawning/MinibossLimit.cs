/// <summary>
/// How many minibosses may live. It falls with each one that dies and rises again by the clock on the player's wall, also
/// while the game is closed.
/// </summary>
public sealed class MinibossLimit(EnemySpawner_Legacy spawner)
{
    private static EnemyManager_Legacy Saved => EnemyManager_Legacy.Required;

    public void Initialize()
    {
        if (!Saved.areMinibossesInitialized) { SetToMaximum(); }
        Saved.areMinibossesInitialized = true;
        Update();
    }

    public void SetToMaximum() => Saved.curMinibossLimit = spawner.MinibossCountMax;

    /// <summary>To be called every frame.</summary>
    public void Update()
    {
        int missing = spawner.MinibossCountMax - Saved.curMinibossLimit;
        if (missing <= 0 || Saved.minibossSpawnCooldownStartTime == default) { return; }
        var now = DateTime.Now;
        // The clock has been set back: nobody shall wait until it is that late again.
        if (Saved.minibossSpawnCooldownStartTime > now) { Saved.minibossSpawnCooldownStartTime = now; }
        double passed = (now - Saved.minibossSpawnCooldownStartTime).TotalSeconds;
        if (passed <= spawner.minibossCooldown) { return; }
        int regained = (int)Math.Min(passed / spawner.minibossCooldown, missing);
        Saved.curMinibossLimit += regained;
        Saved.minibossSpawnCooldownStartTime = Saved.minibossSpawnCooldownStartTime.AddSeconds(spawner.minibossCooldown * regained);
    }

    /// <summary>The next one takes its whole time from now on.</summary>
    public void OnMinibossDied()
    {
        Saved.curMinibossLimit--;
        Saved.minibossSpawnCooldownStartTime = DateTime.Now;
    }
}
