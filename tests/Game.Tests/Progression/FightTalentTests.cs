/*
 * Sets the player against one enemy and checks what talents change in the fight. Meet builds the
 * field and has to come first, as it provides the managers and the enemy. Dodge reports a blow
 * that missed without waiting for a real attack, and Bite performs a real one and measures the
 * damage. Learn raises a talent by one level. Critical hits and stuns by chance are set to zero in
 * both Meet and Learn, so that the numbers can be compared exactly.
 */
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>What talents bring to a fight besides numbers, and what a champion teaches.</summary>
public class FightTalentTests : WorldTest
{
    private Npc enemy = null!;

    private static Player Player => PlayerSpawner.Player!;

    private static TalentManager Talents => TalentManager.Required;

    [Fact]
    public void Keen_eye_finds_the_weak_spot_of_whoever_has_just_missed()
    {
        Meet();
        float usual = Bite();
        Dodge();
        // Without the talent a dodge changes nothing.
        Assert.Equal(usual, Bite());

        Learn("KeenEye");
        usual = Bite();
        Dodge();
        // The bites run from left to right: the first after a dodge hurts twice as much, the
        // second as usual. One dodge therefore pays for one bite only.
        Assert.Equal((usual * 2, usual), (Bite(), Bite()));
        Dodge();
        // After four seconds the chance has passed unused.
        Frames(4 * 60);
        Assert.Equal(usual, Bite());
    }

    [Fact]
    public void Whoever_has_dodged_a_blow_has_a_moment_before_the_next()
    {
        Meet();
        var next = Newcomer.Add("Turtle", Player.Transform.Position - new Vector3(0, 0, 2));
        Dodge();
        // The second enemy has missed nothing, yet it has to wait as well. After 70 frames its
        // turn is back.
        Assert.False(next.DamageDealer.HasTurn(Player.DamageTaker.DamageTakerModel));
        Frames(70);
        Assert.True(next.DamageDealer.HasTurn(Player.DamageTaker.DamageTakerModel));
    }

    [Fact]
    public void Tail_slap_stuns_whoever_has_just_missed()
    {
        Meet();
        Dodge();
        Assert.False(enemy.NpcModel.combat.stun.IsStunned);
        Learn("TailSlap");
        Dodge();
        Assert.True(enemy.NpcModel.combat.stun.IsStunned);
    }

    [Fact]
    public void Strong_fins_dart_off_after_a_bite()
    {
        Meet();
        Learn("StrongFins");
        var speed = PlayerManager.Required.movementConfig.speedMedium;
        // Copies the number now, while speed keeps pointing at the changing value.
        float usual = speed;
        Bite();
        Assert.Equal(usual * 1.3f, speed, 3);
        Frames(90);
        Assert.Equal(usual, speed);
    }

    [Fact]
    public void Blood_scent_heals_whoever_wins()
    {
        Meet();
        Learn("BloodScent");
        var health = Player.DamageTaker;
        health.CurHealth = health.MaxHealth / 2;
        Player.PlayerModel.combat.NotifyIsInCombatStateChanged(PlayerCombatModel.ChangeCombatStateCause.WonFight);
        // In the two seconds it recovers a little by itself, too.
        Frames(120);
        // Half the health plus a fifth gives 0.7, and the rest of the range leaves room for
        // natural recovery.
        Assert.InRange(health.CurHealth / health.MaxHealth, 0.7f, 0.76f);
    }

    [Fact]
    public void The_first_champion_of_a_kind_teaches_what_it_did_best_and_each_leaves_a_hoard()
    {
        Meet(NpcRank.MiniBoss);
        int coins = 0;
        ResourceSpawner.resourceDataSpawned += (_, _) => coins++;
        enemy.DamageTaker.Die();
        Assert.Equal(EnemyManager.Required.championHoard, coins);
        Assert.Equal(1, Find("TailSlap").CurLevel);

        // A second champion of the same kind leaves coins but teaches nothing more, and an
        // ordinary turtle does neither: the coins stay at two hoards and HardScales at 0.
        Newcomer.Add("Stingray", Vector3.Zero, NpcRank.MiniBoss).DamageTaker.Die();
        Newcomer.Add("Turtle", Vector3.Zero).DamageTaker.Die();
        Assert.Equal(EnemyManager.Required.championHoard * 2, coins);
        Assert.Equal((1, 0), (Find("TailSlap").CurLevel, Find("HardScales").CurLevel));
    }

    /// <summary>Each kind has something to teach.</summary>
    [Fact]
    public void Every_champion_knows_a_talent_that_there_is()
    {
        Meet();
        foreach (var kind in WildLife.Kinds)
        {
            Assert.True(Find(kind.ChampionTalent) is not null, $"The champion of {kind.Species.Id} teaches \"{kind.ChampionTalent}\", which Talents.cs does not know.");
        }
    }

    /// <summary>
    /// Gives null for an unknown name despite its type, which the check of the champions' talents
    /// relies on.
    /// </summary>
    private static Talent Find(string name) => Talents.Talents.Find(talent => talent.Name == name)!;

    private static void Learn(string name)
    {
        Find(name).LevelUp(TalentBase.LevelUpCause.Other);
        // Nothing happens by chance.
        var config = PlayerManager.Required.combatConfig;
        config.critChance = config.stunChance = new ModChar(0);
    }

    private void Meet(NpcRank rank = NpcRank.Simple)
    {
        Field.Start(100, static () =>
        {
            PlayerBody.AddSpawner();
            Coins.AddSpawner();
        });
        Frames(2);
        enemy = Newcomer.Add("Stingray", Player.Transform.Position + new Vector3(0, 0, 2), rank);
        enemy.SquadModel.IsInCombat = true;
        var config = PlayerManager.Required.combatConfig;
        config.critChance = config.stunChance = new ModChar(0);
    }

    /// <summary>
    /// The argument names the enemy as the one who missed, which is how a talent knows whom to
    /// punish.
    /// </summary>
    private void Dodge() => Player.DamageTaker.DamageTakerModel.NotifyDodged(new(enemy.NpcModel.combat.damageTaker));

    /// <returns>How much it hurt.</returns>
    private float Bite()
    {
        // Full health before each bite keeps earlier damage out of the result.
        var health = enemy.NpcModel.combat.damageTaker;
        health.CurHealth = health.MaxHealth;
        while (!Player.DamageDealer.CanAttack) { Frames(1); }
        Player.DamageDealer.Attack(health, Player.DamageDealer.DamageDealerModel, DamageType.Physical);
        // The damage may land some frames after the attack, so this waits up to 60 frames for it.
        // If none arrives, the result is 0.
        for (int i = 0; i < 60 && health.CurHealth == health.MaxHealth; i++) { Frames(1); }
        return MathF.Round(health.MaxHealth - health.CurHealth);
    }
}
