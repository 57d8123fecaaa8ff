using Shoalkin.Content;
using Shoalkin.Game.Tests;

namespace Shoalkin.Gallery;

/// <summary>Effects on creatures in the reef, again and again: each alone, or all next to each other.</summary>
internal static class EffectPage
{
    private static readonly Template[] blows =
        [Effects.Hit, Effects.PlayerHurt, Effects.Critical, Effects.NpcCritical, Effects.StealthHit, Effects.StealthCritical, Effects.InstantKill, Effects.Stun];

    private static readonly Template[] life = [Effects.LevelUp, Effects.Fed, Effects.Pain, Effects.Return, Effects.Death, Effects.TalentsLearned[0].vfxTemplate, Effects.TalentsLearned[2].vfxTemplate];

    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        scenes.Add("effects-fight", _ => Build("garden", blows));
        scenes.Add("effects-fight-sand", _ => Build("sand", blows));
        scenes.Add("effects-life", _ => Build("garden", life));
        scenes.Add("effects-game", _ => BuildFight());
    }

    private static void Build(string place, Template[] templates)
    {
        PlaceViews.Build(place);
        Effects.RegisterTags();
        Effects.AddPool();
        new SceneObject("Stage").Add(new Stage(templates));
    }

    /// <summary>The player among enemies on the sand, as it is played.</summary>
    private static void BuildFight()
    {
        MainScene.BuildRules();
        MainScene.BuildPlace();
        PlayerBody.AddSpawner();
        FoodKinds.AddMeatSpawner();
        new SceneObject("Arena").Add<Arena>();
    }

    private sealed class Arena : Component
    {
        private readonly List<Npc> enemies = [];
        private float untilNext = 1;

        protected override void OnStart()
        {
            // The game begins in its menu, which stands still.
            GameWindow.Instance.Open();
            PlayerSpawner.Instance.Spawn();
        }

        protected override void OnUpdate()
        {
            var player = PlayerSpawner.Player!;
            if (enemies.Count == 0)
            {
                var place = new Vector3(22, 0, -108);
                place.Y = Scenes.FindFirst<Terrain>()!.HeightAt(place) + 1.5f;
                player.Movement.Teleport(place, Quaternion.Identity);
                player.PersonCamera.Teleport();
                enemies.Add(Newcomer.Add("Turtle", place + new Vector3(0, 0, 2.6f)));
            }
            untilNext -= Time.Delta;
            if (untilNext > 0) { return; }
            untilNext = 1;
            var health = player.DamageTaker.DamageTakerModel;
            health.CurHealth = health.MaxHealth;
            var prey = enemies[0].NpcModel.combat;
            prey.damageTaker.CurHealth = prey.damageTaker.MaxHealth;
            Time.Scale = 0.3f;
            player.DamageDealer.Attack(prey.damageTaker, player.DamageDealer.DamageDealerModel, DamageType.Physical);
            foreach (var enemy in enemies) { enemy.DamageDealer.Attack(health, enemy.NpcModel.combat.damageDealer, DamageType.Physical); }
        }
    }

    private sealed class Stage(Template[] templates) : Component
    {
        private const float Interval = 1.5f;

        private readonly List<VFXTarget> bodies = [];
        private VFXTarget sender = null!;
        private VFXEffect?[] playing = [];
        private float untilNext = 0.5f;

        protected override void OnStart()
        {
            // Blows are over before one has seen them.
            Time.Scale = 0.2f;
            var eye = Camera.Main!.Transform;
            sender = eye.SceneObject.Add<VFXTarget>();
            playing = new VFXEffect?[templates.Length];
            int columns = Math.Min(templates.Length, 4);
            for (int i = 0; i < templates.Length; i++)
            {
                var place = new Vector3(((i % columns) - ((columns - 1) / 2f)) * 2.5f, 1.1f - (i / columns * 2.2f), 6.5f);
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
                if (playing[i] is not { IsPlaying: true }) { playing[i] = bodies[i].Apply(templates[i], sender); }
            }
        }
    }
}
