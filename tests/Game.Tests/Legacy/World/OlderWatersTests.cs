/*
 * Checks the sound of water and the fog of a swamp, both of which change only once
 * PlayerSpawner_Legacy.Player is set. Each test first runs frames without a player and expects no
 * effect, then sets one and compares values at several distances. The sound goes by the camera's
 * place and changes gradually, the fog by the player's and within one frame.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests;

/// <summary>Water and fog that only the older generation's player notices.</summary>
public class OlderWatersTests : WorldTest
{
    [Fact]
    public void Water_is_heard_from_afar_by_a_player_alone()
    {
        var camera = new Sea(200).Camera.Transform;
        var lake = new SceneObject("Lake") { Transform = { Position = new Vector3(50, 0.5f, 0) } };
        lake.Add(new BoxCollider { Size = new Vector3(20, 1, 20) });
        lake.Add(new NavModifier { Area = NavAreas.Water });
        // The surface is built after the lake has its collider and modifier, so that the water is
        // part of it.
        new SceneObject("Navigation").Add(new NavSurface()).Build();
        new SceneObject("Creatures").Add<NPCManager_Legacy>();
        var source = new SceneObject("Sound").Add<AudioSource>();
        source.SceneObject.Add(new WaterSound { AudioSource = source });

        camera.Position = new Vector3(50, 1, 0);
        // The camera is right above the lake, so only the missing player can keep it silent.
        Frames(60);
        Assert.Equal(0, source.Volume);

        PlayerSpawner_Legacy.Player = new SceneObject("Player").Add<Player_Legacy>();
        Frames(60);
        // The volume climbs by about a third in 60 frames, so the 180 that follow are more than
        // enough to reach one.
        Assert.Equal(0.33f, source.Volume, 2);
        Frames(180);
        Assert.Equal(1, source.Volume, 2);
        // The lake begins at x = 40. Fifteen metres from its shore half the volume is left, and at
        // forty metres, below, nothing.
        camera.Position = new Vector3(25, 1, 0);
        Frames(120);
        Assert.Equal(0.5f, source.Volume, 1);
        camera.Position = new Vector3(0, 1, 0);
        Frames(120);
        Assert.Equal(0, source.Volume);
    }

    [Fact]
    public void Fog_thickens_towards_the_middle_of_a_swamp()
    {
        var sea = new SceneObject("Water").Add(new Atmosphere { FogStart = 10, FogEnd = 110 });
        // Stretched, the zones reach to 40 and to 10 metres.
        var swamp = new SceneObject("Swamp") { Transform = { LocalScale = new Vector3(2) } };
        SphereCollider edge = swamp.Add(new SphereCollider { Radius = 20 }), middle = swamp.Add(new SphereCollider { Radius = 5 });
        swamp.Add(new SwampFog { FogZoneCollider = edge, ThickestFogZoneCollider = middle });
        Frames(1);
        // Without a player the atmosphere keeps its own values.
        Assert.Equal((10, 110), (sea.FogStart, sea.FogEnd));

        var player = new SceneObject("Player").Add<Player_Legacy>();
        PlayerSpawner_Legacy.Player = player;
        // At 5 m the player is inside the inner zone, where the fog is thickest. At 25 m it is
        // halfway between 10 and 40, so start and end are halfway too: 5 between 0 and 10, and 80
        // between 50 and 110. At 60 m the fog is as it was.
        foreach (var (distance, start, end) in new[] { (5f, 0f, 50f), (25, 5, 80), (60, 10, 110) })
        {
            // The player is 30 m up, yet the values fit the level distance alone, so height must
            // not count.
            player.Transform.Position = new Vector3(0, 30, distance);
            Frames(1);
            Assert.Equal((start, end), (sea.FogStart, sea.FogEnd));
        }
    }
}
