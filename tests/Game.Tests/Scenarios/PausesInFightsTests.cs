/*
 * Checks that a pause in the middle of a fight costs no health. Thirty times the player and a
 * shark fight on, Escape interrupts them, Enter brings the player back, and its health must still
 * be what it was right after Escape.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class PausesInFightsTests : WorldTest
{
    [Fact]
    public void Whoever_comes_back_to_a_fight_sees_it_before_it_is_bitten()
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        var player = ProjectContext.Container!.Resolve<PlayerModel>();
        var shark = LoneEnemy.Bring("Shark", player.movement.Position + new Vector3(0, 0, 4));
        for (int round = 0; round < 30; round++)
        {
            // Between 150 and 199 frames: round 0 stops after 150, round 8 after 156, as 56 % 50
            // is 6. Thirty rounds give thirty different lengths, so the pause falls into different
            // moments of a bite.
            FightOn(150 + (round * 7 % 50));
            Assert.True(player.combat.IsInCombat);
            Press(KeyCode.Escape);
            float before = player.combat.damageTaker.CurHealth;
            Frames(60);
            Press(KeyCode.Enter);
            Frames(45);
            Assert.Equal(before, player.combat.damageTaker.CurHealth);
            Assert.Equal(GameScenes.Main, Scenes.Active.Name);
        }
        Frames(90);
        Assert.Equal(1, Time.Scale);

        // Both bite, and none of them dies.
        void FightOn(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                foreach (var fighter in (ReadOnlySpan<DamageTakerModel>)[player.combat.damageTaker, shark.NpcModel.combat.damageTaker]) { fighter.CurHealth = fighter.MaxHealth; }
                player.satiety.CurSatiety = player.satiety.maxSatiety;
                Tovik.Input.OnAttack();
                Frames(1);
            }
        }
    }
}
