/*
 * Plays the five spells of the wolf in small worlds and reads their levels, timers and effects.
 * Clearing.Start gives the wolf, which must be set before Controller or Levels is used; then
 * scrolls, LevelUp or Load bring a spell, and frames are stepped, sixty to a second. Most spells
 * rest outside a fight, so tests either set isInCombat by hand or put a squad into its combat
 * state and list it with the enemy spawner.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>What scrolls bring the wolf, with the spells of the forest.</summary>
public class SpellTests : WorldTest
{
    private Player_Legacy wolf = null!;

    private static SpellManager Manager => SpellManager.Required;

    /// <summary>
    /// Read from the field each time, so after a second Clearing.Start it belongs to the new wolf.
    /// </summary>
    private PlayerSpellController Controller => wolf.SpellController;

    /// <summary>
    /// In the order of Controller.Spells: fireball, lightning, shield, spirits, wings. Tests sort
    /// the levels where chance decides which spell is raised.
    /// </summary>
    private int[] Levels => [.. Controller.Spells.Select(static spell => spell.CurLevel)];

    private static void AddScrolls(int count, ResourceOrigin origin) => ResourceManager_Legacy.Required.AddResource(ResourceType.Scroll, count, origin);

    [Fact]
    public void A_spell_rests_until_it_is_needed_and_then_runs_out()
    {
        wolf = Clearing.Start();
        var fire = Controller.Fireball!;
        // Fixes the full time, so that the seconds below do not hang on the spell's own data.
        fire.SpellData.time = 90;
        fire.LevelUp(1, ResourceOrigin.Other);
        Frames(60);
        // A second has passed without a fight: the level is there, but the spell is off and its
        // timer still full.
        Assert.Equal((1, false, 90f), (fire.CurLevel, fire.IsEnabled, fire.Timer.TimeLeft));

        wolf.DamageDealer.isInCombat = true;
        Frames(60);
        Assert.True(fire.IsEnabled);
        Assert.Equal(89, fire.Timer.TimeLeft, 0.1f);
        // Talents that lengthen it let its time pass more slowly.
        Manager.addSpellTimePerc.SetModifier("test", ModChar.ModLevel.Base, ModChar.ValueType.Unit, 50);
        Frames(60);
        // With 50 percent more time the timer runs at 100 / 150 of its pace, so this second takes
        // only 0.67 off and leaves about 88.3.
        Assert.Equal(89 - (100f / 150), fire.Timer.TimeLeft, 0.1f);

        // The 88.3 seconds left last about 132 at the slower pace, so 140 are enough to run out.
        Frames(60 * 140);
        Assert.Equal((0, false), (fire.CurLevel, fire.IsEnabled));
    }

    [Fact]
    public void More_scrolls_of_a_spell_raise_it_and_add_time_ever_less()
    {
        wolf = Clearing.Start();
        var fire = Controller.Fireball!;
        fire.SpellData.time = 90;
        fire.LevelUp(1, ResourceOrigin.Other);
        wolf.DamageDealer.isInCombat = true;
        Frames(60 * 80);
        // The number acts as the level to reach: from 1 it leads to 3, not to 4. At level 1 the
        // raise is worth the whole 90 seconds, and the 10 that are left plus 90 are cut to the
        // full time.
        fire.LevelUp(3, ResourceOrigin.Other);
        Assert.Equal((3, 90f), (fire.CurLevel, fire.Timer.TimeLeft));
        Frames(60 * 80);
        // Asks for more than the highest level, which is 5.
        fire.LevelUp(9, ResourceOrigin.Other);
        // At level 3 a scroll brings a third of the time.
        Assert.Equal(5, fire.CurLevel);
        // About 10 seconds were left, and 90 / 3 = 30 are added, counted by the level before the
        // raise.
        Assert.Equal(40, fire.Timer.TimeLeft, 0.2f);
    }

    [Fact]
    public void A_chest_gives_first_what_is_missing()
    {
        wolf = Clearing.Start();
        AddScrolls(3, ResourceOrigin.Chest);
        // Three scrolls go to three different spells. Which ones is left to chance, hence the
        // sorting.
        Assert.Equal([0, 0, 1, 1, 1], Levels.Order());
        // The two spells still at 0 must come before a second level of the others.
        AddScrolls(2, ResourceOrigin.Chest);
        Assert.Equal([1, 1, 1, 1, 1], Levels);
        // Five spells lack four levels each, so exactly 20 scrolls fill them all, if none is spent
        // on a full one.
        AddScrolls(20, ResourceOrigin.Chest);
        Assert.Equal([5, 5, 5, 5, 5], Levels);
        // With everything at the top, one more scroll changes nothing.
        AddScrolls(1, ResourceOrigin.Chest);
        Assert.Equal([5, 5, 5, 5, 5], Levels);
    }

    [Fact]
    public void With_luck_the_forest_gives_another_spell_and_more_time()
    {
        wolf = Clearing.Start();
        // More than 100 percent, so that the extra spell is certain.
        Manager.extraSpellChance.SetModifier("test", ModChar.ModLevel.Base, ModChar.ValueType.Unit, 101);
        AddScrolls(1, ResourceOrigin.Forest);
        // One scroll has raised two different spells, not one spell twice.
        Assert.Equal([0, 0, 0, 1, 1], Levels.Order());

        wolf.DamageDealer.isInCombat = true;
        wolf.DamageTaker.CurHealthPart = 0.5f;
        var running = Controller.Spells.Where(static spell => spell.CurLevel > 0).ToList();
        foreach (var spell in running)
        {
            // Gives both the same time left, whatever they have used up so far.
            spell.Load(1, timeLeft: 30);
        }
        Manager.extendSpellMode = SpellManager.ExtendMode.Distribute;
        AllyManager.Required.spellExtendPercByGem.SetModifier("test", ModChar.ModLevel.Base, ModChar.ValueType.Unit, 30);
        ResourceManager_Legacy.Required.AddResource(ResourceType.Coin, 1, ResourceOrigin.Forest);
        // The 30 percent are shared between the two running spells, 15 for each, and counted from
        // the spell's full time, not from what is left. A spell of 90 seconds would go from 30 to
        // 43.5.
        Assert.All(running, static spell => Assert.Equal(30 + (0.15f * spell.SpellData.time), spell.Timer.TimeLeft, 0.01f));
    }

    [Fact]
    public void All_spells_survive_saving_and_end_with_the_wolf()
    {
        wolf = Clearing.Start();
        // Each spell gets its own level and time, from level 1 with 20 seconds to level 5 with 60,
        // so that a mix-up between them would show.
        for (int i = 0; i < 5; i++) { Controller.Spells[i].Load(level: i + 1, timeLeft: 20 + (10 * i)); }
        SaveManager_Legacy.Required.SaveToLocal();
        // The next Clearing.Start builds a new world, so the levels below can only come from what
        // was saved.
        EndProgram();
        EnemyScheme kind = null!;
        wolf = Clearing.Start(side: 200, fill: () =>
        {
            kind = OlderCreature.AddKind("Boar");
            new SceneObject("Enemies").Add<EnemySpawner_Legacy>();
        });
        (string, int, float)[] saved = [("Fireball", 1, 20), ("Lightning", 2, 30), ("Shield", 3, 40), ("NatureSpirits", 4, 50), ("WingsOfLight", 5, 60)];
        // Compared before a frame has run, so the times must be exactly the saved ones.
        Assert.Equal(saved, Controller.Spells.Select(static spell => (spell.Id, spell.CurLevel, spell.Timer.TimeLeft)));

        // They go on where they were.
        NeedEverySpell(kind);
        // Long enough for every spell to notice that it is needed. The range below allows for a
        // late start: between 0.5 and 1.6 seconds may be gone.
        Wilds.Run(1.5f);
        Assert.All(Controller.Spells.Zip(saved), static pair =>
        {
            Assert.True(pair.First.IsEnabled, pair.First.Id);
            Assert.InRange(pair.First.Timer.TimeLeft, pair.Second.Item3 - 1.6f, pair.Second.Item3 - 0.5f);
        });

        wolf.DamageTaker.ChangeState(DamageTaker_Legacy.LifeState.Dying);
        Assert.False(Controller.HasSpell);
    }

    [Fact]
    public void The_shield_gives_armour_and_the_wings_speed()
    {
        wolf = Clearing.Start();
        var manager = PlayerManager_Legacy.Required;
        // Taken as plain numbers before a spell works, to compare with later.
        float armor = manager.armor;
        float speed = manager.speedMaximum;
        Controller.Shield!.LevelUp(1, ResourceOrigin.Other);
        Assert.Equal(armor + 8, manager.armor);
        Controller.Shield.LevelUp(2, ResourceOrigin.Other);
        // Level 2 gives 11.5 in all, not 11.5 on top of the 8 from level 1. The armour is there
        // without a fight.
        Assert.Equal(armor + 11.5f, manager.armor);
        Manager.iceShieldStunImmunity.SetModifier("test", ModChar.ModLevel.Base, ModChar.ValueType.Unit, 1);
        Frames(1);
        // Unlike the armour, the immunity waits for the fight.
        Assert.False(manager.stunImmunity);
        wolf.DamageDealer.isInCombat = true;
        Frames(1);
        Assert.True(manager.stunImmunity);

        Controller.WingsOfLight!.LevelUp(1, ResourceOrigin.Other);
        Frames(2);
        // The wolf stands still, so the wings add nothing yet.
        Assert.Equal(speed, manager.speedMaximum);
        Engine.Interface.Keys.Press(Engine.Interface.KeyCode.W);
        // The speed needs some running to get to its full 125 percent.
        Frames(90);
        Assert.Equal(speed * 1.25f, manager.speedMaximum, 0.01f);
        Controller.Shield.Stop();
        Controller.WingsOfLight.Stop();
        // No frame has run since Stop, so it must take back armour, speed and immunity by itself.
        Assert.Equal((armor, speed, false), ((float)manager.armor, (float)manager.speedMaximum, manager.stunImmunity));
    }

    [Fact]
    public void A_bite_into_the_shield_is_heard()
    {
        wolf = Clearing.Start();
        wolf.DamageDealer.isInCombat = true;
        Controller.Shield!.LevelUp(1, ResourceOrigin.Other);
        Frames(45);
        // The shield's coming has a sound of its own, which must not pass for a blow.
        Assert.False(IsHeard());
        wolf.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, 10, null);
        Assert.True(IsHeard());

        // Looks only for a playing source whose clip begins with these words, so other sounds do
        // not matter.
        static bool IsHeard() => Scenes.FindAll<AudioSource>().Exists(static source => source is { IsPlaying: true, Clip: { } clip } && clip.Name.StartsWith("ice shield is struck", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Spirits_heal_as_much_as_they_promise_however_much_of_their_time_one_fights(bool isFighting)
    {
        wolf = Clearing.Start();
        var spirits = Controller.NatureSpirits!;
        float healed = 0;
        NatureSpiritsSpell.Healed += (_, _, health) => healed += health;
        // Leaves room to heal; at full health nothing would be counted.
        wolf.DamageTaker.SetupCurHealth(wolf.DamageTaker.MaxHealth / 2);
        wolf.DamageDealer.isInCombat = isFighting;
        spirits.LevelUp(1, ResourceOrigin.Other);
        // Ten seconds in a fight have to equal one second outside it, both in health given and in
        // time used: a ninetieth of the health, and 89 of 90 seconds left.
        Frames(60 * (isFighting ? 10 : 1));
        // All health in 90 seconds, a tenth as fast in a fight.
        Assert.Equal(wolf.DamageTaker.MaxHealth / 90, healed, 0.1f);
        Assert.Equal(89, spirits.Timer.TimeLeft, 0.1f);
    }

    [Fact]
    public void Lightning_and_fire_strike_only_enemies_who_fight()
    {
        EnemyScheme kind = null!;
        wolf = Clearing.Start(fill: () =>
        {
            kind = OlderCreature.AddKind("Boar");
            // Inactive ones are looked for too, so that there is never a second spawner.
            if (Scenes.FindFirst<EnemySpawner_Legacy>(inactive: true) is null) { new SceneObject("Enemies").Add<EnemySpawner_Legacy>(); }
        });
        // Within reach of the wolf and known to the spawner, but its squad is not in a fight.
        var boar = OlderCreature.Add(kind, wolf.Transform.Position + new Vector3(2, 0, 0));
        EnemySpawner_Legacy.Required.SpawnedNPCs.Add(boar);
        // Others fight the wolf, from afar.
        var fighters = OlderCreature.Add(kind, new Vector3(20, 0, 20)).Squad!;
        fighters.ChangeState(new SquadCombatState_Legacy(), SquadState_Legacy.DefaultStateEnterArgs.Empty);
        EnemySpawner_Legacy.Required.SpawnedSquads.Add(fighters);
        // The distant squad makes it a fight, so the lightning is at work. The boar close by must
        // still be at full health after it.
        Controller.Lightning!.LevelUp(1, ResourceOrigin.Other);
        Frames(10);
        Assert.Equal(100, boar.DamageTaker.CurHealth);

        Controller.Fireball!.LevelUp(1, ResourceOrigin.Other);
        // It may have walked off meanwhile. The balls circle 2 metres from the wolf, so here they
        // meet it.
        boar.Transform.Position = wolf.Transform.Position + new Vector3(2, 0, 0);
        int hits = 0;
        Controller.Fireball.Hit += (_, _) => hits++;
        Frames(60 * 2);
        // Each of the three passes by once a round.
        Assert.InRange(hits, 3, 6);
        // It regenerates a little meanwhile.
        float taken = hits * Controller.Fireball.FireballData.damage;
        // The damage of all counted hits must be missing from its 100, but for up to 4 that it has
        // regained.
        Assert.InRange(boar.DamageTaker.CurHealth, 100 - taken, 104 - taken);
    }

    [Fact]
    public void A_leap_flings_the_fire_far_out()
    {
        wolf = Clearing.Start();
        wolf.DamageDealer.isInCombat = true;
        Controller.Fireball!.LevelUp(1, ResourceOrigin.Other);
        Frames(30);
        // On level ground the first ball keeps 2 metres from the middle of the wolf.
        Assert.Equal(2, Distance(), 0.1f);
        Tovik.Input.OnJump();
        float farthest = 0;
        for (int i = 0; i < 60; i++)
        {
            Frames(1);
            // Measured after every frame, as the farthest point is passed in the middle of the
            // leap.
            farthest = MathF.Max(farthest, Distance());
        }
        Assert.InRange(farthest, 4, 5);
        Frames(30);
        // Half a second later the ball is back on its usual round.
        Assert.Equal(2, Distance(), 0.1f);

        // Finds the ball with index 0 anew each time and measures from the wolf's centre, not from
        // its feet.
        float Distance() => Vector3.Distance(wolf.Center.Position, Controller.Fireball!.BallToIndex.Single(static ball => ball.Value == 0).Key.Transform.Position);
    }

    [Fact]
    public void Lightning_strikes_who_is_about_to_strike_and_frost_dazes_who_has_struck()
    {
        EnemyScheme kind = null!;
        wolf = Clearing.Start(fill: () =>
        {
            kind = OlderCreature.AddKind("Boar");
            new SceneObject("Enemies").Add<EnemySpawner_Legacy>();
        });
        // Six boars side by side, a metre apart, 1.5 metres before the wolf. The one at index 3
        // stands half a metre to the right, so others are about as near.
        var boars = Enumerable.Range(0, 6).Select(i => OlderCreature.Add(kind, wolf.Transform.Position + new Vector3(i - 2.5f, 0, 1.5f))).ToList();
        foreach (var boar in boars)
        {
            // With the wolf before it.
            boar.Transform.Rotation = Angles.FromEuler(0, 180);
            boar.Squad!.ChangeState(new SquadCombatState_Legacy(), SquadState_Legacy.DefaultStateEnterArgs.Empty);
            EnemySpawner_Legacy.Required.SpawnedSquads.Add(boar.Squad);
            EnemySpawner_Legacy.Required.SpawnedNPCs.Add(boar);
        }
        Frames(2);
        // Only this boar begins a blow. All six squads fight, so nothing else sets it apart for
        // the lightning.
        boars[3].DamageDealer.Attack(wolf.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
        Controller.Lightning!.LevelUp(1, ResourceOrigin.Other);
        Frames(2);
        // Two frames leave time for the first strike only, and it must go to the attacker.
        Assert.Equal([boars[3]], boars.FindAll(static boar => boar.DamageTaker.CurHealth < 99));

        Manager.iceShieldStunImmunity.SetModifier("test", ModChar.ModLevel.Base, ModChar.ValueType.Unit, 1);
        Controller.Shield!.LevelUp(1, ResourceOrigin.Other);
        // Gives the blow begun above time to land on the shield. Only the boar that struck may be
        // stunned by it.
        Frames(60);
        Assert.Equal([boars[3]], boars.FindAll(static boar => boar.StunController.IsStunned));
    }

    [Theory]
    [InlineData(15, false)]
    [InlineData(5, true)]
    public void Lightning_draws_nobody_into_a_fight_who_has_only_seen_the_wolf_from_afar(float distance, bool isStruck)
    {
        EnemyScheme kind = null!;
        wolf = Clearing.Start(fill: () =>
        {
            kind = OlderCreature.AddKind("Boar");
            new SceneObject("Enemies").Add<EnemySpawner_Legacy>();
        });
        var boar = OlderCreature.Add(kind, wolf.Transform.Position + new Vector3(0, 0, distance));
        // The squad fights at either distance, so only the metres decide whether it is struck.
        boar.Squad!.ChangeState(new SquadCombatState_Legacy(), SquadState_Legacy.DefaultStateEnterArgs.Empty);
        EnemySpawner_Legacy.Required.SpawnedSquads.Add(boar.Squad);
        EnemySpawner_Legacy.Required.SpawnedNPCs.Add(boar);
        Controller.Lightning!.LevelUp(1, ResourceOrigin.Other);
        Frames(10);
        // Shows that the spell is at work at 15 metres too, and that the boar is spared for its
        // distance.
        Assert.True(Controller.Lightning.IsEnabled);
        Assert.Equal(isStruck, boar.DamageTaker.CurHealth < 100);
    }

    [Theory]
    [InlineData(EnemyRank.Simple, true)]
    [InlineData(EnemyRank.MiniBoss, false)]
    public void Neither_lightning_nor_luck_keeps_a_mighty_one_from_its_blow(EnemyRank rank, bool isStopped)
    {
        EnemyScheme kind = null!;
        wolf = Clearing.Start(fill: () =>
        {
            kind = OlderCreature.AddKind("Boar", rank);
            new SceneObject("Enemies").Add<EnemySpawner_Legacy>();
        });
        // Adds the short stun to the lightning, without which the first round would not test it.
        Manager.lightningMiniStun.SetModifier("test", ModChar.ModLevel.Base, ModChar.ValueType.Unit, 1);
        // The first round tries the lightning, the second a full stun by the wolf itself. Each has
        // its own boar.
        foreach (bool isByLightning in (bool[])[true, false])
        {
            var boar = OlderCreature.Add(kind, wolf.Transform.Position + new Vector3(0, 0, 1.5f));
            boar.Squad!.ChangeState(new SquadCombatState_Legacy(), SquadState_Legacy.DefaultStateEnterArgs.Empty);
            EnemySpawner_Legacy.Required.SpawnedSquads.Add(boar.Squad);
            EnemySpawner_Legacy.Required.SpawnedNPCs.Add(boar);
            // Lets the boar settle into the fight before it begins its blow.
            Frames(2);
            boar.DamageDealer.Attack(wolf.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical);
            if (isByLightning) { Controller.Lightning!.LevelUp(1, ResourceOrigin.Other); }
            else { wolf.StunController.Stun(boar.DamageTaker, isMiniStun: false, time: 1); }
            Frames(2);
            Assert.Equal(isStopped, !boar.DamageDealer.IsAttackingWithHit);
            // In the round of the lightning it must really have struck. Otherwise a mini-boss
            // would seem to withstand it when nothing had hit.
            Assert.True(!isByLightning || boar.DamageTaker.CurHealth < 99);
            Controller.Lightning!.Stop();
            // Takes the old boar out of the spawner's list, so that the next round deals with the
            // new one.
            EnemySpawner_Legacy.Required.SpawnedNPCs.Remove(boar);
        }
    }

    /// <param name="id">Of the spell.</param>
    /// <param name="look">The effect by which it is seen.</param>
    /// <param name="sound">With which it comes.</param>
    [Theory]
    [InlineData("Fireball", "Fire", "fireballs come")]
    [InlineData("Lightning", "Lightning", "thunder")]
    [InlineData("Shield", "Ice shield_VFX", "ice shield comes")]
    [InlineData("NatureSpirits", "Nature spirits", "spirits of nature come")]
    [InlineData("WingsOfLight", "Wings of light_VFX", "wings of light come")]
    public void Each_spell_is_learned_from_a_scroll_seen_and_heard_and_runs_out(string id, string look, string sound)
    {
        EnemyScheme kind = null!;
        wolf = Clearing.Start(side: 200, fill: () =>
        {
            kind = OlderCreature.AddKind("Boar");
            new SceneObject("Enemies").Add<EnemySpawner_Legacy>();
            Treasure.AddSpawner();
        });
        // Leaves only the scroll under test, so that the one spawned below cannot teach another
        // spell.
        Manager.scrollDatas.RemoveAll(scroll => scroll.id != id);
        var spell = Controller.Spells.Single(spell => spell.Id == id);
        var heard = new HashSet<string>();
        // Lies two metres before the wolf; the two seconds after it are for the scroll to reach
        // the wolf and be learned.
        ResourceSpawner_Legacy.Required.Spawn(null, wolf.Transform.Position + new Vector3(0, 0.7f, 2), Quaternion.Identity, ResourceType.Scroll, forDrop: false, ResourceOrigin.Forest);
        Run(2);
        Assert.Equal(1, spell.CurLevel);
        Assert.Contains(heard, name => name.StartsWith(sound, StringComparison.Ordinal));

        NeedEverySpell(kind);
        bool isSeen = false;
        // Looks at every step and keeps a single success, since an effect such as lightning is
        // gone before the run ends. The spell must be on at that same moment.
        Run(2, () => isSeen |= spell.IsEnabled && Scenes.FindAll<VFXEffect>().Exists(effect => effect.IsPlaying && effect.Name == look && IsInSight(effect)));
        Assert.True(isSeen);

        // Half a second is left, and two are run, so the spell has to end by itself and fall back
        // to level 0.
        spell.Load(1, timeLeft: 0.5f);
        Run(2);
        Assert.Equal((0, false), (spell.CurLevel, spell.IsEnabled));

        // Collects the names of all clips playing at each step, as a short sound would be missed
        // by one look at the end. The set is kept over all runs of the test.
        void Run(float seconds, Action? each = null) => Wilds.Run(seconds, () =>
        {
            heard.UnionWith(Scenes.FindAll<AudioSource>().Where(static source => source is { IsPlaying: true, Clip: not null }).Select(static source => source.Clip!.Name));
            each?.Invoke();
        });
    }

    /// <summary>In a fight, hurt and running.</summary>
    private void NeedEverySpell(EnemyScheme enemy)
    {
        var boar = OlderCreature.Add(enemy, wolf.Transform.Position + new Vector3(3, 0, 6));
        boar.Squad!.ChangeState(new SquadCombatState_Legacy(), SquadState_Legacy.DefaultStateEnterArgs.Empty);
        // The listed squad in its combat state is what makes it a fight, as isInCombat is not set
        // here.
        EnemySpawner_Legacy.Required.SpawnedSquads.Add(boar.Squad);
        EnemySpawner_Legacy.Required.SpawnedNPCs.Add(boar);
        // Low health gives the spirits something to heal.
        wolf.DamageTaker.SetupCurHealth(30);
        // Lets the spirits' time pass in a fight as fast as outside. At a tenth of the pace 1.5
        // seconds would take only 0.15 from the timer, and the saving test expects at least 0.5.
        Controller.NatureSpirits!.NatureSpiritsData.fightPace = 1;
        // Stays pressed after the method returns, because the wings work only while the wolf runs.
        Keys.Press(KeyCode.W);
    }

    /// <summary>Something of it is drawn not far from the wolf.</summary>
    private bool IsInSight(VFXEffect effect) => effect.SceneObject.FindAllInChildren<Renderer>().Exists(part =>
        (part.Transform.Position - wolf.Transform.Position).IsShorter(12)
        && part.Transform.Scale.Length() > 0.3f
        && part is not ParticleSystem { Particles.Length: 0 });
}
