/*
 * Plays fights in the forest frame by frame and counts the pictures in which the wolf or its enemy
 * is hard to see. EnterForest prepares the world once per test, and Meet clears ordinary squads
 * away and sets up each fight. In every frame the fighter acts, Wilds.Run moves the world on, all
 * are healed, and only then is the picture judged. The last test has no fight: it stands the wolf
 * along both banks of the brook and compares the line to the camera with the height of the grass.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>Fights all over the forest, uphill and downhill and among its trees, of somebody who also looks around with the mouse.</summary>
public class ViewInTheForestTests(ITestOutputHelper output) : WorldTest
{
    private const float FrameTime = 1 / 30f;

    /// <summary>
    /// The run past large animals takes only the first three entries, so their order matters.
    /// </summary>
    private static readonly (string Kind, int Count)[] enemies = [("Boar", 1), ("Bear", 1), ("Bison", 1), ("Goat", 2), ("Lynx", 2), ("Fox", 3), ("Boar", 2), ("Bear", 2)];

    private Vector2 hand;
    /// <summary>
    /// Pixels the mouse moves per frame, drawn when a drag begins and kept until it ends.
    /// </summary>
    private Vector2 pull;

    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    private static EnemySpawner_Legacy Enemies => EnemySpawner_Legacy.Required;

    /// <summary>The figures are printed by ./test --filter ViewInTheForest --logger "console;verbosity=detailed"</summary>
    [Theory]
    [InlineData(WolfFighter.Manner.Press)]
    [InlineData(WolfFighter.Manner.Hold)]
    [InlineData(WolfFighter.Manner.Well)]
    public void The_wolf_and_whom_it_bites_are_both_in_the_clear_part_of_the_picture(WolfFighter.Manner manner)
    {
        EnterForest();
        var random = new Random(2);
        float all = 0, wolfLost = 0, enemyLost = 0, hidden = 0;
        // One fight in an awkward corner makes 2 % of forty, and where they meet is chance.
        for (int round = 0; round < enemies.Length * 20; round++)
        {
            var (kind, count) = enemies[round % enemies.Length];
            Meet(kind, count, random);
            var fighter = new WolfFighter();
            for (float time = 0; time < 14; time += FrameTime)
            {
                fighter.Act(manner);
                // The remainder starts a new drag every four seconds.
                LookAround(time % 4, random);
                Wilds.Run(FrameTime);
                // Heals the wolf and its enemies alike, so that no fight ends before its 14 s.
                foreach (var taker in DamageTaker_Legacy.Instances) { taker.HealFully(); }
                // Only pictures of a real fight count, with a marked opponent no farther away than
                // 6.
                if (!Wolf.DamageDealer.IsInCombat || Wolf.Opponent.Marked is not { } enemy || (enemy.Position - Wolf.Transform.Position).IsLonger(6)) { continue; }
                all++;
                // Either counts as lost once less than four fifths of it is clear.
                if (Sight.ClearShareOf(Wolf.MeshRenderer!) < 0.8f) { wolfLost++; }
                if (Sight.ClearShareOf(enemy.MeshRenderer) < 0.8f) { enemyLost++; }
                if (Sight.IsBehind(Wolf.MeshRenderer!, enemy.MeshRenderer)) { hidden++; }
            }
            WolfPilot.Stop();
        }
        string found = $"{manner}: of {all} pictures {wolfLost / all:0.0 %} lack some of the wolf and {enemyLost / all:0.0 %} some of whom it bites, which hides the wolf in {hidden / all:0.0 %}.";
        output.WriteLine(found);
        Assert.True(all > 20000 && wolfLost < all * 0.01f && enemyLost < all * 0.02f && hidden < all * 0.04f, found);
    }

    [Fact]
    public void Whoever_runs_past_a_large_animal_does_not_lose_sight_of_it()
    {
        EnterForest();
        var random = new Random(2);
        float all = 0, lost = 0, onEnd = 0, longest = 0;
        for (int round = 0; round < 40; round++)
        {
            Meet(enemies[round % 3].Kind, 1, random);
            var fighter = new WolfFighter();
            for (float time = 0; time < 14; time += FrameTime)
            {
                fighter.Act(WolfFighter.Manner.RunPast);
                Wilds.Run(FrameTime);
                foreach (var taker in DamageTaker_Legacy.Instances) { taker.HealFully(); }
                if (!Wolf.DamageDealer.IsInCombat || Wolf.OpponentSkin is not { } enemy || (enemy.WorldBounds.Center - Wolf.Transform.Position).IsLonger(14)) { continue; }
                all++;
                // Asks only whether both middles are within the picture, not whether something
                // stands before them.
                bool isSeen = CameraUtils.IsInPicture(enemy.WorldBounds.Center) && CameraUtils.IsInPicture(Wolf.MeshRenderer!.WorldBounds.Center);
                if (!isSeen) { lost++; }
                // Seconds on end without one of the two. Frames skipped above neither lengthen nor
                // end the stretch.
                onEnd = isSeen ? 0 : onEnd + FrameTime;
                longest = MathF.Max(longest, onEnd);
            }
            WolfPilot.Stop();
        }
        string found = $"Of {all} pictures {lost / all:0.0 %} lack one of the two, for {longest:0.0} s on end at most.";
        output.WriteLine(found);
        // Where the two meet, and for how long, is chance: of 12 games one lost sight for 8.8 % of the time, and one for 4.6 s on end.
        Assert.True(all > 3000 && lost < all * 0.1f && longest < 6, found);
    }

    [Fact]
    public void Grass_on_the_bank_behind_it_does_not_hide_the_wolf_by_the_brook()
    {
        const float Grass = 0.5f;
        EnterForest();
        var ground = Terrain.Active.Current!;
        int all = 0, hidden = 0;
        // Each stretch between neighbouring points is taken twice, once for either bank: 30 points
        // give 29 stretches and 58 places.
        foreach (var ((from, to), side) in Brook.Parts[0].Points.Zip(Brook.Parts[0].Points.Skip(1)).SelectMany(static part => new[] { (part, -1), (part, 1) }))
        {
            if (ForestMap.DistanceFromMiddle(from) > ForestMap.WaterReach) { continue; }
            // At right angles to the stretch, level, with the map's Y as the world's Z. A stretch
            // along (1, 0) gives (0, 0, -1), and side turns it round for the other bank.
            var towards = new Vector3(to.Y - from.Y, 0, from.X - to.X).Normalized() * side;
            // Steps back from the middle of the brook to 0.6 beyond its edge. The wolf looks
            // across the water, so the camera has the rising bank beneath it.
            var place = new Vector3(from.X, 0, from.Y) - (towards * (Brook.HalfWidth + 0.6f));
            Wolf.Movement.TeleportAndGround(place with { Y = ground.HeightAt(place) + 1 }, Angles.Look(towards));
            Wolf.Graphic.UpdateTransformInstantly();
            Wolf.PersonCamera.Teleport();
            Wilds.Run(0.5f);
            var low = Wolf.Transform.Position + new Vector3(0, 0.4f, 0);
            var sight = Camera.Main!.Transform.Position - low;
            all++;
            // Tests six points, from 0.2 to 0.7 of the way to the camera. One of them lower than
            // the grass is enough to hide the wolf.
            if (Enumerable.Range(2, 6).Select(tenth => low + (sight * (tenth / 10f))).Any(at => at.Y < ground.HeightAt(at) + Grass)) { hidden++; }
        }
        string found = $"It is hidden at {hidden} of {all} places.";
        output.WriteLine(found);
        Assert.True(all > 40 && hidden < all * 0.1f, found);
    }

    private static void EnterForest()
    {
        Wilds.EnterForest(3);
        Clearing.SkipIntroduction();
        Wilds.Run(2);
        PlayerManager_Legacy.Required.level = 10;
    }

    /// <summary>Somewhere in the forest, with nobody else about.</summary>
    private static void Meet(string kind, int count, Random random)
    {
        // Walks over a copy, since destroying squads may change the list. Squads of a boss or a
        // convoy are left alone.
        foreach (var squad in Enemies.SpawnDatas.Where(static squad => squad is { IsBossSquad: false, IsConvoySquad: false }).ToArray()) { Enemies.Destroy(squad); }
        var place = Wilds.FindPlace(random);
        Wolf.Movement.TeleportAndGround(place + new Vector3(0, 2, 0), Angles.FromEuler(0, random.Next(360)));
        Wolf.Graphic.UpdateTransformInstantly();
        Wolf.PersonCamera.Teleport();
        Wilds.Run(0.5f);
        var scheme = EnemyManager_Legacy.Required.Schemes.First(scheme => scheme.Id == kind);
        // Up to 6 away on either axis, then moved to ground one can walk on, so that the fight
        // starts close by.
        Navigation.FindNearest(place + new Vector3(random.Next(-6, 6), 0, random.Next(-6, 6)), 10, out var near);
        Enemies.SpawnSquad([.. Enumerable.Repeat((scheme, 0), count)], near.Position, null, forSkirmish: false);
    }

    /// <summary>Drags the mouse somewhere.</summary>
    /// <param name="time">Seconds since it began.</param>
    private void LookAround(float time, Random random)
    {
        // Presses in the first frame, pulls for about eight and lets go in the next: a pull of -14
        // makes some 112 pixels to the left. The release has a window of just one frame, so time
        // must grow by FrameTime from call to call.
        if (time < FrameTime)
        {
            (hand, pull) = (new Vector2(0.5f, 0.6f) * new Vector2(Screen.Width, Screen.Height), new Vector2(random.Next(-14, 14), random.Next(-2, 3)));
            Pointers.Press(0, hand);
        }
        else if (time < 0.3f) { Pointers.Move(0, hand += pull); }
        else if (time < 0.3f + FrameTime) { Pointers.Release(0, hand); }
    }
}
