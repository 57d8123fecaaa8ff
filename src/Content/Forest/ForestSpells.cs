namespace Shoalkin.Content;

/// <summary>What the wolf can learn from scrolls: when each spell works, for how long, and how often its scroll is found.</summary>
internal static class ForestSpells
{
    private const Spell.SpellCondition Fighting = Spell.SpellCondition.InCombat;

    /// <summary>The numbers that are not named are those of the spells themselves.</summary>
    public static void AddTo(SpellManager manager)
    {
        Add("Fireball", 30, SpellLooks.Fire, new FireballData
        {
            conditions = Fighting,
            ballTemplate = SpellLooks.Ball,
            ballVfxTemplate = SpellLooks.BallFire,
            explosionTemplate = SpellLooks.Explosion,
            appearSfxTemplate = SpellLooks.FireAppears,
            // Slow enough to be seen flying.
            circleTime = new(1.6f, 1.4f),
            damage = 1.1f,
            time = 45,
        });
        Add("Lightning", 25, SpellLooks.Spark, new LightningData
        {
            conditions = Fighting,
            damage = new(4, 6.5f),
            hitCooldown = new(5, 3.5f),
            // Whoever has only seen the wolf from afar may still let it go.
            hitRadius = 9,
            time = 45,
            lightningVFX = SpellLooks.Strike,
        });
        Add("Shield", 25, SpellLooks.Ice, new ShieldData { conditions = Fighting, time = 45, absorption = new(8, 22), vFXTag = Effects.IceShield, appearSfxTemplate = SpellLooks.ShieldAppears });
        Add("NatureSpirits", 30, SpellLooks.Leaf, new NatureSpiritsData
        {
            conditions = Spell.SpellCondition.PlayerSquadInjured,
            // They close wounds between two fights. In one they do not keep up with the blows.
            healthRegen = new(100, 140),
            fightPace = 0.1f,
            natureSpiritsVFX = SpellLooks.Spirits,
            prayVFX = SpellLooks.Prayer,
            appearSFX = SpellLooks.SpiritsAppear,
        });
        Add("WingsOfLight", 20, SpellLooks.Dawn, new WingsOfLightData
        {
            conditions = Spell.SpellCondition.Running,
            wingsVfxTemplate = SpellLooks.Wings,
            appearSfxTemplate = SpellLooks.WingsAppear,
        });

        void Add(string name, float priority, Color seal, SpellData data)
        {
            manager.SceneObject.AddChild(name).Add(data);
            manager.scrollDatas.Add(new SpellManager.ScrollData { id = name, priority = new(priority, priority), material = FindLooks.Wax(seal) });
        }
    }

    /// <summary>Lets a wolf learn them.</summary>
    public static void AddTo(SceneObject wolf)
    {
        SpellLooks.AddWings(wolf);
        wolf.Add(new PlayerSpellController { shieldVFXEffect = SpellLooks.AddShield(wolf, height: 0.6f) });
    }
}
