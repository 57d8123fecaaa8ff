/*
 * Checks where the player appears, what a respawn restores and what a saved game brings back.
 * Start builds a field with the given caves and a spawner, and the tests then read the player
 * through the spawner's static property. Events are used to check the order of a respawn, and a
 * second Start after EndProgram plays the part of a restarted game.
 */
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class SpawnTests : WorldTest
{
    /// <summary>
    /// Looked up on each use, so after a restart this and Model mean the new player, not the one
    /// from before.
    /// </summary>
    private static Player Player => PlayerSpawner.Player!;

    private static PlayerModel Model => Player.PlayerModel;

    [Fact]
    public void The_player_comes_from_a_cave_for_its_level()
    {
        // The cave for level 5 comes first in the list, so a spawner that just took the first
        // would put the player at X 40.
        Start((new Vector3(40, 20, 0), 5), (new Vector3(-40, 20, 0), 1));
        Assert.InRange(Player.Transform.Position.X, -41, -39);
        // The cave is at height 20, yet the player ends up close to the ground.
        Assert.InRange(Player.Transform.Position.Y, 1, 4);
        Assert.Equal(90, Angles.ToEuler(Player.Movement.Rotation).Y, 1);
        // The camera is behind it.
        Assert.InRange(Player.PersonCamera.Transform.Position.X, -47, -43);
        Assert.True(Player.IsSkinConnected && Player.SceneObject.IsActive);

        var first = Player;
        // With a player already there, another Spawn must not replace it.
        PlayerSpawner.Required.Spawn();
        Assert.Same(first, Player);
    }

    [Fact]
    public void Without_a_cave_for_its_level_any_will_do()
    {
        Start((new Vector3(40, 20, 0), 5));
        Assert.InRange(Player.Transform.Position.X, 39, 41);
    }

    [Fact]
    public void A_player_that_stands_in_the_scene_stays_there()
    {
        int spawned = 0;
        Field.Start(200, () =>
        {
            PlayerBody.AddSpawner();
            PlayerBody.Template.Create(position: new Vector3(40, 3, 30));
            CameraRig.Template.Create();
            // Subscribed during the set-up because the event comes while Field.Start is still
            // running.
            PlayerSpawner.PlayerSpawned += () => spawned++;
        });
        Assert.Equal((new Vector2(40, 30), 1), (new Vector2(Player.Transform.Position.X, Player.Transform.Position.Z), spawned));
        Assert.InRange(Player.PersonCamera.Transform.Position.Z, 24, 27);
        Assert.All([Player.Transform, Player.PersonCamera.Transform], part => Assert.Equal(PlayerSpawner.Required.PlayerParent, part.Parent));
    }

    [Fact]
    public void The_dead_come_back_well_and_are_saved()
    {
        Start((new Vector3(0, 20, 0), 1));
        // Away from the cave at X 0, so that the diary can tell the old place from the new one.
        Player.Movement.Teleport(new Vector3(30, 0, 30), Quaternion.Identity);
        Model.satiety.CurSatiety = 0;
        Player.DamageTaker.Die();

        var diary = new List<string>();
        // Reads the state at the moment of the event. The diary thus shows that respawning comes
        // before anything is changed, and that the save comes last, with the living state in it.
        void Write(string happening) => diary.Add($"{happening} {Model.combat.damageTaker.CurLifeState} {Model.satiety.CurSatiety} {Player.Transform.Position.X:0}");
        PlayerSpawner.PlayerRespawning += () => Write("respawning");
        PlayerSpawner.PlayerRespawned += () => Write("respawned");
        SaveManager.SaveEnded += (_, _) => Write("saved");
        PlayerSpawner.Required.Respawn();

        Assert.Equal(["respawning Collapsing 0 30", "respawned Active 100 0", "saved Active 100 0"], diary);
        Assert.Equal(Model.combat.damageTaker.MaxHealth, Model.combat.damageTaker.CurHealth);
    }

    [Fact]
    public void A_game_saved_by_the_dead_goes_on_with_the_living()
    {
        Start((new Vector3(0, 20, 0), 1));
        Model.satiety.CurSatiety = 0;
        Player.DamageTaker.Die();
        // The save holds a collapsed player with no satiety, so the healing has to happen on the
        // way back in.
        SaveManager.Required.SaveToLocal();

        EndProgram();
        Start((new Vector3(0, 20, 0), 1));
        var health = Model.combat.damageTaker;
        Assert.Equal((EntityLifeState.Active, health.MaxHealth, 1), (health.CurLifeState, health.CurHealth, MathF.Round(Model.satiety.NormalizedSatiety, 2)));
    }

    [Fact]
    public void Who_falls_out_of_the_world_is_brought_back()
    {
        Start((new Vector3(0, 20, 0), 1));
        // At -9.9 the player is left alone and at -10.5 it is fetched, each within one frame, so
        // the limit lies between the two.
        Player.Transform.Position = new Vector3(30, -9.9f, 0);
        Frames(1);
        Assert.True(Player.Transform.Position.X > 29);
        Player.Transform.Position = new Vector3(30, -10.5f, 0);
        Frames(1);
        Assert.InRange(Player.Transform.Position.X, -1, 1);
        Assert.True(Player.Transform.Position.Y > 0);
    }

    private static void Start(params (Vector3 Place, int Level)[] caves) => Field.Start(200, () =>
    {
        foreach (var (place, level) in caves)
        {
            // The yaw of 90 makes the player look along positive X, which is why its camera is
            // expected at a smaller X.
            var cave = new SceneObject("Cave") { Transform = { Position = place, Rotation = Angles.FromEuler(0, 90) } };
            cave.Add(new Cave { MinPlayerLevel = level, PlayerSpawnPoint = cave.Add<PlayerSpawnPoint>() });
        }
        PlayerBody.AddSpawner();
    });
}
