/*
 * Plays the open reef one frame at a time with a faked stick and judges by geometry what the
 * camera would show. xunit builds the class anew for each case, so the constructor loads the
 * scene, puts the player down and brings four of its family each time. The fight tests steer
 * towards one enemy and count or assert after each frame; the others pull the stick or drag the
 * view, then measure angles or look for half faded fish. Touch and Hides give a yes or no for a
 * single picture.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Xunit.Abstractions;

namespace Shoalkin.Game.Tests;

/// <summary>The player and its family in the open reef: who looks on sees who swims where, and who bites whom.</summary>
public class BodiesInFightsTests : WorldTest
{
    /// <summary>
    /// Frame counts below are thirtieths of a second: 90 frames are 3 s, 900 are 30 s.
    /// </summary>
    private const float FrameTime = 1 / 30f;

    private readonly ITestOutputHelper output;
    private readonly Player player;

    public BodiesInFightsTests(ITestOutputHelper output)
    {
        this.output = output;
        // Seeded before the scene loads, so that what is drawn while loading also comes from this
        // seed.
        Dice.Seed(3);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        player = PlayerSpawner.Player!;
        player.Movement.TeleportAndGround(new Vector3(22, 60, -108), Quaternion.Identity);
        // Graphic and camera are brought along at once: Hides measures from the camera, and must
        // not judge a view that is still on its way.
        player.Graphic.UpdateTransformInstantly();
        player.PersonCamera.Teleport();
        for (int i = 0; i < 4; i++) { ProjectContext.Container!.Resolve<FamilyMemberModelFactory>().Create(Life, FamilyMemberScheme.AdultChild); }
        Frames(60, FrameTime);
    }

    private static PlayerModel Life => ProjectContext.Container!.Resolve<RootModel>().player;

    private static bool IsFamilyFighting => Scenes.FindAll<Squad>().Exists(static squad => squad.IsFamilyMember && squad.CurStateId == SquadState.Id.Combat);

    [Theory]
    [InlineData("Shark", false)]
    [InlineData("Turtle", false)]
    [InlineData("Moray", true)]
    [InlineData("Octopus", false)]
    public void Nobody_sticks_in_another_or_hides_the_enemy(string kind, bool backsOff)
    {
        var enemy = LoneEnemy.Bring(kind, player.Transform.Position + (player.Movement.Forward * 8));
        int all = 0, stuck = 0, speared = 0, crowded = 0, hidden = 0;
        // 25 s are about 750 frames. The first 3 s are not counted, which leaves some 660, and the
        // check at the end wants more than 300 of them in combat.
        for (float time = 0; time < 25; time += FrameTime)
        {
            // Both are healed before each frame, so that the fight does not end early by a death.
            Life.combat.damageTaker.CurHealth = Life.combat.damageTaker.MaxHealth;
            enemy.NpcModel.combat.damageTaker.CurHealth = enemy.NpcModel.combat.damageTaker.MaxHealth;
            SimplePlayer.TakeTalents();
            // The last second of each 2.5 s is spent backing off: at 4.2 s the rest is 1.7 and it
            // backs off, at 5.5 s it is 0.5 and it fights.
            bool isBackingOff = backsOff && time % 2.5f > 1.5f;
            Tovik.Input.MoveInput = isBackingOff ? -Vector2.UnitY
                : Life.combat.IsInCombat ? Vector2.Zero
                : player.Movement.PushTowards(enemy.Transform.Position - player.Transform.Position);
            if (!isBackingOff) { Tovik.Input.OnAttack(); }
            Frames(1, FrameTime);
            if (!Life.combat.IsInCombat || time < 3) { continue; }
            all++;
            var family = Scenes.FindAll<Npc>().Where(npc => npc != enemy).Select(static npc => npc.MeshRenderer).ToList();
            if (Touch(player.MeshRenderer!, enemy.MeshRenderer)) { stuck++; }
            if (family.Exists(one => Touch(one, enemy.MeshRenderer))) { speared++; }
            // A picture counts once, however many touch in it. Without other != one each body
            // would be found within itself.
            if (family.Exists(one => Touch(one, player.MeshRenderer!) || family.Exists(other => other != one && Touch(one, other)))) { crowded++; }
            if (family.Exists(one => Hides(one, enemy.MeshRenderer))) { hidden++; }
        }
        string found = $"{kind}: of {all} pictures {stuck} show the player and its enemy in each other, {speared} the enemy in one of the family, {crowded} somebody in one of the family, {hidden} one before the enemy.";
        output.WriteLine(found);
        Assert.True(all > 300 && stuck < all * 0.15f && speared < all * 0.03f && crowded < all * 0.1f && hidden < all * 0.05f, found);
    }

    [Fact]
    public void The_family_waits_for_the_first_blow()
    {
        var enemy = LoneEnemy.Bring("Shark", player.Transform.Position + (player.Movement.Forward * 12));
        bool wasStruck = false;
        enemy.NpcModel.combat.damageDealer.AttackStarted += (_, _) => wasStruck = true;
        int waited = 0;
        for (int i = 0; i < 900 && !wasStruck; i++)
        {
            // Before its eyes: whoever comes from behind can follow it unnoticed.
            var place = enemy.Transform.Position + (enemy.Transform.Forward * 6);
            Tovik.Input.MoveInput = Life.combat.IsInCombat ? Vector2.Zero : player.Movement.PushTowards(place - player.Transform.Position);
            Frames(1, FrameTime);
            // A blow starts within Frames, so the flag is read again after it: from that frame on
            // the family may join in.
            if (wasStruck || !Life.combat.IsInCombat) { continue; }
            waited++;
            Assert.False(IsFamilyFighting);
        }
        Assert.True(wasStruck && waited > 0);
        Frames(5, FrameTime);
        Assert.True(IsFamilyFighting);
    }

    [Fact]
    public void Whoever_swims_back_for_a_while_turns_round_and_keeps_its_way()
    {
        var (start, ahead) = (player.Transform.Position, Life.movement.cameraForward with { Y = 0 });
        Push(-Vector2.UnitY, frames: 90);
        var way = (player.Transform.Position - start) with { Y = 0 };
        Assert.True(way.Length() > 8);
        Assert.InRange(Angles.Between(way, -ahead), 0, 15);
        // The view has come round: it looks along the way swum, which is opposite to where it
        // looked at first.
        Assert.InRange(Angles.Between(Life.movement.cameraForward with { Y = 0 }, way), 0, 15);

        // A window that opens takes the stick away for a moment.
        Push(Vector2.Zero, frames: 2);
        Push(-Vector2.UnitY, frames: 60);
        // If the two idle frames made it turn round once more, the view would be about 180 degrees
        // off here.
        Assert.InRange(Angles.Between(Life.movement.cameraForward with { Y = 0 }, way), 0, 15);

        // From then on ahead is ahead.
        Push(Vector2.UnitY, frames: 10);
        Assert.InRange(Angles.Between(player.Movement.Forward, way), 0, 20);
    }

    [Fact]
    public void Whoever_has_turned_round_does_so_once_also_along_a_rock()
    {
        player.Movement.TeleportAndGround(new Vector3(-176.8f, 60, -53.9f), Angles.FromEuler(0, 92));
        player.Graphic.UpdateTransformInstantly();
        player.PersonCamera.Teleport();
        Push(-Vector2.UnitY, frames: 90);
        // It may have to wait for room behind it, and comes no farther than once round.
        float turned = 0;
        for (int i = 0; i < 240; i++)
        {
            var view = Life.movement.cameraForward with { Y = 0 };
            Push(-Vector2.UnitY, frames: 1);
            // Angles add up without a sign, so swinging to and fro counts as well. A half turn is
            // 180, which leaves 60 to spare; a second one would make it 360.
            turned += Angles.Between(Life.movement.cameraForward with { Y = 0 }, view);
        }
        Assert.InRange(turned, 0, 240);
    }

    /// <summary>Half faded, one of the family before the player looked as if the two were within each other.</summary>
    [Fact]
    public void Whoever_looks_round_at_its_fish_sees_it_through_nobody()
    {
        int all = 0, faded = 0;
        for (int turn = 0; turn < 24; turn++)
        {
            Tovik.Input.smoothTouchDragDelta = new Vector2(15, 0);
            Tovik.Input.InvokeSmoothTouchDragging(this);
            Frames(1, FrameTime);
            Tovik.Input.smoothTouchDragDelta = Vector2.Zero;
            // They need a moment to make way.
            Frames(20, FrameTime);
            for (int i = 0; i < 20; i++)
            {
                Frames(1, FrameTime);
                all++;
                // Neither a solid fish nor one that is all but gone counts, only one through which
                // the player can be seen.
                if (Scenes.FindAll<Npc>().Exists(npc => npc.FamilyMember is not null && npc.MeshRenderer.Opacity is > 0.05f and < 0.95f && Hides(npc.MeshRenderer, player.MeshRenderer!))) { faded++; }
            }
        }
        string found = $"In {faded} of {all} pictures the player shows through one of its family.";
        output.WriteLine(found);
        Assert.True(faded < all * 0.03f, found);
    }

    private static void Push(Vector2 stick, int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            Tovik.Input.MoveInput = stick;
            Frames(1, FrameTime);
        }
    }

    /// <summary>The middle line of one leads through the other.</summary>
    private static bool Touch(SkinnedMeshRenderer one, SkinnedMeshRenderer other) => SticksIn(one, other) || SticksIn(other, one);

    /// <summary>
    /// Walks along the middle of one and asks whether a point lies in an ellipsoid of 0.8 times the
    /// other's half size. With half sizes of 0.4, 0.4 and 1.6, a point 0.2 aside and 0.8 ahead
    /// gives (0.5, 0, 0.5), length 0.71, and is inside; 0.4 aside gives 1.12 and is outside.
    /// </summary>
    private static bool SticksIn(SkinnedMeshRenderer one, SkinnedMeshRenderer other)
    {
        var half = other.LocalBounds.Extents * 0.8f;
        for (float place = -0.8f; place <= 0.8f; place += 0.2f)
        {
            var point = MiddleOf(one) + new Vector3(0, 0, one.LocalBounds.Extents.Z * place);
            if (((other.Transform.ToLocal(one.Transform.ToWorld(point)) - MiddleOf(other)) / half).Length() < 1) { return true; }
        }
        return false;
    }

    /// <summary>Where it is at present: whoever bites darts ahead.</summary>
    private static Vector3 MiddleOf(SkinnedMeshRenderer body) =>
        Vector3.Transform(body.LocalBounds.Center, body.BoneMatrices[body.Skeleton!.IndexOf("Body")]);

    private static bool Hides(SkinnedMeshRenderer friend, SkinnedMeshRenderer enemy)
    {
        var eye = Camera.Main!.Transform.Position;
        var (sight, way) = (enemy.WorldBounds.Center - eye, friend.WorldBounds.Center - eye);
        // The part of the line of sight at which the friend is nearest to it. With the enemy 10 m
        // off and a friend 4 m ahead and 0.5 m aside it is 0.4, and the 0.5 m hide the enemy; at
        // 12 m it is 1.2, behind the enemy, and hides nothing.
        float along = Vector3.Dot(way, sight) / sight.LengthSquared();
        return along is > 0 and < 1 && Vector3.Distance(way, sight * along) < 0.7f;
    }
}
