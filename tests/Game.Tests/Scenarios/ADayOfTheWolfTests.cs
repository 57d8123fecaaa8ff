/*
 * Plays the wolf's deeds in a small clearing by real key presses while Wilds lets the time run.
 * The table of deeds says for each how it begins, how one sees that it is under way and when it is
 * done. One test takes all of them to their end and then opens the chest, another breaks each off
 * in several ways, and a third presses the key just where its meaning changes. Start has to come
 * first, since it builds the clearing and sets the prey that the table uses.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>The wolf eats, drinks, sleeps, digs and opens what it has dug up, all by the keys that a player presses.</summary>
public class ADayOfTheWolfTests : WorldTest
{
    private static readonly Vector3 shore = new(0, 0, 5.2f);
    private static readonly Vector3 meadow = new(0, 0, -6);
    private static readonly Vector3 heap = new(0, 0, -25);

    /// <summary>
    /// Static because the deeds are static functions and reach it from there. Start sets it anew
    /// for each test.
    /// </summary>
    private static NPC_Legacy prey = null!;

    /// <summary>
    /// The order counts: digging comes last and leaves the chest that the first test then opens.
    /// Eating and feasting are judged by health above 70 and 80, so whoever runs them to the end
    /// sets health to 60 before. Carrying is done as soon as it has begun, so both of its signs are
    /// the same.
    /// </summary>
    private static readonly (string Name, Action Begin, Func<bool> IsBusy, Func<bool> IsDone)[] deeds =
    [
        ("eat", static () => Serve(KeyCode.E), static () => Wolf.Eater.IsEating, static () => Wolf.DamageTaker.CurHealth > 70),
        ("feast", static () =>
        {
            // The same inactive prey serves each time. It is only moved before the wolf and leaves
            // a new body there.
            prey.Transform.Position = meadow + new Vector3(0, 0, 1);
            OlderCreature.LeaveBody(prey, static body => body.SceneObject.Destroy());
            GoAndPress(meadow, 0, KeyCode.E);
        }, static () => Wolf.Eater.FoodBeingEaten is Carcass, static () => Wolf.DamageTaker.CurHealth > 80),
        ("carry", static () => Serve(KeyCode.R), static () => Wolf.Picker.HasPickedItem, static () => Wolf.Picker.HasPickedItem),
        ("drink", static () =>
        {
            // Being saturated is the sign that this deed is done, so what is left of an earlier
            // drink must not count.
            Wolf.Drinker.SaturationTimer.SetToZero();
            GoAndPress(shore, 0, KeyCode.E);
        }, static () => Wolf.Drinker.IsDrinking, static () => Wolf.Drinker.IsSaturated),
        ("sleep", static () =>
        {
            // Done means more than 600 on this timer and being awake again. Starting at zero keeps
            // an earlier sleep from counting.
            Tuning.sleepTimer = 0;
            GoAndPress(meadow, 0, KeyCode.Z);
        }, static () => Wolf.SleepController.IsSleeping, static () => Tuning.sleepTimer > 600 && !Wolf.SleepController.IsSleeping),
        ("dig", static () => GoAndPress(HeapSpawner.Required.SpawnDatas.First().spawnPosition + new Vector3(0, 0, -1.7f), 0, KeyCode.E), static () => Wolf.Digger.IsDigging, static () => ChestSpawner.Required.SpawnedObjects.Count > 0),
    ];

    private static Player_Legacy Wolf => Clearing.Wolf;

    private static PlayerManager_Legacy Tuning => PlayerManager_Legacy.Required;

    /// <summary>
    /// A resource that was never gathered has no entry and counts as 0.
    /// </summary>
    private static int CountOf(ResourceType type) => ResourceManager_Legacy.Required._accumulatedResources.GetValueOrDefault(type);

    [Fact]
    public void A_day_ends_with_a_chest_that_was_dug_up_and_its_key_was_found_before()
    {
        Start();
        ResourceSpawner_Legacy.Required.Spawn(null, meadow + new Vector3(0, 0.7f, 2), Quaternion.Identity, ResourceType.Key, forDrop: false, ResourceOrigin.Forest);
        Wolf.Movement.Teleport(meadow, Quaternion.Identity);
        // The key is gathered without a press, as the wolf stands two steps from it. It has to be
        // there before the chest is opened.
        Assert.True(Wilds.Until(static () => CountOf(ResourceType.Key) == 1));
        foreach (var (name, begin, _, isDone) in deeds)
        {
            Wolf.DamageTaker.SetupCurHealth(60);
            begin();
            Assert.True(Wilds.Until(isDone), name);
            // The sign of being done can come while the command still runs, and the next deed must
            // not begin in the middle of it.
            Assert.True(Wilds.Until(static () => !Wolf.InputHandler.HasActiveCommand), name);
            // After carrying there is still something in the mouth.
            Wolf.PutDown();
        }

        // The first chest of all promises a scroll.
        var chest = Assert.Single(ChestSpawner.Required.SpawnedObjects);
        // A little before the chest and without a turn, so that the wolf looks at it along the z
        // axis.
        Wolf.Movement.Teleport(chest.Transform.Position + new Vector3(0, 0, -1.8f), Quaternion.Identity);
        Wilds.Run(0.5f);
        Press(KeyCode.E);
        Assert.True(ChestWindow.Required.IsOpened);
        // This press pays with the key: its count goes from 1 to 0 and the scroll comes in return.
        Press(KeyCode.Enter);
        Assert.Equal((0, 1), (CountOf(ResourceType.Key), CountOf(ResourceType.Scroll)));
        Assert.Single(Wolf.SpellController.Spells, static spell => spell.CurLevel == 1);
        Press(KeyCode.Enter);
        // There may be more in it, for a tip.
        if (ChestWindow.Required.IsOpened) { Press(KeyCode.Escape); }
        Wilds.Run(1);
        // The chest must not only be closed but gone, with the game window back in its place.
        Assert.Equal((true, 0), (GameWindow_Legacy.Required.IsOpened, ChestSpawner.Required.SpawnedObjects.Count));
        AssertNothingHangs("the chest");
    }

    /// <summary>It runs to the water with a meal in its mouth, where the key gets another meaning.</summary>
    [Fact]
    public void The_key_does_what_it_showed_as_it_was_pressed_and_offers_nothing_else_meanwhile()
    {
        Start();
        var signs = new HashSet<(bool, bool)>();
        // Seven distances from 2 down to about 0.8, so that the press falls sometimes before and
        // sometimes after the point where the key begins to mean drinking.
        for (float distance = 2; distance > 0.7f; distance -= 0.2f)
        {
            Wolf.DamageTaker.SetupCurHealth(60);
            Serve(KeyCode.R);
            Assert.True(Wilds.Until(static () => Wolf.Picker.HasPickedItem, 1));
            // At most 200 steps of 0.03 s, so a wolf that gets stuck ends the loop after 6 s.
            for (int i = 0; i < 200 && shore.Z - Wolf.Transform.Position.Z > distance; i++) { Run(0.03f); }
            // Read before the press, since the wolf keeps running while the key is down and the
            // buttons may change meanwhile.
            var sign = GetSign();
            Keys.Press(KeyCode.E);
            Run(0.12f);
            Keys.Release(KeyCode.E);
            WolfWalker.Stop();
            Wilds.Run(0.3f);
            // What the wolf does must be what the buttons showed at the press, and while it is
            // busy neither button may be enabled.
            Assert.Equal((sign, (false, false)), ((Wolf.Eater.IsEating, Wolf.Drinker.IsDrinking), GetSign()));
            signs.Add(sign);
            // Ends the deed before the meal is put down, so that the next round starts with an
            // empty mouth.
            Wolf.InputHandler.CancelCommand();
            Wilds.Run(0.1f);
            Wolf.PutDown();
        }
        // Both meanings must have come up, or the test never crossed the border between them. It
        // also rules out that both buttons were enabled at once, or neither.
        Assert.True(signs.SetEquals([(true, false), (false, true)]));

        static (bool IsMeal, bool IsDrink) GetSign() => (EatButton_Legacy.Instance!.IsEnabled, DrinkButton.Instance!.IsEnabled);

        static void Run(float seconds) => Wilds.Run(seconds, static () => WolfWalker.Head(Vector3.UnitZ));
    }

    /// <summary>Half an hour in which nothing goes as planned.</summary>
    [Fact]
    public void Whatever_breaks_a_deed_off_leaves_nothing_behind()
    {
        // Whoever is beaten dies.
        Application.Data.WriteText(ServiceSettings.FileName, """{ "advertising": false }""");
        Start();
        // So long that the wolf is still digging when the latest disturbance comes.
        Tuning.digTime = new ModChar(100);
        (string Name, Action Act)[] disturbances =
        [
            ("a hit", static () => Hurt(3)),
            ("a defeat", static () => Hurt(1000)),
            ("death", static () => Wolf.DamageTaker.Die(withAnimation: false)),
            ("far away", static () => Wolf.Movement.Teleport(new Vector3(-170, 0, -170), Quaternion.Identity)),
        ];
        // Three moments, six deeds and four disturbances make 72 situations of at least 30 s each,
        // about 36 minutes of game time.
        foreach (float moment in (float[])[0.1f, 0.8f, 2])
        {
            foreach (var (deed, begin, isBusy, _) in deeds)
            {
                foreach (var (name, act) in disturbances)
                {
                    string situation = $"{deed}, {name} after {moment} s";
                    Wolf.DamageTaker.SetupCurHealth(60);
                    begin();
                    // Unless the deed has really begun, there would be nothing to break off and
                    // the check below would prove nothing.
                    Assert.True(Wilds.Until(isBusy, longest: 1), situation);
                    Wilds.Run(moment);
                    act();
                    Wilds.Run(3, frame: 0.1f);
                    // After a defeat or death the wolf cannot move by itself, and the next
                    // situation needs it alive.
                    if (!Wolf.CanMove) { PlayerSpawner_Legacy.Required.Respawn(); }
                    Wilds.Run(27, frame: 0.1f);
                    AssertNothingHangs(situation);
                }
            }
        }
    }

    private static void Start()
    {
        // Filled in while the clearing is built and needed afterwards for the prey.
        EnemyScheme kind = null!;
        // Level ground up to z = 5, then a slope down to the pond. At 9 the height is (5 - 9) *
        // 0.25 = -1, and from 13 on it stays at -2.
        Clearing.Start(static (_, z) => Math.Clamp((5 - z) * 0.25f, -2, 0), side: 400, fill: () =>
        {
            kind = OlderCreature.AddKind("Boar");
            new SceneObject("Enemies").Add<EnemySpawner_Legacy>();
            Clearing.AddPond(new Vector3(0, -0.1f, 17), new Vector3(60, 3, 23));
            var place = new SceneObject("Heap point") { Transform = { Position = heap, LocalScale = new Vector3(1.6f) } };
            place.Add(new HeapSpawnPoint { AllowedHeapsMask = HeapType.Ground });
            var heaps = ForestHeaps.AddSpawner();
            (heaps.minimum, heaps.maximum, heaps.spawnPointCooldown) = (1, 1, 5);
            new SceneObject("Chest point") { Transform = { Position = new Vector3(150, 0, -150) } }.Add<ChestSpawnPoint>();
            Treasure.AddSpawner();
            ForestChests.AddSpawner();
            Larder.Add([]);
        });
        // There is but one, and far away.
        (ChestSpawner.Required.minimum, ChestSpawner.Required.maximum) = (0, 1);
        // Inactive, so that it neither roams nor fights until a feast needs its body.
        prey = OlderCreature.Add(kind, heap);
        prey.SceneObject.SetActive(false);
        Tuning.luck = new ModChar(100000);
        // Without this, health would rise by itself and could pass for a meal that was eaten.
        Tuning.healthRegen = new ModChar(0);
        Wilds.Run(0.5f);
    }

    /// <summary>Something to eat lies before the wolf.</summary>
    private static void Serve(KeyCode key)
    {
        // The wolf faces along the z axis, so the mushroom lies right before its mouth. The short
        // wait lets the game notice the food before the key is pressed.
        Wolf.Movement.Teleport(meadow, Quaternion.Identity);
        Larder.Serve(ItemTypeId.Mushroom, meadow + new Vector3(0, 0, 0.9f));
        Wilds.Run(0.3f);
        Press(key);
    }

    private static void GoAndPress(Vector3 place, float yaw, KeyCode key)
    {
        Wolf.Movement.Teleport(place, Angles.FromEuler(0, yaw));
        Wilds.Run(0.3f);
        Press(key);
    }

    private static void Hurt(float damage) =>
        Wolf.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.AttackedByOther, DamageTaker_Legacy.DamageTypes.Physical, damage, null);

    private void AssertNothingHangs(string situation)
    {
        // Something still in the mouth is no failure in itself. It is put down first, so that the
        // count of held things below must be zero.
        Wolf.PutDown();
        Wilds.Run(0.2f);
        bool isFree = Wolf.CanMove && !Wolf.InputHandler.HasActiveCommand && !Wolf.Drinker.IsDrinking && !Wolf.Digger.IsDigging && !Wolf.SleepController.IsSleeping;
        Assert.True(isFree, situation);
        Assert.True(Holder.HeldTotal.Count == 0, situation);
        Ledger.CheckForest();
    }
}
