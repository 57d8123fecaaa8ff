/*
 * Builds a small world for tests of the older creatures and moves its time along. Start fills a
 * clearing with kinds, habitats, burrows, a den and spawners whose counts are zero, then lets the
 * caller's tune raise them; EnterForest loads the real forest instead. After either, Run steps the
 * game and clears away windows that would hold it up, and Until builds on Run to wait for a
 * condition. The properties look up the current spawners and player at each use, so they hold
 * nothing from an earlier world.
 */
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>A wide clearing with homes for squads, burrows to flee to and the land of a boss, and all who may live there.</summary>
internal static class Wilds
{
    /// <summary>
    /// With the size of 40 that Start gives it, the den reaches 20 to each side, so z runs from -80
    /// to -40.
    /// </summary>
    public static readonly Vector3 Den = new(0, 0, -60);

    public static EnemySpawner_Legacy Enemies => EnemySpawner_Legacy.Required;

    public static AllySpawner Allies => AllySpawner.Required;

    public static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    /// <param name="homes">Where squads may live.</param>
    /// <param name="tune">Whom there is to be, and how many; without it nobody comes.</param>
    public static void Start(Vector3[] homes, Action<EnemySpawner_Legacy, AllySpawner> tune, float side = 300)
    {
        Clearing.Start(side: side, fill: () =>
        {
            AddKinds();
            foreach (var place in homes)
            {
                var habitat = new SceneObject("Habitat") { Transform = { Position = place, LocalScale = new Vector3(12, 1, 12) } };
                habitat.Add<NPCPatrolZone>();
                habitat.Add<HabitatArea_Legacy>();
            }
            AddBurrow(new Vector3(25, 0, 25), forBoss: false);
            AddBurrow(new Vector3(-25, 0, 25), forBoss: false);
            // At x = 15 this burrow lies within the den, whose edge is at x = 20.
            AddBurrow(Den + new Vector3(15, 0, 0), forBoss: true);
            AddDen(Den, size: 40);
            new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).Build();
            // The counts of squads and minibosses are zero here, so that a test gets just those
            // whom its own tune asks for.
            var enemies = new SceneObject("Enemies").Add(new EnemySpawner_Legacy
            {
                squadCountMin = new(0, 0),
                squadCountMax = new(0, 0),
                minibossCountMax = new(0, 0),
                bossMinUnlockLevel = 1,
                convoyRespawnCooldown = 5,
                squadSizeInfos = [new(new(1, 1)), new(new(1, 1)), new(new(1, 1))],
                archetypePriorities = [new("Boar archetype", new(1, 1))],
                convoySizeInfos = [1, 1],
                deadBodyTemplate = ForestCreatures.Remains,
            });
            var allies = new SceneObject("Allies").Add(new AllySpawner { hungryCountMax = 0, skirmishCountMax = 0 });
            new SceneObject("Wishes").Add<AllyDemandGenerator>();
            new SceneObject("Targets").Add<TargetDistributor_Legacy>();
            new SceneObject("Places").Add<FollowPositionDistributor_Legacy>();
            // The fixed senses come first, so that the caller's tune has the last word on them.
            Tune();
            tune(enemies, allies);
        });
        // Each child brings a new world with it.
        Wolf.FamilyCreator.Enabled = false;
    }

    /// <summary>The whole forest, as it stands in the game.</summary>
    public static void EnterForest(int seed)
    {
        // Seeded before the scene loads, so that whatever is drawn from Dice during loading
        // follows the seed as well.
        Dice.Seed(seed);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Forest);
    }

    /// <summary>
    /// Steps the game until the frames add up to the seconds; 0.1 seconds at the usual frame are
    /// three steps. Zero seconds make no step.
    /// </summary>
    public static void Run(float seconds, Action? each = null, float frame = 1 / 30f)
    {
        for (float time = 0; time < seconds; time += frame)
        {
            // Called before the windows are dealt with and before the step, so what it changes
            // counts in the same frame.
            each?.Invoke();
            // What is new is explained once, and offers come by themselves: the game waits for the player to have read them.
            if (Window.CurWindow is EffectWindow or HintsWindow or ChildOfferWindow or CheerfulEndWindow) { GameWindow_Legacy.Required.Open(); }
            // An offer of talents is answered at once with the first one, so the player may gain
            // talents while time runs.
            if (LevelWindow.Instance is { IsOpened: true } offer) { offer.GetTalent1(); }
            Loop.Step(frame);
        }
    }

    /// <summary>Lets time pass until something is so, and says whether it came to that.</summary>
    public static bool Until(Func<bool> isSo, float longest = 60)
    {
        // The condition is looked at between runs of 0.1 seconds, so a state that lasts for a
        // single frame can be missed. It is asked again after the loop and must bear being asked
        // twice in a row.
        for (float time = 0; time < longest && !isSo(); time += 0.1f) { Run(0.1f); }
        return isSo();
    }

    public static void Go(Vector3 place) => Wolf.Movement.Teleport(place, Quaternion.Identity);

    /// <summary>Somewhere in the real forest.</summary>
    public static Vector3 FindPlace(Random random)
    {
        // Each of the two draws lies from 0 up to 1, which gives -100 to 100 on x and z: 0.75
        // becomes 50.
        var anywhere = new Vector3(random.NextSingle() - 0.5f, 0, random.NextSingle() - 0.5f) * 200;
        // The search starts at height 15. If it finds nothing, the middle of the world is returned
        // instead of an error.
        return Navigation.FindNearest(anywhere with { Y = 15 }, 60, out var place) ? place.Position : Vector3.Zero;
    }

    /// <summary>
    /// The wolf's own dealer strikes, wherever the wolf stands, but the cause given is an attack by
    /// another.
    /// </summary>
    public static void Hit(NPC_Legacy npc, float damage) => Wolf.DamageDealer.DealDamage(
        npc.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical, damage, DamageTaker_Legacy.DamageCause.AttackedByOther);

    private static void Tune()
    {
        // Overwrites the senses on the manager, which is found even while it is inactive. Without
        // one in the scene this throws.
        var creatures = Scenes.FindFirst<NPCManager_Legacy>(inactive: true)!;
        (creatures.Hearing, creatures.HearingMaximum) = (new(12, 12), new(25, 25));
        (creatures.VisionAngle, creatures.VisionDistance) = (new(90, 90), new(15, 15));
    }

    private static void AddKinds()
    {
        // One kind for each of the four ranks, so that squads, a miniboss, a boss and its convoy
        // can all be filled.
        foreach (var (name, rank) in new[] { ("Boar", EnemyRank.Simple), ("Bear", EnemyRank.MiniBoss), ("Elk", EnemyRank.Boss), ("Guard", EnemyRank.Convoy) })
        {
            var kind = OlderCreature.AddKind(name, rank);
            // The manager is sought among the parents of the kind, so AddKind must have put the
            // kind below one.
            kind.SceneObject.FindInParents<EnemyManager_Legacy>()!.ArchetypeExperiences.Add(new(kind.archetypeId, 1));
        }
        OlderCreature.AddAllyKind("Deer");
    }

    private static void AddBurrow(Vector3 place, bool forBoss)
    {
        // The mouth and the end are children of the burrow and move with it. The end lies 2 below
        // and 3 north of it.
        var burrow = new SceneObject("Burrow") { Transform = { Position = place } };
        var mouth = burrow.AddChild("Mouth");
        mouth.Transform.LocalScale = new Vector3(6);
        burrow.Add(new Cave
        {
            ForBoss = forBoss,
            MinPlayerLevel = 1000,
            PlayerSpawnPoint = burrow.AddChild("Way out").Add<PlayerSpawnPoint>(),
            NPCEscapeStartPoint = mouth,
            NPCEscapeEndPoint = burrow.AddChild("End", new Vector3(0, -2, 3)),
        });
    }

    /// <summary>The land of the boss, who looks north.</summary>
    internal static void AddDen(Vector3 place, float size)
    {
        var post = new SceneObject("Post") { Transform = { Position = place } };
        post.Add(new BossSpawnPoint { ConvoyPointGOs = [post.AddChild("Convoy", new Vector3(4, 0, 2))] });
        new SceneObject("Grave") { Transform = { Position = place + new Vector3(-6, 0, 0) } }.Add<BossDeathPoint>();
        var zone = new SceneObject("Den") { Transform = { Position = place } };
        // A cube with the full size on all three axes. As a trigger it notices who enters and does
        // not block the way.
        zone.Add(new BoxCollider { Size = new Vector3(size), IsTrigger = true });
        zone.Add<TriggerEvents>();
        zone.Add<BossZone>();
    }
}
