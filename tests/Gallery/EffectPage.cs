/*
 * Registers scenes that repeat visual effects, either on posed creatures or inside the running
 * game. Build sets up a place and a Stage, which makes one body for each template and starts its
 * effect again whenever it has ended. BuildGame assembles the real game and adds a Play, which
 * spawns the player and then calls Begin once and Act at intervals; Arena and Table fill in those
 * two steps. BuildApart stands alone and checks the drawing order of see-through things.
 */
using Shoalkin.Content;
using Shoalkin.Game.Tests;

namespace Shoalkin.Gallery;

/// <summary>Effects on creatures in the reef, again and again: each alone, or all next to each other.</summary>
internal static class EffectPage
{
    /// <summary>
    /// The order matters: Stage derives both the place and the kind of creature from the index.
    /// </summary>
    private static readonly Template[] blows =
        [Effects.Hit, Effects.PlayerHurt, Effects.Critical, Effects.NpcCritical, Effects.StealthHit, Effects.StealthCritical, Effects.InstantKill, Effects.Stun];

    private static readonly Template[] life = [Effects.LevelUp, Effects.Fed, Effects.Pain, Effects.Return, Effects.Death, Effects.TalentsLearned[0].vfxTemplate, Effects.TalentsLearned[2].vfxTemplate];

    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        scenes.Add("effects-fight", _ => Build("garden", blows));
        scenes.Add("effects-fight-sand", _ => Build("sand", blows));
        scenes.Add("effects-life", _ => Build("garden", life));
        scenes.Add("effects-apart", _ => BuildApart());
        scenes.Add("effects-game", _ => BuildGame(new Arena()));
        scenes.Add("effects-meal", _ =>
        {
            BuildGame(new Table());
            // Table.Begin looks for this spawner and relies on finding it, so it must be in the
            // scene by the time the play starts.
            FoodKinds.AddSpawner();
        });
    }

    private static void Build(string place, Template[] templates)
    {
        PlaceViews.Build(place);
        Effects.RegisterTags();
        Effects.AddPool();
        new SceneObject("Stage").Add(new Stage(templates));
    }

    /// <summary>Red, green and blue from left to right, and from the farthest to the nearest: each must be drawn where it is, in its own colour.</summary>
    private static void BuildApart()
    {
        new SceneObject("Camera").Add<Camera>();
        AddCloud(new Vector3(-3, 0, 8), new Color(1, 0, 0));
        AddCloud(new Vector3(0, 0, 7), new Color(0, 1, 0));
        // The nearest of the three is a line, so the order is tested between different renderers
        // and not only among particles. PositionCount has to be set before the points are.
        var line = new SceneObject("Line").Add(new LineRenderer { Material = new Material { Shading = Shading.Unlit, Blend = Blend.Fade }, StartWidth = 1, EndWidth = 1, StartColor = new Color(0, 0, 1), EndColor = new Color(0, 0, 1), PositionCount = 2 });
        line.SetPosition(0, new Vector3(2.2f, -0.5f, 6));
        line.SetPosition(1, new Vector3(2.2f, 0.5f, 6));
    }

    /// <summary>
    /// A single burst of five at time 0, with no speed and a very long life, leaves the particles
    /// standing on one spot.
    /// </summary>
    private static void AddCloud(Vector3 place, Color color) =>
        new SceneObject("Cloud") { Transform = { Position = place } }.Add(new ParticleSystem
        {
            Material = new Material { Shading = Shading.Unlit, Blend = Blend.Fade },
            Color = color,
            Size = 1,
            Speed = 0,
            Lifetime = 1000,
            Rate = 0,
            Bursts = [new Burst(0, 5)],
            PlaysOnEnable = true,
        });

    private static void BuildGame(Play play)
    {
        MainScene.BuildRules();
        MainScene.BuildPlace();
        PlayerBody.AddSpawner();
        FoodKinds.AddMeatSpawner();
        new SceneObject("Play").Add(play);
    }

    /// <summary>The player on the sand, in the real game.</summary>
    private abstract class Play : Component
    {
        /// <summary>
        /// Gives the game three seconds to settle before the first act.
        /// </summary>
        private float untilNext = 3;

        /// <summary>
        /// Can be used only after OnStart has spawned the player; before that there is nothing
        /// behind it.
        /// </summary>
        protected static Player Player => PlayerSpawner.Player!;

        protected override void OnStart()
        {
            // The game begins in its menu, which stands still.
            GameWindow.Required.Open();
            // The order counts: the player must exist before being moved, and the camera is moved
            // after the player. Begin comes last, so it can rely on both.
            PlayerSpawner.Required.Spawn();
            var place = new Vector3(22, 0, -108);
            // The height is read from the terrain at this spot, so the player starts 1.5 above the
            // ground wherever the spot is moved.
            place.Y = Scenes.FindFirst<Terrain>()!.HeightAt(place) + 1.5f;
            Player.Movement.Teleport(place, Quaternion.Identity);
            Player.PersonCamera.Teleport();
            Begin(place);
        }

        protected override void OnUpdate()
        {
            untilNext -= Time.Delta;
            if (untilNext > 0) { return; }
            untilNext = 1;
            // Slow motion starts with the first act and is set again at each one; until then the
            // game keeps its own pace.
            Time.Scale = 0.3f;
            Act();
        }

        protected abstract void Begin(Vector3 place);

        /// <summary>Called once a second.</summary>
        protected abstract void Act();
    }

    /// <summary>A fight that nobody wins.</summary>
    private sealed class Arena : Play
    {
        private NpcCombatModel enemy = null!;
        private DamageDealer dealer = null!;

        protected override void Begin(Vector3 place)
        {
            // The turtle stands 2.6 along z, straight ahead of a player who was placed without any
            // rotation.
            var turtle = Newcomer.Add("Turtle", place + new Vector3(0, 0, 2.6f));
            (enemy, dealer) = (turtle.NpcModel.combat, turtle.DamageDealer);
        }

        protected override void Act()
        {
            var health = Player.DamageTaker.DamageTakerModel;
            // Both sides are healed before the blows, so damage does not add up from one act to
            // the next.
            health.CurHealth = health.MaxHealth;
            enemy.damageTaker.CurHealth = enemy.damageTaker.MaxHealth;
            Player.DamageDealer.Attack(enemy.damageTaker, Player.DamageDealer.DamageDealerModel, DamageType.Physical);
            dealer.Attack(health, enemy.damageDealer, DamageType.Physical);
        }
    }

    private sealed class Table : Play
    {
        protected override void Begin(Vector3 place)
        {
            // Takes back the 1.5 that was added above the ground, so the point lies at ground
            // height, a little ahead of the player and to one side.
            var point = new SceneObject("Point") { Transform = { Position = place + new Vector3(1, -1.5f, 1.2f), LocalScale = Vector3.Zero } };
            point.Add<FoodSpawnPoint>();
            var spawner = Scenes.FindFirst<FoodSpawner>()!;
            spawner.Initialize();
            spawner.SpawnToMaximum();
        }

        /// <summary>
        /// Calls the handler for the eat key, so the meal takes the same way as a player's own.
        /// </summary>
        protected override void Act() => Tovik.Input.OnEat();
    }

    private sealed class Stage(Template[] templates) : Component
    {
        private const float Interval = 1.5f;

        private readonly List<VFXTarget> bodies = [];
        private VFXTarget sender = null!;
        /// <summary>
        /// Runs parallel to templates and bodies: one index means the same effect in all three.
        /// </summary>
        private VFXEffect?[] playing = [];
        private float untilNext = 0.5f;

        protected override void OnStart()
        {
            // Blows are over before one has seen them.
            Time.Scale = 0.2f;
            var eye = Camera.Main!.Transform;
            // The camera itself acts as the sender, so the effects come from the viewer's side.
            sender = eye.SceneObject.Add<VFXTarget>();
            playing = new VFXEffect?[templates.Length];
            int columns = Math.Min(templates.Length, 4);
            for (int i = 0; i < templates.Length; i++)
            {
                // At most four in a row. Index 5 is column 1 of the second row: x -1.25, y -1.1,
                // and 6.5 ahead of the camera.
                var place = new Vector3(((i % columns) - ((columns - 1) / 2f)) * 2.5f, 1.1f - (i / columns * 2.2f), 6.5f);
                // Even places take the first three wild kinds in turn, odd ones the heroes in
                // order. Index 5 is hero 2, and index 6 is wild kind 0 again; eight templates need
                // four heroes.
                var kind = i % 2 == 0 ? Cast.Wild[i / 2 % 3] : Cast.Heroes[i / 2];
                var holder = new SceneObject(templates[i].Name) { Transform = { Position = eye.ToWorld(place), Rotation = Angles.FromEuler(0, 70 + eye.EulerAngles.Y) } };
                using (Lifecycle.Build())
                {
                    CreatureBody.AddTo(holder, kind, CreatureController.Make(kind));
                    bodies.Add(holder.Add<VFXTarget>());
                }
            }
        }

        protected override void OnUpdate()
        {
            untilNext -= Time.Delta;
            if (untilNext > 0) { return; }
            untilNext = Interval;
            for (int i = 0; i < templates.Length; i++)
            {
                // The pattern also matches null, so an effect that has not started yet, or that
                // Apply did not deliver, is tried at the next interval. A long one is left to
                // finish.
                if (playing[i] is not { IsPlaying: true }) { playing[i] = bodies[i].Apply(templates[i], sender); }
            }
        }
    }
}
