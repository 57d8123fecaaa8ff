using System.Linq;

namespace Shoalkin.Game.Tests;

/// <summary>Somebody who swims up to its prey from the front, with the key to bite held.</summary>
public class WatchfulPreyTests : ReefDuelTest
{
    /// <summary>The eyes went as the key went down, and as prey noticed the player and fled: it looked as if it could be surprised.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(0.2f)]
    public void Eyes_stay_over_whoever_sees_the_player_come_until_it_fights(float strength)
    {
        var prey = Meet("Bannerfish", isChampion: false, children: 0, level: 11, seed: 1)[0];
        var squad = Model.npcSystem.NpcToSquad[prey];
        squad.initialComposition = [squad.initialComposition[0] with { reinforceCoeff = strength }];
        prey.combat.damageTaker.ChangeMaxHealth(Player.combat.damageTaker.MaxHealth * strength);
        prey.combat.damageDealer.attackPower = Player.combat.damageDealer.attackPower * strength;
        var ahead = (Vector3.Transform(Vector3.UnitZ, prey.movement.Rotation) with { Y = 0 }).Normalized();
        PlayerSpawner.Player!.Movement.Teleport(prey.movement.Position + (ahead * 20), Angles.Look(-ahead));

        bool? wasHidden = null;
        Player.combat.damageDealer.HitInflicted += (_, args) => wasHidden ??= (args.damageInfo.damageTypeFlags & DamageType.Stealth) != 0;
        int named = 0;
        for (int frame = 0; frame < 300 && wasHidden is null && !squad.IsInCombat; frame++)
        {
            Tovik.Input.OnAttack();
            Frames(1, 1 / 30f);
            if (squad.IsInCombat || !(squad.isWatching || squad.hearsPlayer)) { continue; }
            var panels = Scenes.FindAll<NpcPanel>().Where(panel => squad.members.Contains(panel.ExternalTarget)).ToList();
            Assert.All(panels, static panel => Assert.True(panel.WatchSign.IsActive));
            if (panels.Exists(static panel => panel.FightInfo.IsShown)) { named++; }
        }
        Assert.NotEqual(true, wasHidden);
        Assert.InRange(named, 10, 300);
    }
}
