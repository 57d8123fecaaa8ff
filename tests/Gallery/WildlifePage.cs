/*
 * Registers scenes in which creatures are set on the ground and steered by one director component.
 * An entry makes its director only when the scene is opened, and BuildPlace sets up rules, place
 * and meat spawner before it adds the director, whose OnStart opens the game window and lets the
 * creatures in. Shepherd sends them from place to place, Duel makes two fight, and Battlefield
 * lines up living and dead ones before the camera. Positions are given relative to middle, and
 * OnGround turns them into world places on the terrain.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Game.Tests;

namespace Shoalkin.Gallery;

/// <summary>Living creatures on the sand: all wild kinds roam, or one kind for itself, so that their way of swimming can be judged.</summary>
internal static class WildlifePage
{
    /// <summary>
    /// East and north, so its Y is the world's Z. It is the same point as the sand viewpoint, yet
    /// OnGround uses it for the kelp pages too.
    /// </summary>
    private static readonly Vector2 middle = new(0, -130);

    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        scenes.Add("wildlife", _ => Build(Cast.Wild));
        scenes.Add("wildlife-duel", _ => BuildSand(new Duel(Cast.Wild[5], Cast.Wild[0])));
        foreach (string place in new[] { "sand", "kelp" })
        {
            scenes.Add($"dead-{place}", _ => BuildPlace(place, new Battlefield(areChampions: false)));
            scenes.Add($"dead-champions-{place}", _ => BuildPlace(place, new Battlefield(areChampions: true)));
        }
        foreach (var species in Cast.Wild)
        {
            scenes.Add($"wildlife-{species.Id.ToLowerInvariant()}", _ => Build([species]));
        }
    }

    private static void Build(IReadOnlyList<Species> kinds) => BuildSand(new Shepherd(kinds));

    private static void BuildSand(Component director) => BuildPlace("sand", director);

    private static void BuildPlace(string place, Component director)
    {
        MainScene.BuildRules();
        PlaceViews.Build(place);
        FoodKinds.AddMeatSpawner();
        new SceneObject("Director").Add(director);
    }

    /// <param name="eye">Seen from the middle, and above the ground there.</param>
    /// <param name="pitch">Degrees by which it looks down, towards open water.</param>
    private static void OpenTheSea(Vector3 eye, float pitch)
    {
        // The game begins in its menu, which stands still.
        GameWindow.Required.Open();
        MainCanvas.Required.SceneObject.SetActive(false);
        // Yaw 180 looks towards falling Z, so whatever is in front of the eye has a smaller Z than
        // the eye.
        Camera.Main!.Transform.SetPose(OnGround(eye with { Y = 0 }) + new Vector3(0, eye.Y, 0), Angles.FromEuler(pitch, 180));
    }

    /// <summary>
    /// A square and not a circle: a reach of 6 can give a corner about 8.5 from the middle.
    /// </summary>
    private static Vector3 AnyPlace(float reach) => OnGround(new Vector3(Dice.Float(-reach, reach), 0, Dice.Float(-reach, reach)));

    /// <param name="place">Seen from the middle.</param>
    private static Vector3 OnGround(Vector3 place)
    {
        place += new Vector3(middle.X, 0, middle.Y);
        return place with { Y = Scenes.FindFirst<Terrain>()!.HeightAt(place) };
    }

    /// <summary>Lets the creatures in and gives them somewhere to go.</summary>
    private sealed class Shepherd(IReadOnlyList<Species> kinds) : Component
    {
        private readonly List<Npc> flock = [];

        protected override void OnStart()
        {
            if (kinds.Count == 1)
            {
                Pass(kinds[0]);
                return;
            }
            OpenTheSea(new Vector3(0, 4.7f, 14), pitch: 6);
            flock.AddRange(kinds.Select(static kind => Newcomer.Add(kind.Id, AnyPlace(6))));
        }

        /// <summary>They come by in a hurry, one close to the eye and two behind it.</summary>
        private void Pass(Species kind)
        {
            const float Height = 2.6f;
            // Longer ones need more room.
            float size = float.Lerp(0.35f, 1, kind.Length / WildKinds.Shark.Length);
            // A kind as long as the shark has size 1 and is seen from (0, 2.2, 7); at size 0.4 the
            // eye moves in to (-1.26, 2.44, 3.52).
            OpenTheSea(new Vector3(-2.1f + (2.1f * size), Height - (0.4f * size), 1.2f + (5.8f * size)), pitch: -1);
            foreach (var behind in new[] { Vector2.Zero, new(-4, -6), new(10, -13) })
            {
                var place = new Vector3(-5.5f + (behind.X * size), 0, -2.5f + (behind.Y * size));
                var npc = Newcomer.Add(kind.Id, OnGround(place));
                npc.Transform.Rotation = Angles.FromEuler(0, 42);
                Send(npc, OnGround(place + (npc.Transform.Forward * 14)), isInHurry: true);
                // Must follow Send, which picks a random target height. Setting the current height
                // as well spares them a climb, so they start out just above the height of the eye.
                npc.NavAgent.TargetGroundOffset = npc.NavAgent.CurGroundOffset = Height;
                flock.Add(npc);
            }
        }

        protected override void OnUpdate()
        {
            foreach (var npc in flock)
            {
                // The roll makes one that has arrived linger for about a second on average,
                // whatever the frame rate: at a Delta of 1/60 it leaves with a chance of 1 in 60
                // per frame.
                if (!npc.NavAgent.HasArrived || Dice.Float(0, 1) > Time.Delta) { continue; }
                Send(npc, AnyPlace(kinds.Count == 1 ? 6 : 9), isInHurry: Dice.Int(0, 2) == 0);
            }
        }

        private static void Send(Npc npc, Vector3 place, bool isInHurry)
        {
            npc.NavAgent.Speed = isInHurry ? npc.SpeedMaximum : npc.SpeedMinimum;
            npc.NavAgent.Acceleration = npc.Acceleration;
            npc.NavAgent.AngularSpeed = isInHurry ? npc.RotationSpeedFight : npc.RotationSpeed;
            npc.NavAgent.TargetGroundOffset = Dice.Float(npc.NavAgent.GroundOffsetRange.min, npc.NavAgent.GroundOffsetRange.max);
            npc.NavAgent.SetDestination(place, asyncPathCalculation: true, samplePosition: true);
        }
    }

    /// <summary>Two that do not like each other, until one is left.</summary>
    private sealed class Duel(Species first, Species second) : Component
    {
        private Npc[] fighters = null!;

        protected override void OnStart()
        {
            OpenTheSea(new Vector3(0, 2, 2.2f), pitch: -1);
            // The second one is nearer to the eye: so one sees the first one's face.
            fighters = [Newcomer.Add(first.Id, OnGround(new Vector3(-2.6f, 0, -1.4f))), Newcomer.Add(second.Id, OnGround(new Vector3(2.6f, 0, -0.4f)))];
            fighters[0].Transform.Rotation = Angles.FromEuler(0, 90);
            fighters[1].Transform.Rotation = Angles.FromEuler(0, -90);
        }

        protected override void OnUpdate()
        {
            // Each is npc once and enemy once per frame, so one routine steers both.
            Fight(fighters[0], fighters[1]);
            Fight(fighters[1], fighters[0]);
        }

        private static void Fight(Npc npc, Npc enemy)
        {
            if (npc.NpcModel.combat.damageTaker.CurLifeState == EntityLifeState.Destroyed) { npc.Despawn(withDestroy: true); }
            if (npc.AnimatorController.IsControlsDisabled) { return; }
            var target = enemy.NpcModel.combat.damageTaker;
            npc.NpcModel.combat.combatTarget = target;
            npc.NavAgent.Speed = npc.SpeedMaximum;
            npc.NavAgent.Acceleration = npc.Acceleration;
            npc.NavAgent.AngularSpeed = npc.RotationSpeedFight;
            // Distance is measured between centres, so both radii count: with 0.5 and 0.7 and an
            // attack range of 1, blows begin at 2.2.
            float reach = npc.NavAgent.Radius + enemy.NavAgent.Radius + NpcManager.Required.npcCombatConfig.attackRange;
            if (Vector3.Distance(npc.Transform.Position, enemy.Transform.Position) > reach)
            {
                npc.NavAgent.SetDestination(enemy.Transform.Position, asyncPathCalculation: true, samplePosition: true);
                return;
            }
            // Within reach the path is dropped, or the agent would go on to its last destination
            // while it turns to strike.
            npc.NavAgent.Stop(withResetPath: true);
            npc.NavAgent.RotateToward(enemy.Transform.Position, Time.Delta);
            if (target.IsAlive) { npc.DamageDealer.Attack(target, npc.NpcModel.combat.damageDealer, DamageType.Physical); }
        }
    }

    /// <summary>Each kind alive and, beside it, beaten: seen from in front and from behind. All are shown as large as each other.</summary>
    private sealed class Battlefield(bool areChampions) : Component
    {
        /// <summary>
        /// Three creatures to a kind, so six columns put two kinds in each row.
        /// </summary>
        private const int Columns = 6;
        private const float Distance = 4.6f, Width = 1.5f, Height = 0.92f;

        private readonly List<Npc> all = [];
        private float end;

        protected override void OnStart()
        {
            GameWindow.Required.Open();
            MainCanvas.Required.SceneObject.SetActive(false);
            foreach (var kind in Cast.Wild)
            {
                for (int i = 0; i < 3; i++)
                {
                    var npc = Newcomer.Add(kind.Id, OnGround(default));
                    npc.FindInChildren<CreatureBody>()!.IsChampion = areChampions;
                    all.Add(npc);
                }
            }
            end = Time.Now + 2;
        }

        protected override void OnLateUpdate()
        {
            var eye = Camera.Main!.Transform;
            for (int i = 0; i < all.Count; i++)
            {
                // The first of each three lives on; the other two are killed here, and once dead
                // they no longer pass the IsAlive test.
                if (i % 3 > 0 && all[i].NpcModel.combat.damageTaker.IsAlive) { all[i].DamageTaker.Die(); }
                // Only the graphic is set before the eye, anew in each late update; the creature's
                // own transform is left alone, as all were added at one spot. Column 0 lies at
                // -3.75, column 5 at 3.75, and the top row at 1.84.
                var graphic = all[i].GraphicGo.Transform;
                graphic.SetPose(
                    eye.ToWorld(new Vector3(((i % Columns) - ((Columns - 1) / 2f)) * Width, (2 - (i / Columns)) * Height, Distance)),
                    Angles.FromEuler(0, eye.Yaw + (i % 3 == 2 ? 50 : 130)));
                // Brings the diagonal of the mesh's bounds to 1.35, whatever the kind's own size.
                graphic.LocalScale = new Vector3(Width * 0.9f / all[i].MeshRenderer.LocalBounds.Size.Length());
            }
            // Time runs for two seconds after the start, then the picture stands still.
            if (Time.Now > end) { Time.Scale = 0; }
        }
    }
}
