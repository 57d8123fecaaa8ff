/*
 * Checks the special effect of single skins by reporting events to the player's models. Start
 * builds the field, creates an enemy, sets the base chances to zero and only then puts the skin
 * on, so any chance seen later comes from the skin. Hit and SetFighting report hits and fights by
 * hand, without real attacks. Several tests end by changing to Garibaldi, since an effect must
 * leave with its skin.
 */
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>What wearing a skin does.</summary>
public class SkinTalentTests : WorldTest
{
    private PlayerModel player = null!;
    private Fighter enemy = null!;

    private static PlayerCombatConfig Config => PlayerManager.Required.combatConfig;

    /// <summary>
    /// The chance is in percent and starts from zero here, so 100 is reached only through the skin.
    /// </summary>
    private static bool IsCriticalForSure => Config.critChance >= 100;

    [Fact]
    public void Anthias_is_healed_and_faster_after_a_coin_from_the_sea()
    {
        Start("Anthias");
        var health = player.combat.damageTaker;
        var purse = ProjectContext.Container!.Resolve<CurrencySystemModel>();
        var speed = PlayerManager.Required.movementConfig.speedMedium;
        float usual = speed.StartValue;
        health.CurHealth = 100;
        // A coin from a killed enemy triggers neither the healing nor the speed.
        purse.AddCurrency(ResourceType.Coin, 1, ResourceOrigin.KilledEnemy);
        Assert.Equal((100, usual), (health.CurHealth, speed.CurValue));

        purse.AddCurrency(ResourceType.Coin, 1, ResourceOrigin.Forest);
        Assert.Equal(140, health.CurHealth);
        Assert.Equal(usual * 1.3f, speed.CurValue, 4);
        Frames(3 * 60);
        // The second coin comes three seconds after the first and renews the boost instead of
        // adding to it: the factor stays 1.3. It still holds four seconds later, seven after the
        // first coin, and has ended two seconds after that.
        purse.AddCurrency(ResourceType.Coin, 1, ResourceOrigin.Forest);
        Frames(4 * 60);
        Assert.Equal(usual * 1.3f, speed.CurValue, 4);
        Frames(2 * 60);
        Assert.Equal(usual, speed.CurValue);

        purse.AddCurrency(ResourceType.Coin, 1, ResourceOrigin.Forest);
        // Changing the skin ends a running boost at once.
        Wear("Garibaldi");
        Assert.Equal(usual, speed.CurValue);
    }

    [Fact]
    public void Mandarin_stuns_whom_it_hits_unnoticed()
    {
        Start("Mandarin", PlayerBody.AddSpawner);
        Hit();
        Assert.False(enemy.Stun.IsStunned);
        Hit(DamageType.Stealth);
        Assert.True(enemy.Stun.IsStunned);
    }

    [Fact]
    public void Lionfish_stuns_with_every_twelfth_hit()
    {
        Start("Lionfish", PlayerBody.AddSpawner);
        var stunning = new List<int>();
        for (int i = 1; i <= 25; i++)
        {
            Hit();
            if (enemy.Stun.IsStunned) { stunning.Add(i); }
            // Removed after each hit, so that a stun seen in the next round belongs to that hit
            // alone.
            enemy.Stuns.RemoveStun();
        }
        Assert.Equal([12, 24], stunning);

        // The 25th hit began a new count, and ten more bring it to 11. The next hit would stun, so
        // the change of skin has to take back a chance that is already raised.
        for (int i = 0; i < 10; i++)
        {
            Hit();
        }
        Wear("Garibaldi");
        Assert.Equal(0, Config.stunChance.CurValue);
    }

    [Fact]
    public void Leopardshark_finishes_the_badly_wounded()
    {
        Start("Leopardshark");
        player.combat.AttackTarget = enemy.Health;
        Assert.False(IsCriticalForSure);
        // The border is tested from both sides: 20.1 is not enough, exactly 20 is. A frame must
        // pass for new health to be noticed, whereas losing the target counts at once.
        enemy.Health.CurHealth = 20.1f;
        Frames(1);
        Assert.False(IsCriticalForSure);
        enemy.Health.CurHealth = 20;
        Frames(1);
        Assert.True(IsCriticalForSure);
        player.combat.AttackTarget = null;
        Assert.False(IsCriticalForSure);
    }

    [Fact]
    public void Sailfish_begins_every_fight_with_two_critical_hits()
    {
        Start("Sailfish");
        // The second round shows that each fight brings two new critical hits.
        for (int fight = 0; fight < 2; fight++)
        {
            Assert.False(IsCriticalForSure);
            SetFighting(true);
            // A critical hit from stealth does not use up one of the two.
            Hit(DamageType.Critical | DamageType.Stealth);
            for (int i = 0; i < 2; i++)
            {
                Assert.True(IsCriticalForSure);
                Hit(DamageType.Critical);
            }
            Assert.False(IsCriticalForSure);
            SetFighting(false);
        }
    }

    [Fact]
    public void Dragonfish_kills_after_nine_hits()
    {
        Start("Dragonfish");
        for (int i = 0; i < 9; i++)
        {
            // Checked before each hit, so readiness may come with the ninth and no earlier.
            Assert.False(player.combat.isInstantKillReady);
            Hit();
        }
        Assert.True(player.combat.isInstantKillReady);
        Wear("Garibaldi");
        Assert.False(player.combat.isInstantKillReady);
    }

    private static void Wear(string skin) => SkinManager.Required.SetSkin(PlayerManager.Required, SkinManager.Required.IdToSkin[skin]);

    /// <param name="skin">What the player wears.</param>
    /// <param name="fill">Adds more to the sea than the rules.</param>
    private void Start(string skin, Action? fill = null)
    {
        Field.Start(100, fill ?? (static () => { }));
        player = ProjectContext.Container!.Resolve<PlayerModel>();
        enemy = new Fighter(ProjectContext.Container!.Resolve<CombatEntityRegistry>());
        // Nothing happens by chance.
        Config.critChance.StartValue = Config.stunChance.StartValue = 0;
        // Makes each skin available, so that a test can wear one without buying it.
        SkinManager.Required.CheatGetAllSkins();
        Wear(skin);
        Frames(1);
    }

    private void Hit(DamageType kind = DamageType.None)
    {
        var attacks = player.combat.damageDealer;
        // Reports a hit of 1 as already inflicted, so the skin reacts immediately and no attack
        // has to be awaited.
        attacks.NotifyHitInflicted(new(new DamageInfo(1, DamageType.Physical | kind, attacks, enemy.Health), 1));
    }

    private void SetFighting(bool isFighting)
    {
        // Set before the message, as the cause is the same for both directions and only this flag
        // tells whether a fight begins or ends.
        player.combat.IsInCombat = isFighting;
        player.combat.NotifyIsInCombatStateChanged(PlayerCombatModel.ChangeCombatStateCause.EnteredFight);
    }
}
