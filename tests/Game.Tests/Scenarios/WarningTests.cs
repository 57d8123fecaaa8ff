/*
 * Reads the colour of the light round an enemy after every frame and holds it against what happens
 * in the fight: white when bitten, red before a strike, golden while its weak spot shows. The
 * first test learns of bites and blows through HitInflicted, whose handlers set the counters that
 * the loop then checks. The second announces dodges itself and takes the dealer's victim as the
 * sign of a coming strike. Both fill up health each frame to keep the fight going.
 */
using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class WarningTests : WorldTest
{
    [Theory]
    [InlineData("Moray")]
    [InlineData("Turtle")]
    public void Whoever_is_bitten_is_white_and_whoever_is_about_to_bite_is_red(string kind)
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        var player = ProjectContext.Container!.Resolve<PlayerModel>().combat;
        var enemy = LoneEnemy.Bring(kind, PlayerSpawner.Player!.Transform.Position + new Vector3(0, 0, 4));
        // A sinceBite of 100 means unhurt from the start, and the huge shortest gives way to the
        // first blow.
        int bites = 0, blows = 0, sinceBite = 100, warned = 0, shortest = int.MaxValue;
        player.damageDealer.HitInflicted += (_, _) => (bites, sinceBite) = (bites + 1, 0);
        // A blow lands before warned is brought up to date for its frame, so this takes the frames
        // of warning that went before.
        enemy.NpcModel.combat.damageDealer.HitInflicted += (_, _) => (blows, shortest) = (blows + 1, Math.Min(shortest, warned));
        for (int i = 0; i < 1800; i++)
        {
            foreach (var fighter in (ReadOnlySpan<DamageTakerModel>)[player.damageTaker, enemy.NpcModel.combat.damageTaker]) { fighter.CurHealth = fighter.MaxHealth; }
            Tovik.Input.OnAttack();
            Frames(1);
            var light = enemy.MeshRenderer.Material.Rim;
            // White is demanded in the frame of the bite and its absence from the twelfth frame
            // after. In between it may fade, unchecked.
            if (sinceBite++ == 0) { Assert.True(light.G > 0.5f && light.B > 0.5f, $"Bitten: {light}"); }
            else if (sinceBite > 12) { Assert.True(light.G <= 0, $"Unhurt: {light}"); }
            // A bite's white covers the red, so the frames just after one prolong the warning
            // instead of breaking it off.
            warned = light is { R: > 0.5f, G: < 0 } || sinceBite < 12 ? warned + 1 : 0;
        }
        Assert.InRange(bites, 10, 100);
        Assert.InRange(blows, 5, 100);
        // Half a second before a blow one sees it coming.
        Assert.InRange(shortest, 30, 1000);
    }

    [Fact]
    public void Whoever_shows_its_weak_spot_is_golden_but_red_before_it_strikes_again()
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        var player = ProjectContext.Container!.Resolve<PlayerModel>().combat.damageTaker;
        TalentManager.Required.Talents.First(static talent => talent is WeakSpotTalent).LevelUp(Talent.LevelUpCause.PlayerLevelUp);
        var enemy = LoneEnemy.Bring("Turtle", PlayerSpawner.Player!.Transform.Position + new Vector3(0, 0, 4));
        var dealer = enemy.SceneObject.Get<NpcDamageDealer>();
        int golden = 0, red = 0, warned = 0;
        // Over 1200 frames a dodge is announced eight times, at 0, 150 and so on up to 1050.
        for (int i = 0; i < 1200; i++)
        {
            player.CurHealth = player.MaxHealth;
            // It never closes.
            if (i % 150 == 0) { player.NotifyDodged(new DamageTakerModel.DodgedArgs(enemy.NpcModel.combat.damageTaker)); }
            Frames(1);
            warned = dealer.Victim == player ? warned + 1 : 0;
            var light = enemy.MeshRenderer.Material.Rim;
            if (warned == 0 && light.G > 0.5f) { golden++; }
            // The first twelve frames of a threat are left for the colour to change; red is
            // demanded from the thirteenth.
            if (warned <= 12) { continue; }
            Assert.True(light is { R: > 1, G: < 0 }, $"About to strike: {light}");
            red++;
        }
        Assert.InRange(golden, 200, 1200);
        Assert.InRange(red, 60, 1200);
    }
}
