/*
 * Stages fights among rocks in the main scene, frame by frame, and counts how often the picture or
 * the movement goes wrong. Three of the tests take a narrow place, let FindRoomAhead choose a free
 * direction, put the player there with GoTo and bring one enemy in front of it; the overhang test
 * looks for its own places with rays. Input is set before a frame is run and the outcome is read
 * after it. The counts add up over the places and are judged at the end, together with the number
 * of samples, so that a run with hardly any fights cannot pass.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>Somebody fights with its back to the rocks, in caves and crevices, and wants to see whom.</summary>
public class FightsAtWallsTests(ITestOutputHelper output) : WorldTest
{
    private const float FrameTime = 1 / 30f;

    /// <summary>Degrees. Whoever looks down from farther up than that sees backs and no fight.</summary>
    private const float Steep = 35;

    /// <summary>Metres from which an enemy is there in a moment.</summary>
    private const float Close = 10;

    /// <summary>
    /// Resolved anew at each use, so it comes from the container that is current then and not from
    /// an earlier test's.
    /// </summary>
    private static PlayerModel Life => ProjectContext.Container!.Resolve<RootModel>().player;

    public enum Manner
    {
        Bite,
        /// <summary>
        /// Takes turns in a cycle of 2.5 seconds: 1.5 of biting, then one of backing off.
        /// </summary>
        BiteAndBackOff,
        BackOff,
    }

    /// <summary>How much each manner is to see is printed: ./test --filter FightsAtWalls --logger "console;verbosity=detailed"</summary>
    [Theory]
    [Seeds(1, Manner.Bite, 0.99f, 0.02f)]
    [Seeds(1, Manner.BiteAndBackOff, 0.99f, 0.02f)]
    [Seeds(1, Manner.BackOff, 0.93f, 0.2f)]
    public void Both_are_in_the_clear_part_of_the_picture(Manner manner, float least, float mostInRock, int seed)
    {
        Dice.Seed(seed);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        var player = PlayerSpawner.Player!;
        // Floats, so that the shares below are not cut down to whole numbers.
        float all = 0, both = 0, steep = 0, inRock = 0;
        var places = ViewInNarrowPlacesTests.FindNarrowPlaces();
        // Whoever backs off has soon got away: it takes some rounds to see much of that.
        for (int next = 0; next < places.Count * 10 && (all < 6000 || next % places.Count > 0); next++)
        {
            // A round of the places is finished once begun, so that they are visited equally
            // often: with 8 places and enough pictures at next = 11, it goes on until next = 16.
            // Ten rounds are the limit.
            var place = places[next % places.Count];
            if (FindRoomAhead(place) is not { } ahead) { continue; }
            GoTo(place, ahead);
            // A new level of the last fight would hold up the next enemy.
            for (int i = 0; i < 45; i++)
            {
                SimplePlayer.TakeTalents();
                Frames(1, FrameTime);
            }
            // Five metres is also the distance for which FindRoomAhead has found the way free.
            var enemy = LoneEnemy.Bring("Shark", place + (ahead * 5));
            for (float time = 0; time < 10; time += FrameTime)
            {
                // Refilled before each frame, so that neither hunger nor wounds add up and end the
                // fight before its ten seconds are over.
                Life.satiety.CurSatiety = Life.satiety.maxSatiety;
                Life.combat.damageTaker.CurHealth = Life.combat.damageTaker.MaxHealth;
                enemy.NpcModel.combat.damageTaker.CurHealth = enemy.NpcModel.combat.damageTaker.MaxHealth;
                SimplePlayer.TakeTalents();
                bool backsOff = manner == Manner.BackOff || (manner == Manner.BiteAndBackOff && time % 2.5f > 1.5f);
                Tovik.Input.MoveInput = backsOff ? -Vector2.UnitY : Vector2.Zero;
                if (!backsOff) { Tovik.Input.OnAttack(); }
                Frames(1, FrameTime);
                // The first 1.5 seconds are left out, so a visit yields some 255 pictures at most,
                // and 6000 take at least 24 visits.
                if (time < 1.5f || !Life.combat.IsInCombat || Vector3.Distance(enemy.NpcModel.movement.Position, Life.movement.Position) > Close) { continue; }
                all++;
                if (IsClear(enemy.MeshRenderer) && IsClear(player.MeshRenderer!)) { both++; }
                if (EulerUtils.ToLowestAngle(Camera.Main!.Transform.EulerAngles.X) > Steep) { steep++; }
                if (Camera.Main!.InRock > 0.1f) { inRock++; }
            }
        }
        string found = $"{manner}: both are seen in {both / all:0.0 %} of {all} pictures, {steep / all:0.0 %} look down steeply, and in {inRock / all:0.0 %} the eye is in a rock.";
        output.WriteLine(found);
        // Fewer than the 6000 at which the loop stops, because the ten rounds may run out before
        // that.
        Assert.True(all > 5000 && both > all * least && steep < all * 0.5f && inRock < all * mostInRock, found);
    }

    /// <summary>It darts off to all sides, rises and sinks, and pulls the view about.</summary>
    [Fact]
    public void Whatever_it_does_in_a_fight_the_fish_is_in_the_picture()
    {
        Dice.Seed(3);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        var player = PlayerSpawner.Player!;
        // Separate from the game's dice: the steering drawn here stays the same however often the
        // game itself draws.
        var random = new Random(3);
        int all = 0, lost = 0;
        foreach (var place in ViewInNarrowPlacesTests.FindNarrowPlaces())
        {
            if (FindRoomAhead(place) is not { } ahead) { continue; }
            GoTo(place, ahead);
            Frames(45, FrameTime);
            LoneEnemy.Bring("Shark", place + (ahead * 5));
            for (int frame = 0; frame < 600; frame++)
            {
                Life.satiety.CurSatiety = Life.satiety.maxSatiety;
                Life.combat.damageTaker.CurHealth = Life.combat.damageTaker.MaxHealth;
                SimplePlayer.TakeTalents();
                if (frame % 50 == 0)
                {
                    // The upper bound is excluded, so each axis gets -1, 0 or 1. Rising and
                    // sinking are drawn apart and may both be on. The input holds for 50 frames.
                    Tovik.Input.MoveInput = new Vector2(random.Next(-1, 2), random.Next(-1, 2));
                    (Tovik.Input.isAscending, Tovik.Input.isDescending) = (random.Next(2) == 0, random.Next(2) == 0);
                }
                if (frame % 45 == 0)
                {
                    // A drag every 45 frames, against 50 for the steering: both change together
                    // only every 450 frames, so the view is pulled at varying moments of a
                    // movement.
                    Pointers.Press(0, new Vector2(640, 450));
                    Pointers.Move(0, new Vector2(random.Next(240, 1040), random.Next(250, 650)));
                }
                // The last drag starts at frame 585 and ends at 588, so no pointer is still down
                // when the next place begins.
                if (frame % 45 == 3) { Pointers.Release(0, new Vector2(640, 450)); }
                Frames(1, FrameTime);
                all++;
                if (!Tovik.CameraUtils.IsInPicture(player.MeshRenderer!.WorldBounds.Center)) { lost++; }
            }
        }
        string found = $"The fish is out of {lost} of {all} pictures.";
        output.WriteLine(found);
        // At 600 pictures a place, this needs at least 17 places with room ahead.
        Assert.True(all > 10_000 && lost == 0, found);
    }

    /// <summary>It backs against the rock until a blow comes, and darts off to one side then.</summary>
    [Theory]
    [Seeds(1, -1)]
    [Seeds(1, 1)]
    public void Whoever_is_pressed_against_a_rock_slips_out_by_darting_off(int side, int seed)
    {
        const float ReactionTime = 0.4f;
        Dice.Seed(seed);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        var player = PlayerSpawner.Player!;
        int all = 0, held = 0, bitten = 0;
        foreach (var place in Enumerable.Repeat(ViewInNarrowPlacesTests.FindNarrowPlaces(), 4).SelectMany(static places => places))
        {
            if (FindRoomAhead(place) is not { } ahead) { continue; }
            GoTo(place, ahead);
            Frames(20, FrameTime);
            var enemy = LoneEnemy.Bring("Turtle", place + (ahead * 4));
            bool wasHit = false;
            // The flag belongs to this round, so a late blow from an earlier enemy does not count
            // here.
            enemy.NpcModel.combat.damageDealer.HitInflicted += (_, _) => wasHit = true;
            float warned = 0;
            var start = Vector3.Zero;
            // Runs until the enemy has had a victim and lets go of it, or for ten seconds if none
            // comes.
            for (float time = 0; time < 10 && (warned == 0 || enemy.DamageDealer.Victim is not null); time += FrameTime)
            {
                Life.combat.damageTaker.CurHealth = Life.combat.damageTaker.MaxHealth;
                var back = (place - (ahead * 0.3f) - Life.movement.Position) with { Y = 0 };
                // Follows the player until the reaction time is over and then stays, marking where
                // the dart began.
                if (warned < ReactionTime) { start = Life.movement.Position; }
                // Until then it pushes towards a point 0.3 m behind the place, and rests within
                // half a metre of it.
                Tovik.Input.MoveInput = warned >= ReactionTime ? new Vector2(side, 0) : back.Length() > 0.5f ? player.Movement.PushTowards(back) : Vector2.Zero;
                Frames(1, FrameTime);
                if (enemy.DamageDealer.Victim is not null) { warned += FrameTime; }
            }
            // Leaves out rounds without an attack, and those that gave less than about half a
            // second for darting off.
            if (warned < ReactionTime + 0.5f) { continue; }
            all++;
            if (wasHit) { bitten++; }
            if (Vector3.Distance(start, Life.movement.Position) < 1.2f) { held++; }
        }
        string found = $"Of {all} {held} were held up by the rock, and {bitten} bitten.";
        output.WriteLine(found);
        Assert.True(all > 40 && held < 3 && bitten < all * 0.3f, found);
    }

    /// <summary>
    /// Puts the player on top of a stone and an enemy on navigable ground beneath it, then counts
    /// the frames in which the enemy's centre is inside rock.
    /// </summary>
    [Fact]
    public void Nobody_rises_into_the_overhang_above_which_the_player_is()
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        var random = new Random(4);
        int all = 0, inRock = 0;
        while (all < 12)
        {
            if (!Physics.CastRay(new Vector3(random.Next(-200, 200), 90, random.Next(-200, 200)), -Vector3.UnitY, 100, Layers.Solid, out var top)) { continue; }
            var above = top.Point + new Vector3(0, 1.5f, 0);
            // Accepts only ground almost straight below and at least 4 m under the top: for a top
            // at height 9, the ground may be at 5 or lower. Other draws are dropped without being
            // counted.
            if (!Navigation.FindNearest(above, 14, out var below) || ((below.Position - above) with { Y = 0 }).Length() > 0.5f || below.Position.Y > top.Point.Y - 4) { continue; }
            all++;
            PlayerSpawner.Player!.Movement.Teleport(above, Quaternion.Identity);
            var enemy = LoneEnemy.Bring("Anglerfish", below.Position);
            for (float time = 0; time < 8; time += FrameTime)
            {
                Life.combat.damageTaker.CurHealth = Life.combat.damageTaker.MaxHealth;
                SimplePlayer.TakeTalents();
                Frames(1, FrameTime);
                // Once the player has slid off the stone, both may touch its edge.
                var place = enemy.NpcModel.movement.Center;
                // Counts frames, not enemies: twelve visits of eight seconds make about 2880, of
                // which ten may be in rock.
                if (Life.movement.Position.Y > place.Y + 1 && IsInRock(place)) { inRock++; }
            }
        }
        // Some brush the edge of the stone as they swim in under it.
        Assert.InRange(inRock, 0, 10);

        // A ray meets no skin from behind: there is rock above, and its underside is not.
        static bool IsInRock(Vector3 place) =>
            !Physics.CastRay(place, Vector3.UnitY, 50, Layers.Solid, out _)
            && Physics.CastRay(place + new Vector3(0, 50, 0), -Vector3.UnitY, 49.8f, Layers.Solid, out _);
    }

    /// <summary>
    /// Moves body, graphic and camera at once, so that the pictures that follow do not show the way
    /// from the last place.
    /// </summary>
    private static void GoTo(Vector3 place, Vector3 ahead)
    {
        var player = PlayerSpawner.Player!;
        player.Movement.Teleport(place, Angles.Look(ahead));
        player.Graphic.UpdateTransformInstantly();
        player.PersonCamera.Teleport();
    }

    /// <summary>
    /// Tries 24 directions in steps of 15 degrees and returns the first that fits, or null, upon
    /// which the callers skip the place.
    /// </summary>
    private static Vector3? FindRoomAhead(Vector3 place)
    {
        for (int yaw = 0; yaw < 360; yaw += 15)
        {
            var way = Vector3.UnitZ.Rotate(yaw, Vector3.UnitY);
            // Both tests are needed: navigable ground five metres off may still lie behind a rock,
            // which the sphere would hit.
            if (Navigation.FindNearest(place + (way * 5), 1, out _) && !Physics.CastSphere(place + new Vector3(0, 1.5f, 0), 0.3f, way, 5, Layers.Solid, out _)) { return way; }
        }
        return null;
    }

    /// <summary>Neither at the edge, nor below a bar or a button, nor behind a rock.</summary>
    private static bool IsClear(SkinnedMeshRenderer body)
    {
        var (eye, place) = (Camera.Main!, body.WorldBounds.Center);
        var seen = eye.WorldToScreen(place);
        // Depth comes first, since a point behind the eye can still have coordinates within the
        // screen. The others judge the centre of the body only; on a screen 1000 wide, X must lie
        // between 50 and 950.
        return seen.Z > 0
            && body.Opacity > 0.4f
            && seen.X / Screen.Width is > 0.05f and < 0.95f
            && seen.Y / Screen.Height is > 0.2f and < 0.95f
            && !SignFreeArea.Covers(new Vector2(seen.X, seen.Y))
            && !Sight.IsHidden(place);
    }
}
