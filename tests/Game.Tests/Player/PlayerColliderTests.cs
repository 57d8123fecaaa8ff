/*
 * Follows what the player's collider reports as touched while the body sinks to the ground, rises
 * from it and meets a trigger that is then destroyed.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class PlayerColliderTests : WorldTest
{
    [Fact]
    public void It_knows_what_the_body_touches()
    {
        Field.Start(200, PlayerBody.AddSpawner);
        var player = PlayerSpawner.Player!;
        var touched = player.Collider;
        Assert.False(touched.HasCollisions || touched.HasJumpColliders);

        int changes = 0;
        PlayerCollider.CollisionCollidersChanged += (_, _) => changes++;
        // The config comes from the container, so the change reaches the running game: with a
        // smaller lowest offset the body sinks until it touches.
        ProjectContext.Container!.Resolve<PlayerMovementConfig>().groundOffsetRange = new FloatRange(0.6f, 3);
        Frames(240);
        Assert.Equal((Vector3.UnitY, 1), (Assert.Single(touched.Collisions).normal, changes));
        Assert.Equal("Ground", Assert.Single(touched.JumpColliders).Name);

        Keys.Press(KeyCode.Space);
        Frames(30);
        // One change for touching and one for leaving; the frames of steady contact add none.
        Assert.Equal((false, 2), (touched.HasCollisions, changes));
        Assert.InRange(Time.Now - touched.LastCollisionTime, 0.2f, 0.5f);

        var cloud = new SceneObject("Cloud") { Transform = { Position = player.Transform.Position } };
        cloud.Add(new SphereCollider { IsTrigger = true });
        Frames(2);
        Assert.Equal("Cloud", Assert.Single(touched.Triggers).Name);
        // The body does not swim out, so the destruction alone must clear the entry.
        cloud.Destroy();
        Frames(2);
        Assert.Empty(touched.Triggers);
    }
}
