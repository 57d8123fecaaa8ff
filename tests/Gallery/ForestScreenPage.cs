using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Gallery;

/// <summary>The screen of the forest at moments that take a while to come by when playing.</summary>
internal static class ForestScreenPage
{
    private static readonly Dictionary<string, Action<int>> moments = new()
    {
        ["hunt"] = Hunt,
        ["magic"] = static second =>
        {
            if (second == 1) { Wolf.SpellController.Spells.ForEach(static spell => spell.LevelUp(2, ResourceOrigin.Other)); }
            if (second == 4) { EffectWindow.Instance.OpenBySpell(Wolf.SpellController.Spells[0], isOpeningByPlayer: true); }
        },
        ["beaten"] = second =>
        {
            if (second == 1) { Hurt(1000); }
        },
        ["death"] = second =>
        {
            if (second == 1) { Wolf.DamageTaker.Die(withAnimation: false); }
        },
    };

    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        foreach (var (name, act) in moments)
        {
            foreach (string language in Texts.Languages)
            {
                string suffix = language == "English" ? "" : $"-{language.ToLowerInvariant()}";
                scenes.Add($"forest-{name}{suffix}", _ => new SceneObject("Moment").Add(new Moment(act, language)));
            }
        }
    }

    /// <summary>Goes up to whoever is nearest, and bites.</summary>
    private static void Hunt(int second)
    {
        if (second == 1)
        {
            var home = HabitatArea_Legacy.Instances.MinBy(static area => Vector3.DistanceSquared(area.Transform.Position, Wolf.Transform.Position))!;
            Wolf.Movement.Teleport(home.Transform.Position, Quaternion.Identity);
        }
        if (second == 3)
        {
            var prey = EnemySpawner_Legacy.Instance.SpawnedNPCs.MinBy(static npc => Vector3.DistanceSquared(npc.Transform.Position, Wolf.Transform.Position))!;
            var way = (Wolf.Transform.Position - prey.Transform.Position).Normalized() * 1.8f;
            Wolf.Movement.TeleportAndGround(prey.Transform.Position + way + new Vector3(0, 3, 0), Angles.Look(-way with { Y = 0 }));
            Wolf.Graphic.UpdateTransformInstantly();
            Wolf.PersonCamera.Teleport();
        }
        if (second > 3) { Tovik.Input.OnAttack(); }
    }

    private static void Hurt(float damage) =>
        Wolf.DamageTaker.TakeDamage(DamageTaker_Legacy.DamageCause.LoseHealth, DamageTaker_Legacy.DamageTypes.None, damage, null);

    /// <summary>Begins as soon as the wolf is in the forest, and goes on once a second.</summary>
    private sealed class Moment(Action<int> act, string language) : Component
    {
        private float nextSecond;
        private int second;

        protected override void OnStart()
        {
            GameScenes.Register();
            Scenes.Active = Scenes.Load(GameScenes.Forest);
        }

        protected override void OnUpdate()
        {
            if (!PlayerSpawner_Legacy.IsPlayerSpawned || Time.Now < nextSecond) { return; }
            Texts.Language = language;
            nextSecond = Time.Now + 1;
            act(second++);
        }
    }
}
