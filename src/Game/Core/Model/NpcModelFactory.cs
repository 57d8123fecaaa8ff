/// <summary>Makes creatures. They count as existing once <see cref="SquadModelFactory"/> has put them into a squad.</summary>
public sealed class NpcModelFactory(MightManager mightManager, NpcManager npcManager)
{
    public NpcModel Create(NpcScheme npcScheme, Vector3 position, Quaternion rotation)
    {
        var archetype = npcManager.ArchetypeIdToConfig[npcScheme.archetypeId];
        var (maxHealth, attackPower) = mightManager.ApplyReinforce(archetype.maxHealth, archetype.attackPower, npcScheme.reinforceCoeff);
        return new NpcModel
        {
            guid = Guid.NewGuid(),
            scheme = npcScheme,
            combat = new NpcCombatModel
            {
                damageDealer = new DamageDealerModel(attackPower),
                damageTaker = new DamageTakerModel(maxHealth),
                stun = new StunModel(),
                incapacitation = new IncapacitationModel(),
            },
            movement = new NpcMovementModel { Position = position, Center = position, Rotation = rotation },
            navigation = new NavigationModel(),
            satiety = new NpcSatietyModel { maxSatiety = 0, CurSatiety = 0 },
        };
    }

    /// <summary>Gives somebody the strength that its kind has by now. It stays as healthy as it was.</summary>
    public void Grow(NpcModel npc)
    {
        var archetype = npcManager.ArchetypeIdToConfig[npc.ArchetypeId];
        var (maxHealth, attackPower) = mightManager.ApplyReinforce(archetype.maxHealth, archetype.attackPower, npc.scheme.reinforceCoeff);
        npc.combat.damageTaker.ChangeMaxHealth(maxHealth);
        npc.combat.damageDealer.attackPower = attackPower;
    }
}
