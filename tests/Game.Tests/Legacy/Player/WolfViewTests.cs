/*
 * Checks what the camera shows of the wolf: its pitch, how far foes and mates that stand in the
 * way fade, a sign over the wolf in a fight, and the view inside burrows. Each test first builds a
 * clearing or the whole forest, puts creatures at chosen places and lets frames run, then reads
 * the camera, a renderer's opacity or the share of the picture. The managers and spawners reached
 * through Required belong to that world, so the world has to be started first.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>What the player sees of the wolf.</summary>
public class WolfViewTests : WorldTest
{
    /// <param name="aside">Where the enemy comes from, seen from the wolf, metres.</param>
    /// <param name="isFleeing">The player runs, and it comes after the wolf.</param>
    [Theory]
    [InlineData(0.5f, -3, false)]
    [InlineData(1.5f, -4.5f, false)]
    [InlineData(0.3f, -5, false)]
    [InlineData(0.5f, -3, true)]
    [InlineData(1.5f, -4.5f, true)]
    public void Whoever_attacks_from_behind_does_not_make_the_camera_look_at_the_ground(float aside, float ahead, bool isFleeing)
    {
        var wolf = Clearing.Start(fill: static () => new SceneObject("Enemies").Add<EnemySpawner_Legacy>());
        var scheme = EnemyManager_Legacy.Required.SceneObject.FindAllInChildren<EnemyScheme>().Find(static scheme => scheme.Name == "Boar")!;
        var foe = OlderCreature.Add(scheme, new Vector3(aside, 0, ahead));
        // The foe is put into the world by hand, so the test itself raises the spawner's event and
        // lists the squad. The combat state is set further down only after that.
        OlderEvents.Raise<EnemySpawner_Legacy>("NpcSpawned", foe);
        EnemySpawner_Legacy.Required.SpawnedSquads.Add(foe.Squad!);
        Frames(60);
        foe.Squad!.ChangeState(new SquadCombatState_Legacy(), SquadState_Legacy.DefaultStateEnterArgs.Empty);
        if (isFleeing) { Keys.Press(KeyCode.W); }
        var eye = Camera.Main!;
        for (int i = 0; i < 120; i++)
        {
            // Set back to the same offset before each frame, so the foe stays behind the running
            // wolf however fast either of them is.
            if (isFleeing) { foe.Transform.Position = wolf.Transform.Position + new Vector3(aside, 0, ahead); }
            Frames(1);
            Assert.InRange(EulerUtils.ToLowestAngle(eye.Transform.EulerAngles.X), 0, 25);
            // Divided by the screen's height, the bounds hold at any resolution: at 720 pixels the
            // wolf's centre must lie between 216 and 432.
            Assert.InRange(eye.WorldToScreen(wolf.Center.Position).Y / Screen.Height, 0.3f, 0.6f);
        }
    }

    [Fact]
    public void The_wolf_shows_through_an_enemy_that_stands_before_it()
    {
        var wolf = Clearing.Start(fill: static () => new SceneObject("Enemies").Add<EnemySpawner_Legacy>());
        new SceneObject("Foe in sight").Add(new FoeInSight { FindFoe = WolfFoes.FindOpponent });
        var scheme = EnemyManager_Legacy.Required.SceneObject.FindAllInChildren<EnemyScheme>().Find(static scheme => scheme.Name == "Tusker")!;
        var foe = OlderCreature.Add(scheme, new Vector3(0, 0, 2));
        OlderEvents.Raise<EnemySpawner_Legacy>("NpcSpawned", foe);
        EnemySpawner_Legacy.Required.SpawnedSquads.Add(foe.Squad!);
        foe.Squad!.ChangeState(new SquadCombatState_Legacy(), SquadState_Legacy.DefaultStateEnterArgs.Empty);
        Frames(60);
        // Two metres ahead of the wolf the foe is almost opaque, so the fading measured at the end
        // comes from where it is put next.
        Assert.InRange(foe.MeshRenderer.Opacity, 0.95f, 1);
        for (int i = 0; i < 20; i++)
        {
            // Without its height the line of sight is level, and the foe stays on the wolf's
            // ground. With the camera at (0, 3, -5) and the wolf at the origin, the foe stands at
            // (0, 0, -1.3).
            var sight = (wolf.Transform.Position - Camera.Main!.Transform.Position) with { Y = 0 };
            foe.Transform.Position = wolf.Transform.Position - (sight.Normalized() * 1.3f);
            Frames(1);
        }
        Assert.InRange(foe.MeshRenderer.Opacity, 0.2f, 0.7f);
    }

    [Fact]
    public void A_beaten_bear_before_the_wolf_is_seen_through_and_keeps_its_colours()
    {
        var wolf = Clearing.Start(fill: static () => new SceneObject("Enemies").Add<EnemySpawner_Legacy>());
        var scheme = EnemyManager_Legacy.Required.SceneObject.FindAllInChildren<EnemyScheme>().Find(static scheme => scheme.Name == "Bear")!;
        var bear = OlderCreature.Add(scheme, new Vector3(0, 0, 8));
        Frames(60);
        var remains = OlderCreature.LeaveBody(bear, static _ => { });
        // Halfway to the camera, then down to the ground: from a camera at (0, 3, -5) and a wolf
        // at the origin comes (0, 0, -2.5). Only two frames follow, so the fading has to show
        // almost at once.
        remains.Transform.Position = Vector3.Lerp(wolf.Transform.Position, Camera.Main!.Transform.Position, 0.5f) with { Y = 0 };
        Frames(2);
        Assert.InRange(remains.MeshRenderer.Opacity, 0.65f, 0.85f);
    }

    [Fact]
    public void Among_its_pack_the_wolf_that_fights_is_pointed_at()
    {
        var wolf = Clearing.Start(fill: ForestLife.AddSpawners);
        Frames(60);
        var mark = Scenes.FindFirst<OwnMark>()!.Group;
        Assert.Equal(0, mark.Alpha);

        var foe = OlderCreature.AddFighter("Boar", new Vector3(6, 0, 6));
        OlderEvents.Raise<EnemySpawner_Legacy>("NpcSpawned", foe);
        Frames(60);
        Assert.Equal(1, mark.Alpha);
        // Both are compared as points on the screen. For a body at (640, 300) the sign may lie
        // from 600 to 680 across and from 320 to 440 in Y.
        var (sign, body) = (mark.Transform.Position, Camera.Main!.WorldToScreen(wolf.MeshRenderer!.WorldBounds.Center));
        Assert.InRange(sign.X - body.X, -40, 40);
        Assert.InRange(sign.Y - body.Y, 20, 140);
    }

    /// <summary>
    /// Only the mate that is both nearer to the eye and higher than the wolf fades. On level
    /// ground, or 0.6 m beyond the wolf, it keeps at least 0.95 of its opacity.
    /// </summary>
    [Theory]
    // Metres by which it is nearer to the eye than the wolf, and higher up a slope.
    [InlineData(0.8f, 0.5f, 0.5f, 0.75f)]
    [InlineData(0.8f, 0, 0.95f, 1)]
    [InlineData(-0.6f, 0.5f, 0.95f, 1)]
    public void A_mate_flank_to_flank_with_the_wolf_fades_in_a_fight_only_where_it_hides_it(float nearer, float higher, float least, float most)
    {
        var wolf = Clearing.Start(fill: ForestLife.AddSpawners);
        Frames(60);
        var (mate, eye) = (FamilySpawner_Legacy.Required.SpawnedSpouse!.MeshRenderer, Camera.Main!);
        // A point five metres to the side stands in for an enemy, so the camera has an opponent
        // without any creature being added.
        eye.Opponent = wolf.Transform.Position + (eye.Transform.Right * 5);
        var sight = (wolf.Center.Position - eye.Transform.Position) with { Y = 0 };
        mate.Transform.SetPose(wolf.GraphicGO.Transform.Position - (sight.Normalized() * nearer) + new Vector3(0, higher, 0), Angles.Look(eye.Transform.Right));
        // Called directly and read at once: no frame runs after the mate is placed, so it cannot
        // walk away from the spot under test.
        CloseUp.KeepClear(mate, isHarmless: true);
        Assert.InRange(mate.Opacity, least, most);
    }

    [Fact]
    public void In_burrows_the_wolf_is_seen_and_does_not_fill_the_picture()
    {
        Scenes.Register(GameScenes.Forest, ForestScene.Build);
        Scenes.Active = Scenes.Load(GameScenes.Forest);
        Assert.True(Wilds.Until(static () => PlayerSpawner_Legacy.IsPlayerSpawned));
        var wolf = PlayerSpawner_Legacy.Player!;
        var burrows = Scenes.FindAll<Cave>().FindAll(static cave => cave.Name is "Oak burrow" or "Spruce burrow" or "Den");
        // Burrows are picked by exact name, so without this count a renamed one would drop out of
        // the loop unnoticed. Eight directions and three turns in three burrows make 72 views.
        Assert.Equal(3, burrows.Count);
        foreach (var burrow in burrows)
        {
            for (int yaw = 0; yaw < 360; yaw += 45)
            {
                // With its back to the wall, and beside it.
                var way = Vector3.UnitZ.Rotate(yaw, Vector3.UnitY);
                var middle = burrow.Transform.Position + Vector3.UnitY;
                // The sphere finds how far it can go from a metre above the burrow's origin, 6 m
                // at most. If it is stopped after 2.5 m, the wolf is put 2.1 m from the middle.
                float room = Physics.CastSphere(middle, 0.4f, way, 6, Layers.Solid, out var wall) ? wall.Distance : 6;
                foreach (int turn in (ReadOnlySpan<int>)[180, 100, 260])
                {
                    wolf.Movement.TeleportAndGround(middle + (way * (room - 0.4f)), Angles.Look(way.Rotate(turn, Vector3.UnitY)));
                    // Body, figure and camera are moved in this order without a frame between
                    // them, so that little of the last place lingers in the view. The 30 frames
                    // then let it settle.
                    wolf.Graphic.UpdateTransformInstantly();
                    wolf.PersonCamera.Teleport();
                    Frames(30);
                    string where = $"{burrow.Name}, {yaw} and {turn} degrees";
                    Assert.True(Sight.FifthsSeen(wolf.MeshRenderer!) >= 4, $"{where}: {Sight.FifthsSeen(wolf.MeshRenderer!)} fifths of the wolf are seen.");
                    Assert.True(Sight.ShareOf(wolf.MeshRenderer!) < 0.2f, $"{where}: the wolf covers {Sight.ShareOf(wolf.MeshRenderer!):0.00} of the picture.");
                }
            }
        }
    }
}
