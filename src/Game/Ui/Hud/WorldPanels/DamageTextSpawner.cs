/// <summary>Raises a number from each hit that one creature of the sea takes.</summary>
public sealed class DamageTextSpawner : DamageTextSpawnerBase
{
    private NpcModel? npcModel;

    public void Enable(NpcModel npc)
    {
        Disable();
        npcModel = npc;
        npc.combat.damageTaker.DamageTaken += OnDamageTaken;
    }

    public override void Disable()
    {
        if (npcModel is null) { return; }
        npcModel.combat.damageTaker.DamageTaken -= OnDamageTaken;
        npcModel = null;
    }

    private void OnDamageTaken(object? sender, DamageTakerModel.DamageTakenArgs args) => SpawnText(args.actualDamage, args.damageInfo.damageTypeFlags);
}
