/*
 * Measures how far the view turns of itself in a fight, and how often a large enemy covers the
 * player's fish. View gathers the turning, and Judge holds its sums against the limits. The fish's
 * test calls Note by hand after each frame, while the wolf's test puts View on a scene object,
 * whose OnLateUpdate calls it. Watch likewise counts pictures as a component, for the test with
 * champions.
 */
using System.Linq;
using Shoalkin.Engine.Graphics;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>
/// Somebody fights one squad after another and presses nothing but the keys to bite and to go ahead. The view is the player's:
/// what turns it then was not asked for. Prints by how much: ./test --filter ViewInFights --logger "console;verbosity=detailed"
/// </summary>
public class ViewInFightsTests(ITestOutputHelper output) : ReefDuelTest
{
    private const float FrameTime = 1 / 30f;

    [Theory]
    [InlineData("Bannerfish")]
    [InlineData("Barracuda")]
    [InlineData("Shark")]
    [InlineData("Turtle")]
    [InlineData("Moray")]
    public void The_sea_does_not_whirl_round_the_fish(string kind)
    {
        var view = new View();
        for (int seed = 1; seed <= 6; seed++)
        {
            var enemies = Meet(kind, isChampion: false, children: 2, level: 10, seed);
            // Forgets the last heading, so the jump of the camera to a new fight is not taken for
            // a turn.
            view.Note(opponent: null);
            for (float time = 0; time < 60 && enemies.Count > 0; time += FrameTime)
            {
                // Health is filled up each frame, so that the fight goes on until the enemies are
                // gone or 60 s are over.
                Player.combat.damageTaker.CurHealth = Player.combat.damageTaker.MaxHealth;
                var nearest = enemies.MinBy(static npc => Vector3.DistanceSquared(npc.movement.Position, Player.movement.Position))!;
                var push = PlayerSpawner.Player!.Movement.PushTowards(nearest.movement.Position - Player.movement.Position);
                // Before combat it swims wherever the nearest enemy is. In combat it goes straight
                // ahead or not at all: a push of (0.5, 0.8) becomes (0, 1), and one of (0.8, 0.5)
                // becomes none. Thus no sideways key accounts for a turn.
                Tovik.Input.MoveInput = !Player.combat.IsInCombat ? push : push.Y > 0.7f ? Vector2.UnitY : Vector2.Zero;
                Tovik.Input.OnAttack();
                Frames(1, FrameTime);
                view.Note(Player.combat.IsInCombat ? PlayerSpawner.Player.OpponentPosition : null);
                // Must come last: the loop's condition then sees an empty list before MinBy would
                // have to choose from it.
                enemies.RemoveAll(static npc => npc.combat.damageTaker.CurLifeState != EntityLifeState.Active);
            }
        }
        Judge(view);
    }

    [Fact]
    public void The_forest_does_not_whirl_round_the_wolf()
    {
        var duel = new WolfDuel(level: 10);
        var view = new SceneObject("View").Add<View>();
        for (int seed = 1; seed <= 12; seed++) { duel.Fight(WolfFighter.Manner.Press, seed, isMighty: seed % 2 == 0); }
        Judge(view);
    }

    /// <summary>It darts past a champion at each blow, which then is between it and the camera.</summary>
    [Theory]
    [InlineData("Anglerfish", 0.15f)]
    [InlineData("Octopus", 0.25f)]
    [InlineData("Shark", 0.3f)]
    public void A_large_enemy_seldom_hides_the_players_fish(string kind, float most)
    {
        var champion = Meet(kind, isChampion: true, children: 0, level: 20, seed: 1).MaxBy(static npc => npc.combat.damageTaker.MaxHealth)!;
        var duel = new Sparring(Model, champion, frames: 2400);
        var watch = new SceneObject("Watch").Add(new Watch { Enemy = duel.Body.MeshRenderer });
        // The work is done in the condition. The side changes after each blow, so the fish passes
        // now on the right, now on the left, until AwaitBlow returns null.
        for (int side = 1; duel.AwaitBlow(0.35f, () => new Vector2(side, 0.6f)) is not null; side = -side) { }
        output.WriteLine($"It is hidden in {watch.Hidden} of {watch.All} pictures.");
        // Comes before the share, which would otherwise rest on few pictures or on a division by
        // zero.
        Assert.InRange(watch.All, 2000, 2400);
        Assert.InRange(watch.Hidden / (float)watch.All, 0, most);
    }

    private void Judge(View view)
    {
        output.WriteLine($"In {view.Seconds:0} s the view turns by {view.Largest:0} degrees on end and by {view.Fastest:0} in a second at most. The enemy is in the picture for {view.SecondsSeen / view.Seconds:P0}.");
        Assert.InRange(view.Seconds, 60, 1000);
        // At 30 frames a second, 42 degrees per second are 1.4 degrees from one frame to the next.
        Assert.InRange(view.Fastest, 0, 42);
        Assert.InRange(view.Largest, 0, 75);
        Assert.InRange(view.SecondsSeen / view.Seconds, 0.9f, 1);
    }

    private sealed class Watch : Component
    {
        public required SkinnedMeshRenderer Enemy { get; init; }

        public int All { get; private set; }

        public int Hidden { get; private set; }

        protected override void OnLateUpdate()
        {
            if (!Player.combat.IsInCombat) { return; }
            All++;
            if (Sight.IsBehind(PlayerSpawner.Player!.MeshRenderer!, Enemy)) { Hidden++; }
        }
    }

    private sealed class View : Component
    {
        /// <summary>Degrees per second. Who turns more slowly has come to rest.</summary>
        private const float Rest = 3;

        /// <summary>
        /// Heading at the call before. Null at the start of a fight, whose first step is therefore
        /// 0.
        /// </summary>
        private float? last;
        /// <summary>
        /// Degrees since the view last rested, with their sign, so that turning back takes away
        /// from it.
        /// </summary>
        private float turned;

        public float Seconds { get; private set; }

        public float SecondsSeen { get; private set; }

        public float Fastest { get; private set; }

        public float Largest { get; private set; }

        /// <param name="opponent">Its place. None while nobody fights.</param>
        public void Note(Vector3? opponent)
        {
            float yaw = Angles.HeadingOf(Camera.Main!.Transform.Forward);
            float step = opponent is null || last is null ? 0 : Angles.Delta(last.Value, yaw);
            last = opponent is null ? null : yaw;
            float speed = MathF.Abs(step) / FrameTime;
            // Rest is 0.1 degrees a frame. Steps of 2, 2 and -1 leave 3 here and 4 in Largest; a
            // step of 0.05 then sets this to 0.
            turned = speed < Rest ? 0 : turned + step;
            (Fastest, Largest) = (MathF.Max(Fastest, speed), MathF.Max(Largest, MathF.Abs(turned)));
            if (opponent is not { } place) { return; }
            Seconds += FrameTime;
            if (Tovik.CameraUtils.IsInPicture(place)) { SecondsSeen += FrameTime; }
        }

        protected override void OnLateUpdate()
        {
            // Straight ahead or no key at all leaves the view to itself. Any push sideways or
            // backwards, such as (0.3, 1), counts as steering, and Note then gets null and begins
            // anew.
            bool isSteered = Tovik.Input.MoveInput is not { X: 0, Y: >= 0 };
            Note(!isSteered && PlayerSpawner_Legacy.Player is { DamageDealer.IsInCombat: true } wolf ? wolf.OpponentPosition : null);
        }
    }
}
