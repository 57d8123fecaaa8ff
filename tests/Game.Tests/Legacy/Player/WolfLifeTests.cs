/*
 * Checks in a running world how the player's wolf takes blows, recovers, is beaten and brought
 * back, and how levels, victories, ground and nearby creatures act on it. A test first starts
 * Clearing or Wilds, since Wolf and Tuning read from the world that then exists. It acts through
 * blows, keys or events raised by hand, lets time pass with Frames, and compares the state of the
 * wolf, its manager or a window. A plain frame is a sixtieth of a second, so 120 of them are two
 * seconds; a second argument sets another length.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using static DamageTaker_Legacy;

namespace Shoalkin.Game.Tests;

/// <summary>What befalls the player's wolf besides its way.</summary>
public class WolfLifeTests : WorldTest
{
    private static Player_Legacy Wolf => Clearing.Wolf;

    private static PlayerManager_Legacy Tuning => PlayerManager_Legacy.Required;

    private static void Hurt(float damage) => Wolf.DamageTaker.TakeDamage(DamageCause.AttackedByOther, DamageTypes.Physical, damage, null);

    /// <summary>
    /// Armour is a percentage of the blow: 25 keeps 40 * 25 / 100 = 10 off, and 30 of the 100
    /// health are lost. It counts only between 0 and 100, so 120 keeps off no more than the whole
    /// 40, and -50 adds nothing to the damage.
    /// </summary>
    [Theory]
    [InlineData(25, 40, 30, 10)]
    [InlineData(120, 40, 0, 40)]
    [InlineData(-50, 40, 40, 0)]
    public void Armour_keeps_off_its_part(float armor, float damage, float taken, float absorbed)
    {
        Clearing.Start();
        float kept = 0;
        PlayerDamageTaker_Legacy.DamageAbsorbed += (_, args) => kept += args.damageAbsorbed;
        Tuning.armor = new ModChar(armor);
        Hurt(damage);
        Assert.Equal((100 - taken, absorbed), (MathF.Round(Wolf.DamageTaker.CurHealth), kept));
        Assert.Equal(Wolf.DamageTaker.CurHealth, Tuning.HealthCurrent);
    }

    [Fact]
    public void Standing_about_it_keeps_itself_busy_and_lies_down_only_after_a_minute()
    {
        Clearing.Start();
        var (early, late) = (new HashSet<int>(), new HashSet<int>());
        // Ten minutes in steps of a tenth of a second. The first 590 steps, 59 seconds, count as
        // early, which stops a second short of the minute.
        for (int i = 0; i < 6000; i++)
        {
            Frames(1, 0.1f);
            (i < 590 ? early : late).Add(Wolf.Animator!.GetInt("IdleType"));
        }
        // Adding 3, 4, 6 and 7 to what was seen leaves open which of them came up by chance. But 0
        // has to have been seen, and any other number, such as a 1 from lying down, would lengthen
        // the list and fail.
        Assert.Equal([0, 3, 4, 6, 7], early.Union([3, 4, 6, 7]).Order());
        Assert.InRange(early.Count, 2, 5);
        Assert.Contains(late, static idle => idle is 1 or 2 or 5);
    }

    [Fact]
    public void It_recovers_slowly_and_a_lower_maximum_takes_what_is_over_it()
    {
        Clearing.Start();
        Hurt(50);
        // Two seconds bring back 2 of the 50 lost, about one point a second.
        Frames(120);
        Assert.Equal(52, Wolf.DamageTaker.CurHealth, 0.1f);
        // The maximum falls from 100 to 40, and health is then set to 60 on purpose. The frames
        // after that have to cut it down to 40.
        Tuning.healthMaximum.SetModifier("test", ModChar.ModLevel.Base, ModChar.ValueType.Unit, -60);
        Wolf.DamageTaker.SetupCurHealth(60);
        Frames(2);
        Assert.Equal(40, Wolf.DamageTaker.CurHealth, 0.1f);
    }

    /// <summary>Talents that help the wounded ask the manager.</summary>
    [Fact]
    public void A_new_level_makes_nobody_wounded()
    {
        Clearing.Start();
        // The level raises the maximum by 20, and the current health has to rise with it. Were it
        // left at 100, the manager would report 100 of 120, about 83 percent, and the wolf would
        // pass for wounded.
        Tuning.Level++;
        Assert.Equal((120f, 100f), (Wolf.DamageTaker.CurHealth, Tuning.CurHealthPerc));
    }

    /// <summary>Whether an advertisement could be watched for a second chance.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Beaten_it_lies_there_until_it_gets_a_second_chance_or_dies(bool hasChance)
    {
        Application.Data.WriteText(ServiceSettings.FileName, hasChance ? "{}" : """{ "advertising": false }""");
        Clearing.Start();
        Frames(10);
        int offers = 0;
        PlayerSecondBreath.SecondBreathAttempting += (_, _) => offers++;
        // Far more than its health, yet it is not dead at once: it keeps 1 health and counts as
        // injured until the outcome is decided.
        Hurt(1000);
        Assert.Equal((true, 1f), (Wolf.DamageTaker.IsInjured, Wolf.DamageTaker.CurHealth));
        Keys.Press(KeyCode.W);
        Keys.Press(KeyCode.F);
        var place = Wolf.Transform.Position;
        Frames(60);
        Assert.True(IsDown());
        // After 110 frames nothing is decided yet, and after 130 it is, so the decision falls
        // about two seconds after the blow.
        Frames(50);
        Assert.Equal((0, LifeState.Alive, place), (offers, Wolf.DamageTaker.CurLifeState, Wolf.Transform.Position));

        Frames(20);
        if (!hasChance)
        {
            Assert.Equal((0, LifeState.Dead), (offers, Wolf.DamageTaker.CurLifeState));
            Frames(90);
            Assert.True(IsDown());
            PlayerSpawner_Legacy.Required.Respawn();
            Frames(60);
            Assert.Equal((100, false), (Wolf.DamageTaker.CurHealth, IsDown()));
            Assert.NotEqual(place, Wolf.Transform.Position);
            return;
        }
        Assert.Equal((1, LifeState.Alive, true), (offers, Wolf.DamageTaker.CurLifeState, Wolf.SecondBreath.IsAttempting));
        Assert.True(IsDown());
        Wolf.SecondBreath.AcceptSecondBreath();
        Assert.Equal(100, Wolf.DamageTaker.CurHealth);
        Assert.False(Wolf.SecondBreath.CanBeActivated);
        Frames(60);
        Assert.False(IsDown());
        // The cooldown is in minutes: one minute is 600 steps of 0.1 s. The 20 steps on top are
        // two seconds to spare, which also cover the part of a step that the cast cuts off.
        Frames((int)(AdManager_Legacy.Required.secondBreathCooldown * 600) + 20, 0.1f);
        Assert.True(Wolf.SecondBreath.CanBeActivated);

        // Its head lies on the ground.
        static bool IsDown() => Wolf.PickSlot.Position.Y - Wolf.Transform.Position.Y < 0.35f;
    }

    /// <summary>Without a word it would be a riddle why others may get up.</summary>
    [Theory]
    [InlineData(true, "ForestDeath/NoHelpWithStag")]
    [InlineData(false, "ForestDeath/NoHelpYet")]
    public void Who_cannot_get_up_again_is_told_why(bool isBossFight, string reason)
    {
        Wilds.Start([], static (_, _) => { });
        if (isBossFight)
        {
            // deadpool is on only for the way to the den and is off again before the blow that has
            // to bring the wolf down. The boss fight must have begun by then, because the expected
            // reason depends on it.
            PlayerManager_Legacy.Required.deadpool = true;
            Wilds.Go(Wilds.Den + new Vector3(0, 0, 12));
            Assert.True(Wilds.Until(static () => Wolf.DamageDealer.IsBossFight()));
            PlayerManager_Legacy.Required.deadpool = false;
        }
        else { Wolf.SecondBreath.AcceptSecondBreath(); }
        // In the other case the second chance has just been used up, so its cooldown is running
        // when this blow falls.
        Hurt(1000);
        Assert.True(Wilds.Until(static () => DeathWindow.Required.IsOpened, longest: 10));
        Assert.Contains(DeathWindow.Required.SceneObject.FindAllInChildren<LocalisedLabel>(), label => label.Term == reason && label.SceneObject.Get<Label>().Enabled);
    }

    [Fact]
    public void Whoever_gives_up_dies_and_is_led_back_to_life()
    {
        Clearing.Start();
        Frames(10);
        Hurt(1000);
        Frames(60 * 4);
        Assert.True(SecondBreathWindow.Required.IsOpened);
        // Nobody answers.
        Frames(60 * 12);
        Assert.Equal((LifeState.Dead, true), (Wolf.DamageTaker.CurLifeState, DeathWindow.Required.IsOpened));
        DeathWindow.Required.RespawnPlayer();
        Frames(60);
        Assert.Equal((LifeState.Alive, true), (Wolf.DamageTaker.CurLifeState, GameWindow_Legacy.Required.IsOpened));
    }

    [Fact]
    public void Two_levels_make_a_fox_easier_and_five_nearly_halve_the_work()
    {
        Clearing.Start();
        var fox = EnemyManager_Legacy.Required.IdToScheme["Fox"];
        // Whole bites needed to kill a fox: 100 health against an attack power of 15 would be
        // 6.67, so 7. The level is set first, because both numbers are read after it.
        float BitesFor(int level)
        {
            PlayerManager_Legacy.Required.Level = level;
            return MathF.Ceiling(fox.GetMaxHealth(0) / PlayerManager_Legacy.Required.attackPower);
        }
        float first = BitesFor(1);
        Assert.InRange(BitesFor(3), 0, first * 0.75f);
        Assert.InRange(BitesFor(6), 0, first * 0.6f);
    }

    [Fact]
    public void Easy_victories_bring_stronger_enemies_and_a_defeat_much_weaker_ones()
    {
        Clearing.Start(fill: static () =>
        {
            var enemies = new SceneObject("Enemies");
            enemies.Add<EnemySpawner_Legacy>();
            enemies.Add(new ForestRivalry { Might = (new Vector2(-20, 20), new Vector2(-20, 20)), FairToll = 1.5f, AfterVictory = 0.2f, AfterDefeat = 0.7f, Beginning = 4, EagernessPerLevel = 0.2f, Limits = new(0.6f, 2) });
        });
        // The top of the enemies' range as a share of the might of player and family, so that
        // results at different levels can be compared.
        static float Might() => EnemySpawner_Legacy.Required.CurSimpleMightRange.High / EnemySpawner_Legacy.Required.PlayerAndFamilyMight;
        // Sets the level, spawns a squad and kills its first member. No frame passes here, so the
        // end of the fight is told by raising the event with WonFight as its cause.
        void Win(int level, string kind = "Bison", int reinforce = 2)
        {
            PlayerManager_Legacy.Required.Level = level;
            var enemies = EnemySpawner_Legacy.Required;
            var record = enemies.SpawnSquad([(EnemyManager_Legacy.Required.IdToScheme[kind], reinforce)], new Vector3(0, 0, 8), habitat: null, forSkirmish: false);
            enemies.SpawnObjectIfVisible(record);
            Wilds.Hit(record.spawnedObject!.AliveMembers[0], float.MaxValue);
            OlderEvents.Raise<PlayerDamageDealer_Legacy>("InCombatStateChanged", null, new PlayerDamageDealer_Legacy.InCombatStateChangedArgs(PlayerDamageDealer_Legacy.ChangeCombatStateCause.WonFight));
        }

        Win(level: 2);
        Assert.Equal(1.2f, Might(), 0.001f);
        Win(level: 8);
        Assert.InRange(Might(), 1.3f, 1.5f);
        float before = Might();
        Win(level: 8, "Hare", reinforce: 0);
        Assert.InRange(Might(), before, before * 1.02f);
        // One that it hardly survived.
        Wolf.DamageTaker.CurHealth = Wolf.DamageTaker.MaxHealth * 0.1f;
        Frames(1);
        Win(level: 8);
        // The value in before dates from ahead of the hare, so the hare and this narrow victory
        // together may add no more than 5 percent.
        Assert.InRange(Might(), before, before * 1.05f);
        Wolf.DamageTaker.Die(false);
        PlayerSpawner_Legacy.Required.Respawn();
        Assert.InRange(Might(), before * 0.65f, before * 0.75f);
        // Coming home for another reason is no defeat.
        before = Might();
        PlayerSpawner_Legacy.Required.Respawn();
        Assert.Equal(before, Might());
    }

    [Fact]
    public void It_knows_the_ground_by_its_tags()
    {
        Clearing.Start(fill: () =>
        {
            Scenes.FindFirst<PlayerManager_Legacy>()!.surfaceTags = [new("Ice", SlideAngle: 25, SlideSpeed: 4), new("Mud", MovementSlowingPercent: 30), new("Water", SlideSpeed: 9)];
            // Plates are 2.5 m wide, so the ice covers x from 1.75 to 4.25 and the mud 4.75 to
            // 7.25. At x = 3 there is ice alone, at 12 bare ground.
            AddPlate("Ice", 3, 0);
            AddPlate("Mud", 6, 0);
        });
        var ground = Wolf.SceneObject.Get<PlayerSurfaceTagsAnalyzer>();
        float usual = ground.CurSlopeLimit;
        Go(3);
        Assert.Equal((true, 4f, 25f, 25f, true, 25f), (ground.Slide, ground.SlideSpeed, ground.SlideAngleMinimum, ground.CurSlopeLimit, ground.HasSlipperyJumpSurface, ground.AllowedJumpAngle));

        AddPuddle("Mud");
        AddPuddle("Mud");
        AddPuddle("Water");
        Frames(3);
        // The ice below still keeps the slope limit at 25, but the puddles end the slide. Two
        // puddles of mud slow by 0.3, not 0.6: the same tag counts once.
        Assert.Equal((false, 25f, 0.3f), (ground.Slide, ground.CurSlopeLimit, ground.MovementSlowingPart));
        // One of two equal puddles goes and the other still covers the wolf. Forgetting the tag
        // with the first trigger that leaves would fail here.
        Scenes.FindAll<SphereCollider>().Find(static trigger => trigger.Name == "Puddle of Mud")!.SceneObject.Destroy();
        Frames(3);
        Assert.Equal(0.3f, ground.MovementSlowingPart);
        Go(12);
        Assert.Equal((0f, usual), (ground.MovementSlowingPart, ground.CurSlopeLimit));

        static void Go(float x)
        {
            Wolf.Movement.Teleport(new Vector3(x, 0.1f, 0), Quaternion.Identity);
            Press(KeyCode.W, 6, after: 20);
        }
    }

    [Fact]
    public void Only_whom_it_is_near_has_to_walk_around_it()
    {
        EnemyScheme kind = null!;
        Clearing.Start(fill: () =>
        {
            kind = OlderCreature.AddKind("Boar");
            new SceneObject("Enemies").Add<EnemySpawner_Legacy>();
        });
        var other = OlderCreature.Add(kind, new Vector3(6, 0, 0));
        OlderEvents.Raise<EnemySpawner_Legacy>("NpcSpawned", other);
        var obstacle = Wolf.NavMeshObstacle;
        Frames(2);
        Assert.False(obstacle.Enabled);
        // At 1.32 m the obstacle is switched on, but a wolf on its feet does not carve the
        // navigation mesh. Once it is beaten it does.
        other.Transform.Position = new Vector3(0.42f + 0.5f + 0.4f, 0, 0);
        Frames(2);
        Assert.Equal((true, false), (obstacle.Enabled, obstacle.Carves));
        Hurt(1000);
        Frames(2);
        Assert.True(obstacle.Carves);
    }

    [Fact]
    public void It_learns_from_what_it_does()
    {
        EnemyScheme kind = null!;
        Clearing.Start(fill: () =>
        {
            kind = OlderCreature.AddKind("Boar");
            new SceneObject("Enemies").Add<EnemySpawner_Legacy>();
        });
        var prey = OlderCreature.Add(kind, new Vector3(6, 0, 0));
        EnemyManager_Legacy.Required.ArchetypeExperiences.Add(new(kind.archetypeId, 50));
        var gains = new List<float>();
        PlayerManager_Legacy.GotExperience += (_, args) => gains.Add(args.experience);
        // Whoever strikes the blow.
        prey.DamageDealer.DealDamage(prey.DamageTaker, DamageTypes.Fire, 1000, DamageCause.AttackedByOther);
        OlderEvents.RaiseOn<PlayerGiftGiver>(null, "GivingGift", null, new PlayerGiftGiver.GiftEventArgs());
        OlderEvents.RaiseOn<PlayerResourcePicker_Legacy>(null, "ResourcePicked", null, new PlayerResourcePicker_Legacy.ResourcePickedEventArgs(ResourceType.Coin, 1, ResourceOrigin.Forest));
        // In the order of the events: the kill with the 50 set for its archetype, the gift, and
        // the coin found in the forest.
        Assert.Equal([50f, 150f, ResourceManager_Legacy.Required.forestGemExperience], gains);
    }

    private static void AddPlate(string tag, float x, float z)
    {
        var plate = new SceneObject(tag) { Layer = Layers.Ground, Tag = tag, Transform = { Position = new Vector3(x, 0, z) } };
        plate.Add(new BoxCollider { Size = new Vector3(2.5f, 0.1f, 4) });
    }

    private static void AddPuddle(string tag)
    {
        // It lies where the wolf stands, so it is entered without a step, and as a trigger it does
        // not block the way.
        var puddle = new SceneObject($"Puddle of {tag}") { Tag = tag, Transform = { Position = Wolf.Transform.Position } };
        puddle.Add(new SphereCollider { IsTrigger = true });
    }
}
