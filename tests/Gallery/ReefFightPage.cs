/*
 * Registers scenes in which the player fights a summoned enemy until a chosen moment, when time is
 * stopped for a picture. A Moment runs the script Fight.Act by the second, while Fight.OnUpdate
 * runs each frame, keeps both sides alive, attacks and tests for the moment. The two meet in the
 * squad field, which Act fills and OnUpdate waits for.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Interface;
using Shoalkin.Game.Tests;

namespace Shoalkin.Gallery;

/// <summary>The player bites back in the real reef, and the picture stops at a moment that is too short to be looked at.</summary>
internal static class ReefFightPage
{
    /// <summary>An open place, and one before a wall of the canyon.</summary>
    private static readonly (Vector3 Place, float Yaw) sand = (new(22, 60, -108), 0), canyon = (new(179, 41, -100.8f), 66);

    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        foreach (string kind in new[] { "Moray", "Shark", "Turtle", "Octopus", "Sawfish" })
        {
            string name = $"reef-fight-{kind.ToLowerInvariant()}";
            // A warning is caught late, past 0.6 of its progress, and only at a strength of
            // exactly 1.
            Add($"{name}-warning", kind, children: 0, static enemy => enemy.SceneObject.Get<Threat>() is { Strength: 1 } threat && threat.Progress > 0.6f);
            Add($"{name}-bitten", kind, children: 0, static enemy => Bitten.Since(enemy) > 0);
        }
        foreach (string kind in new[] { "Triggerfish", "Turtle", "Barracuda", "Octopus", "Sawfish" })
        {
            // Each in its own way, the way that its champion begins with.
            Add($"reef-fight-champion-{kind.ToLowerInvariant()}", kind, children: 0, static enemy => enemy.DamageDealer is { Blow: not null, Warning: > 0.7f }, isChampion: true);
        }
        // A condition that is always false never stops time, so this scene and the next one keep
        // running.
        Add("reef-fight-dead", "Bannerfish", children: 0, static _ => false, isKilling: true);
        Add("reef-fight-family", "Shark", children: 4, static _ => false);
        Add("reef-fight-wall", "Shark", children: 0, static _ => false, wayOut: KeyCode.S);
        // The enemy is summoned 3 away and W is pressed at second 4; the picture stops once the
        // gap exceeds 5.
        Add("reef-fight-hunted", "Shark", children: 0, static enemy => Vector3.Distance(enemy.Transform.Position, PlayerSpawner.Player!.Transform.Position) > 5, wayOut: KeyCode.W);

        void Add(string name, string kind, int children, Func<Npc, bool> isMoment, KeyCode? wayOut = null, bool isKilling = false, bool isChampion = false) => scenes.Add(name, _ =>
        {
            // Made when the scene is built, not when it is registered, so each build gets a Fight
            // with no squad yet. The same object serves as script and as component.
            var fight = new Fight(kind, children, isMoment, wayOut, isKilling, isChampion);
            new SceneObject("Moment").Add(new Moment(GameScenes.Main, fight.Act, "English"));
            new SceneObject("Fight").Add(fight);
        });
    }

    /// <summary>
    /// Remembers a single health value between calls, so it must be asked about one enemy and on
    /// each frame.
    /// </summary>
    private static class Bitten
    {
        private static float health, moment;

        /// <summary>Seconds since its health last fell; none while it has not.</summary>
        public static float Since(Npc enemy)
        {
            float now = enemy.DamageTaker.CurHealth;
            // Health starts at 0, so the first call never counts as a fall. When it drops from 80
            // to 65, the result is still 0 in that frame and becomes positive in the next.
            if (now < health) { moment = Time.Now; }
            health = now;
            return moment == 0 ? 0 : Time.Now - moment;
        }
    }

    private sealed class Fight(string kind, int children, Func<Npc, bool> isMoment, KeyCode? wayOut, bool isKilling, bool isChampion) : Component
    {
        /// <summary>
        /// Null until second 2, which also keeps OnUpdate from reaching for the player before then.
        /// </summary>
        private SquadModel? squad;

        private static Player Player => PlayerSpawner.Player!;

        /// <summary>
        /// Each step relies on those before it: place the player at 1, summon at 2, kill at 3,
        /// press the key at 4. The Barracuda champion scene also moves the player 7 back at seconds
        /// 4, 7, 10 and so on.
        /// </summary>
        public void Act(int second)
        {
            if (second == 1)
            {
                // Out of its cave.
                var (place, yaw) = wayOut == KeyCode.S ? canyon : sand;
                Player.Movement.TeleportAndGround(place, Angles.FromEuler(0, yaw));
                Player.Graphic.UpdateTransformInstantly();
                Player.PersonCamera.Teleport();
                for (int i = 0; i < children; i++) { ProjectContext.Container!.Resolve<FamilyMemberModelFactory>().Create(Player.PlayerModel, FamilyMemberScheme.AdultChild); }
            }
            if (second == 2)
            {
                squad = LoneEnemy.Summon(kind, Player.Transform.Position + (Player.Movement.Forward * 3));
                // The scheme is replaced by a changed copy, for each member.
                if (isChampion) { squad.members.ForEach(static member => member.scheme = member.scheme with { rank = NpcRank.MiniBoss }); }
            }
            // One lies among the living.
            if (second == 3 && isKilling) { Scenes.FindAll<Npc>().Find(npc => npc.NpcModel == squad!.members[0])!.DamageTaker.Die(); }
            // Who keeps away from a hunter is shot at.
            if (second > 3 && second % 3 == 1 && isChampion && kind == "Barracuda") { Player.Movement.Teleport(Player.Transform.Position - (Player.Movement.Forward * 7), Player.Transform.Rotation); }
            // With its back to the wall, or with the hunter at its tail.
            if (second == 4 && wayOut is { } key) { Keys.Press(key); }
            // The condition of this scene is always false, so the clock stops it instead.
            if (second == 6 && wayOut == KeyCode.S) { Time.Scale = 0; }
        }

        protected override void OnUpdate()
        {
            // Once time stands still nothing may attack or heal any more, or the picture would
            // change.
            if (squad is null || Time.Scale == 0) { return; }
            var health = Player.DamageTaker.DamageTakerModel;
            health.CurHealth = health.MaxHealth;
            if (Scenes.FindAll<Npc>().Find(npc => squad.members.Contains(npc.NpcModel)) is not { } enemy) { return; }
            // With a maximum of 100, the enemy is healed at 49 but not at 50. It stays alive while
            // the moment is awaited, yet its health can still fall visibly.
            if (enemy.DamageTaker.CurHealth < enemy.DamageTaker.MaxHealth / 2) { enemy.DamageTaker.CurHealth = enemy.DamageTaker.MaxHealth; }
            // Without a way out the player attacks in each frame. With one, it bites only until
            // combat has begun, and then leaves it to the pressed key.
            if (wayOut is null || !Player.PlayerModel.combat.IsInCombat) { Tovik.Input.OnAttack(); }
            if (isMoment(enemy)) { Time.Scale = 0; }
        }
    }
}
