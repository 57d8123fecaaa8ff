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
}
