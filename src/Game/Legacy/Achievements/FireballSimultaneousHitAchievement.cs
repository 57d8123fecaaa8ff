/// <summary>Several creatures hit by balls of fire at almost the same time.</summary>
public sealed class FireballSimultaneousHitAchievement : Achievement
{
    public int hitCountRequired = 3;

    /// <summary>Seconds within which they must be hit.</summary>
    public float timeToHit = 1;

    private readonly Queue<(float Time, NPC_Legacy Npc)> hits = [];
    private readonly HashSet<NPC_Legacy> hitNPCs = [];
    private FireballSpell? fireball;

    protected override void OnInitializeAchievement()
    {
        if (PlayerSpawner_Legacy.IsPlayerSpawned) { OnPlayerSpawned(); }
        else { PlayerSpawner_Legacy.PlayerSpawned += OnPlayerSpawned; }
    }

    protected override void OnDestroyAchievement()
    {
        PlayerSpawner_Legacy.PlayerSpawned -= OnPlayerSpawned;
        fireball?.Hit -= OnHit;
    }

    private void OnPlayerSpawned()
    {
        // Lets go of the former player's spell first, so that a respawn leaves just one
        // subscription, on the current fireball.
        fireball?.Hit -= OnHit;
        fireball = PlayerSpawner_Legacy.Player?.SpellController.Fireball;
        fireball?.Hit += OnHit;
    }

    private void OnHit(object? sender, FireballSpell.HitEventArgs args)
    {
        // Targets that are no NPC, or have none attached, do not enter the window.
        if (args.target is not NPCDamageTaker_Legacy { Npc: { } npc }) { return; }
        hits.Enqueue((Time.Now, npc));
        // Drops hits that are too old. With 1 second allowed, hits at 0, 0.5 and 1.2 leave the
        // last two. The hit just added ends the loop before the queue runs empty, as long as
        // timeToHit is not negative.
        while (Time.Now > hits.Peek().Time + timeToHit) { hits.Dequeue(); }
        if (hits.Count < hitCountRequired) { return; }
        // The queue may hold one creature several times; the set counts it once, so A, A, B makes
        // two and not three.
        foreach (var hit in hits) { hitNPCs.Add(hit.Npc); }
        if (hitNPCs.Count >= hitCountRequired) { Complete(); }
        hitNPCs.Clear();
    }
}
