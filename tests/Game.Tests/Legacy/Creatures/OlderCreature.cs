/*
 * Makes plain creatures, their kinds and a player for tests that need no whole forest. AddKind and
 * AddAllyKind hang schemes under the managers while the scene is being filled; the spawner and the
 * player follow, and only then Add, AddFighter or AddAlly, which create a body from the shared
 * template and pass it to Spawn. Spawn gives each creature a squad of its own whose component is
 * disabled, so that states change only when a test or the creature's own parts bring it about.
 * LeaveBody covers what remains after death.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;
using static Shoalkin.Engine.Animation.Condition;

namespace Shoalkin.Game.Tests;

/// <summary>A block of wood that lives like any creature of the older generation, with movements of known length.</summary>
internal static class OlderCreature
{
    /// <summary>
    /// MakeController builds the Bite and Die clips with these lengths, so tests can time a blow or
    /// a death by them.
    /// </summary>
    public const float AttackSeconds = 1;
    public const float DeathSeconds = 1;

    /// <summary>
    /// Made once and shared by all kinds. The names of the attack, the hurt and the death must
    /// match triggers in MakeController, or the movement would not start.
    /// </summary>
    public static Template Template { get; } = ForestCreatures.Make("Block", new ForestCreatures.Build(
        AddBody, Radius: 0.5f, Height: 1, SwimDepth: 0.5f, [new("Bite")], ["TakeDamage"], ["Die"], [new(), new()]));

    /// <summary>Adds what the older generation needs, to be called while the scene is filled.</summary>
    public static EnemyScheme AddKind(string name, EnemyRank rank = EnemyRank.Simple)
    {
        // The scheme refers to its archetype by name only, so the name given here is also what
        // tests use, such as "Deer archetype".
        var archetype = Scenes.FindFirst<NPCManager_Legacy>()!.SceneObject.AddChild($"{name} archetype");
        // Without any chance of a critical hit or a stun, luck does not change the outcome of a
        // blow.
        archetype.Add(new FighterArchetype { HealthMax = 100, AttackPower = 30, AttackSpeed = 0.5f, CritChance = 0, StunChance = 0 });
        return Scenes.FindFirst<EnemyManager_Legacy>()!.SceneObject.AddChild(name).Add(
            new EnemyScheme { archetypeId = archetype.Name, rank = rank, template = Template });
    }

    /// <summary>The same for those who can go with the player.</summary>
    public static AllyScheme AddAllyKind(string name)
    {
        var archetype = Scenes.FindFirst<NPCManager_Legacy>()!.SceneObject.AddChild($"{name} archetype").Add<FighterArchetype>();
        return Scenes.FindFirst<AllyManager>()!.SceneObject.AddChild(name).Add(new AllyScheme { archetypeId = archetype.Name, template = Template });
    }

    public static EnemySpawner_Legacy AddSpawner()
    {
        var spawner = new SceneObject("Enemies").Add<EnemySpawner_Legacy>();
        // An object made directly does not pass through the container, so its dependencies are
        // injected by hand.
        Newcomer.Container.Inject(spawner);
        return EnemySpawner_Legacy.Required;
    }

    /// <summary>Somebody whom creatures can perceive: the parts of the player without its life.</summary>
    public static Player_Legacy AddPlayer(Vector3 position)
    {
        var root = new SceneObject("Player") { Transform = { Position = position } };
        root.Add<PlayerDamageDealer_Legacy>();
        root.Add<PlayerDamageTaker_Legacy>();
        root.Add<PlayerStunController_Legacy>();
        root.Add<PlayerWaterFinder>();
        root.Add<PlayerSpellController>();
        // The player itself is added last, when its other parts are already on the object, and is
        // entered in PlayerSpawner_Legacy in the same step.
        return PlayerSpawner_Legacy.Player = root.Add<Player_Legacy>();
    }

    /// <summary>A creature in a squad of its own, which is seen and decides nothing. There must be a player and the spawner.</summary>
    public static NPC_Legacy Add(EnemyScheme scheme, Vector3 position)
    {
        var npc = Newcomer.Container.Create(scheme.template!, null, position).Get<NPC_Legacy>();
        Spawn(npc, scheme);
        return npc;
    }

    /// <summary>The same for a kind of the forest, at war with the player.</summary>
    public static NPC_Legacy AddFighter(string kind, Vector3 position)
    {
        // The kind must exist under the manager: Find gives null for an unknown name, and Add
        // would then fail on its template.
        var npc = Add(EnemyManager_Legacy.Required.SceneObject.FindAllInChildren<EnemyScheme>().Find(scheme => scheme.Name == kind)!, position);
        // As the disabled squad does not choose a state, it is sent into combat here. It is also
        // listed with the spawner, which Add alone does not do.
        npc.Squad!.ChangeState(new SquadCombatState_Legacy(), SquadState_Legacy.DefaultStateEnterArgs.Empty);
        EnemySpawner_Legacy.Required.SpawnedSquads.Add(npc.Squad);
        return npc;
    }

    /// <summary>The same for an ally, which may join the player.</summary>
    public static NPC_Legacy AddAlly(AllyScheme scheme, Vector3 position)
    {
        var npc = Newcomer.Container.Create(scheme.template!, null, position).Get<NPC_Legacy>();
        Spawn(npc, null, scheme);
        // Listed as an ally, but not yet a companion; that takes a call to AddCompanion.
        AllySpawner.Required.AllySquads.Add(npc.Squad!);
        return npc;
    }

    /// <summary>Begins another life in another squad.</summary>
    public static void Spawn(NPC_Legacy npc, EnemyScheme? enemyScheme, AllyScheme? allyScheme = null)
    {
        // The order matters. The squad must exist before Setup ties the creature to it, Setup
        // hands over the scheme before health is configured and restored, and the squad is spawned
        // last, when its only member is ready.
        var squad = new SceneObject("Squad").Add(new Squad_Legacy { Enabled = false });
        Newcomer.Container.Inject(squad);
        npc.Setup(squad, enemyScheme, allyScheme);
        npc.DamageTaker.Configure();
        npc.DamageTaker.Respawn();
        npc.StateController.Spawn(static _ => { });
        // Whether it counts as an ally follows from the scheme alone. Callers pass one of the two
        // and null for the other; only an enemy gets a combination, with its one scheme at
        // reinforcement 0.
        var record = new SquadSpawnData { allyScheme = allyScheme, isAlly = allyScheme is not null };
        if (enemyScheme is not null) { record.combination = [(enemyScheme, 0)]; }
        squad.Spawn(record, [npc], null, static _ => { });
    }

    /// <summary>What is left of a dead creature, as its spawner leaves it.</summary>
    public static NPCDeadBody LeaveBody(NPC_Legacy npc, Action<NPCDeadBody> unspawned)
    {
        // The animator is prepared before Bake takes the shape. The body is placed by the
        // renderer's transform and not by the creature's root, so the baked mesh lies where it was
        // last seen.
        npc.AnimatorController.PrepareToBakeDeadBody();
        var shape = npc.MeshRenderer.Transform;
        var body = Newcomer.Container.Create(ForestCreatures.Remains, null, shape.Position, shape.Rotation).Get<NPCDeadBody>();
        body.Spawn(npc, npc.MeshRenderer.Bake(), false, unspawned);
        return body;
    }

    /// <summary>
    /// Four corners and four triangles make a closed pointed shape, 0.4 wide, 0.8 high and 1 long,
    /// which is enough for baking a body. Each graphic gets a controller of its own.
    /// </summary>
    private static void AddBody(SceneObject graphic)
    {
        graphic.Add(new Animator { Controller = MakeController() });
        graphic.Add(new SkinnedMeshRenderer
        {
            Mesh = new Mesh
            {
                Vertices = [new(-0.2f, 0, -0.5f), new(0.2f, 0, -0.5f), new(0, 0.8f, 0), new(0, 0, 0.5f)],
                Triangles = [0, 2, 1, 0, 3, 2, 1, 2, 3, 0, 1, 3],
            },
        });
    }

    /// <summary>
    /// Every trigger leads from any state into the state of the same name without blending, so a
    /// movement begins at once. Bite, TakeDamage and Defeat return to Idle at their end, while Eat
    /// loops until IsEating is false. Die has no way out and holds its last pose. AttackSpeed
    /// starts at 1, which lets a bite last exactly AttackSeconds; a test that changes it changes
    /// that length too.
    /// </summary>
    private static AnimationController MakeController()
    {
        return new AnimationController(
            "Block",
            parameters:
            [
                "IsStunned", "Speed", "AbsoluteSpeed", "ScaledSpeed", "AbsoluteScaledSpeed", "MoveAnimationSpeed", "IdleType",
                "IsInCombat", "IsSwimming", "IsEating", ("AttackSpeed", 1),
            ],
            triggers: ["Bite", "TakeDamage", "Die", "Eat", "Defeat"],
            states:
            [
                new("Idle", Clip("Idle", 1, loop: true), tag: "Idle"),
                new("Bite", Clip("Bite", AttackSeconds), tag: "Attack", speed: "AttackSpeed", behaviours: [static () => new AttackAnimationController()]),
                new("TakeDamage", Clip("TakeDamage", 0.3f), tag: "TakeDamage"),
                new("Eat", Clip("Eat", 1, loop: true), tag: "Eat"),
                new("Defeat", Clip("Defeat", 1), tag: "Defeat"),
                new("Die", Clip("Die", DeathSeconds), tag: "Die", holds: true, behaviours: [static () => new DieAnimController()]),
            ],
            transitions:
            [
                new("AnyState", "Bite", 0, When("Bite")),
                new("AnyState", "TakeDamage", 0, When("TakeDamage")),
                new("AnyState", "Eat", 0, When("Eat")),
                new("AnyState", "Defeat", 0, When("Defeat")),
                new("AnyState", "Die", 0, When("Die")),
                new("Bite", "Idle", 0, AtEnd),
                new("TakeDamage", "Idle", 0, AtEnd),
                new("Eat", "Idle", 0, Unless("IsEating")),
                new("Defeat", "Idle", 0, AtEnd),
            ]);

        // A clip here is only a name, a length and whether it repeats; nothing on the body moves.
        static AnimationClip Clip(string name, float seconds, bool loop = false) => new(name, seconds, loop);
    }
}
