/*
 * Kills the player through its model and follows the death window from its opening to the return
 * to life. Die sets health and life state, and long frames of 0.1 seconds then bring the window
 * up. One test watches sound, time and the card, the other the words about the cause, which depend
 * on the last hit and on satiety.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class DeathWindowTests : ScreenTest
{
    private static DamageTakerModel Health => Player.combat.damageTaker;

    [Fact]
    public void Death_turns_the_sound_down_brings_one_card_and_can_be_left()
    {
        int cards = 0;
        AdsController.AdStarted += (_, _) => cards++;
        (AdManager.Required.deathAd, AdManager.Required.skippableAdCooldownTimer) = (true, 0);
        // Collapsing alone must not open the window; that takes the Destroyed that Die sets.
        Health.CurLifeState = EntityLifeState.Collapsing;
        Frames(1);
        Assert.False(DeathWindow.Required.IsOpened);

        Die();
        Frames(25, 0.1f);
        Assert.Equal((true, 0f, 0), (DeathWindow.Required.IsOpened, Time.Scale, cards));
        Assert.InRange(SettingsManager.Required.MasterVolume, 0.1f, 0.3f);
        Frames(10, 0.1f);

        // The card covers nothing that somebody still reads.
        Assert.Equal(0, cards);
        // The first press brings the card, with time still at rest. The second one removes it and
        // gives back life, time and sound.
        Press(KeyCode.Enter);
        Assert.Equal((1, 0f), (cards, Time.Scale));
        Press(KeyCode.Enter);
        Assert.Null(Scenes.FindFirst<TipCard>());
        Assert.Equal((EntityLifeState.Active, true, 1f, 1f), (Health.CurLifeState, GameWindow.Required.IsOpened, Time.Scale, SettingsManager.Required.MasterVolume));

        Die();
        // Four seconds without a key: the window is open again, and the count is still the 1 from
        // before.
        Frames(40, 0.1f);
        Assert.Equal((true, 1), (DeathWindow.Required.IsOpened, cards));
    }

    [Theory]
    [InlineData("Shark", 50, "Shark")]
    // Whoever had no strength left to fight wants to know who it was.
    [InlineData("Moray", 0, "Moray")]
    [InlineData(null, 0, "starved")]
    [InlineData(null, 50, "remembers")]
    public void The_dead_learn_what_they_died_of(string? enemy, float satiety, string word)
    {
        // Stays null when nobody is named, and then satiety decides: 0 means starved, 50 gives the
        // other text. A named enemy goes before hunger, as the Moray with satiety 0 shows.
        DamageDealerModel? dealer = null;
        if (enemy is not null)
        {
            var container = ProjectContext.Container!;
            var scheme = new NpcScheme(enemy, NpcRank.Simple, 0, 1);
            var npc = container.Create<NpcModelFactory>().Create(scheme, Vector3.Zero, Quaternion.Identity);
            container.Create<SquadModelFactory>().Create([npc], [scheme], NpcRank.Simple);
            dealer = npc.combat.damageDealer;
        }
        var hit = new DamageInfo(5, default, dealer, Health);
        PlayerSpawner.Player!.DamageTaker.TakeDamage(ref hit);
        Player.satiety.CurSatiety = satiety;
        Die();
        Frames(25, 0.1f);
        Assert.Contains(word, Find<DeathCause>().SceneObject.Get<Label>().Text, StringComparison.Ordinal);
    }

    private static void Die()
    {
        // Health is emptied first, so that whoever reacts to the change of state finds it at zero.
        Health.CurHealth = 0;
        Health.CurLifeState = EntityLifeState.Destroyed;
    }
}
