/*
 * Causes hits, stuns, level ups and talent choices in the running game and reads off which effects
 * the one concerned wears. The constructor starts the field, opens the window, takes the player's
 * model from the container and adds a shark, so each test begins with both in place. Hit announces
 * a hit between two models, and Worn turns the playing effects below an anchor into one text. As
 * that text lists each of them, comparing it with a single name also proves that nothing else is
 * worn.
 */
using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>What is seen of fights, new levels and talents in the real game.</summary>
public class FightEffectTests : WorldTest
{
    private const DamageType StealthCritical = DamageType.Stealth | DamageType.Critical;

    private readonly PlayerModel player;
    private readonly Npc shark;

    public FightEffectTests()
    {
        Field.Start(100, PlayerBody.AddSpawner);
        GameWindow.Required.Open();
        player = Newcomer.Container.Resolve<PlayerModel>();
        shark = Newcomer.Add("Shark", new Vector3(20, 0, 20));
    }

    /// <summary>
    /// InstantKill outranks a critical from hiding, and both flags together have a look of their
    /// own. On the player these cases show two looks, critical or not, so a hit from hiding by the
    /// shark is still "Player hurt".
    /// </summary>
    [Theory]
    [InlineData(DamageType.None, "Hit", "Player hurt")]
    [InlineData(DamageType.Critical, "Critical", "Critical of a creature")]
    [InlineData(DamageType.Stealth, "Hit from hiding", "Player hurt")]
    [InlineData(StealthCritical, "Critical from hiding", "Critical of a creature")]
    [InlineData(StealthCritical | DamageType.InstantKill, "Killing blow", "Critical of a creature")]
    public void Each_kind_of_hit_looks_different_and_who_is_hit_wears_it(DamageType flags, string byPlayer, string byShark)
    {
        Hit(player.combat.damageDealer, shark.NpcModel.combat.damageTaker, flags);
        Hit(shark.NpcModel.combat.damageDealer, player.combat.damageTaker, flags);
        Assert.Equal((byPlayer, byShark), (Worn(shark.VfxTarget), Worn(PlayerSpawner.Player!.VfxTarget)));
        // 200 frames are 3.3 s, enough for the effects to end and leave their anchors.
        Frames(200);
        Assert.Equal(("", ""), (Worn(shark.VfxTarget), Worn(PlayerSpawner.Player!.VfxTarget)));
    }

    [Fact]
    public void An_effect_that_is_not_set_passes_for_a_plainer_one()
    {
        // The first hit has to step down twice: the killing blow is not set, nor is the hit from
        // hiding, which leaves "Hit".
        VfxManager.Required.instantKillTemplate = VfxManager.Required.stealthHitVfxTemplate = VfxManager.Required.npcCritTemplate = null;
        Hit(player.combat.damageDealer, shark.NpcModel.combat.damageTaker, DamageType.InstantKill | DamageType.Stealth);
        Hit(shark.NpcModel.combat.damageDealer, player.combat.damageTaker, DamageType.Critical);
        Assert.Equal(("Hit", "Player hurt"), (Worn(shark.VfxTarget), Worn(PlayerSpawner.Player!.VfxTarget)));
    }

    [Fact]
    public void Stars_circle_over_the_stunned_until_that_is_over()
    {
        var stunning = PlayerSpawner.Player!.SceneObject.Get<StunController>();
        var victim = shark.NpcModel.combat.stun;
        stunning.InflictStun(victim, StunModel.StunType.Standard, 2);
        Frames(60);
        Assert.Equal("Stun", Worn(shark.VfxTarget));
        // The second stun begins 1 s into the first and lasts 4 s. After 200 frames (3.3 s) the
        // first would be long over, so the stars must follow the later end; 60 more frames pass
        // that at 4.3 s.
        stunning.InflictStun(victim, StunModel.StunType.Standard, 4);
        Frames(200);
        Assert.Equal("Stun", Worn(shark.VfxTarget));
        Frames(60);
        Assert.Equal("", Worn(shark.VfxTarget));

        // The stars of one that leaves may be worn by the next that is stunned.
        var turtle = Newcomer.Add("Turtle", new Vector3(-20, 0, 20));
        stunning.InflictStun(victim, StunModel.StunType.Standard, 1);
        shark.Despawn(withDestroy: true);
        Frames(2);
        stunning.InflictStun(turtle.NpcModel.combat.stun, StunModel.StunType.Standard, 3);
        // The shark's stun is ended late, when the shark itself is gone. This must not take the
        // stars from the turtle, whose own 3 s are still running.
        victim.NotifyStunEnded();
        Frames(60);
        Assert.Equal("Stun", Worn(turtle.VfxTarget));
    }

    [Fact]
    public void The_player_glows_at_a_new_level_and_once_for_the_talents_chosen_in_a_row()
    {
        var anchor = PlayerSpawner.Player!.VfxTarget;
        player.progress.NotifyXpGained(1, 0, levelUps: 1, XpOrigin.Other);
        Assert.Equal("Level up", Worn(anchor));
        // The glow of the level has to be over first, or it would be listed beside that of the
        // talents.
        Frames(200);

        var talents = TalentManager.Required;
        talents.ChooseTalent(talents.Talents[0], null);
        // Both choices fall into the same frame. A glow for each would read "Simple talent, Simple
        // talent".
        talents.ChooseTalent(talents.Talents[1], null);
        Assert.Equal("Simple talent", Worn(anchor));
        Frames(200);
        talents.ChooseTalent(talents.Talents.Find(static talent => talent.Quality == Quality.Hero)!, null);
        Assert.Equal("Hero talent", Worn(anchor));
    }

    /// <summary>
    /// Announces a hit of 1 through the dealer's model, without a blow in the scene. Both sides are
    /// made immune because the stars of a stun would show up in what Worn lists.
    /// </summary>
    private void Hit(DamageDealerModel dealer, DamageTakerModel taker, DamageType flags)
    {
        // Any hit may stun.
        player.combat.stun.hasImmunity = shark.NpcModel.combat.stun.hasImmunity = true;
        dealer.NotifyHitInflicted(new DamageDealerModel.HitOccurredArgs(new DamageInfo(1, DamageType.Physical | flags, dealer, taker), 1));
    }

    /// <summary>
    /// Gives an empty text when nothing is worn. Effects that have stopped or are not spawned are
    /// left out, even if their objects still hang below the anchor.
    /// </summary>
    private static string Worn(VFXTarget anchor) => string.Join(", ", anchor.SceneObject.FindAllInChildren<VFXEffect>()
        .Where(static effect => effect is { IsPlaying: true, IsSpawned: true }).Select(static effect => effect.Name));
}
