/*
 * Bakes a navigation mesh over a sea floor with one lake and one swamp, then queries it at both
 * places. The lake must answer with an area of its own near its surface, the swamp with the
 * walkable ground beneath it, and the lake's object must look untouched afterwards.
 */
namespace Shoalkin.Game.Tests;

public class NavMeshBakerTests : WorldTest
{
    private const int OwnLayer = 4, WaterLayer = 14;

    [Fact]
    public void Lakes_become_an_area_of_their_own_and_stay_as_they_were()
    {
        _ = new Sea(100);
        var lake = AddWater(-20, isSwamp: false);
        AddWater(20, isSwamp: true);
        var baker = new SceneObject("Navigation");
        // This mask leaves out layer 4, on which both waters lie.
        baker.Add(new NavSurface { Layers = LayerMask.Of(Sea.GroundLayer, WaterLayer) });
        baker.Add(new NavMeshBaker { WaterLayer = WaterLayer }).Bake();

        Assert.True(Navigation.FindNearest(new Vector3(-20, 3, 0), 5, out var inLake, NavAreas.MaskOf("Water")));
        // The surface is at 1 + 2 / 2 = 2, so the lake's mesh lies half a metre below it.
        Assert.Equal(new Vector3(-20, 1.5f, 0), inLake.Position);
        Assert.True(Navigation.FindNearest(new Vector3(20, 3, 0), 5, out var inSwamp));
        Assert.Equal((Vector3.UnitX * 20, 1 << NavAreas.Walkable), (inSwamp.Position, inSwamp.AreaMask));
        Frames(1);
        Assert.Equal((OwnLayer, 1f), (lake.SceneObject.Layer, lake.Transform.Position.Y));
        Assert.Null(lake.Find<NavModifier>());
    }

    /// <summary>Its surface lies two metres high.</summary>
    private static Water AddWater(float x, bool isSwamp)
    {
        var water = new SceneObject("Water") { Layer = OwnLayer, Transform = { Position = new Vector3(x, 1, 0) } };
        water.Add(new BoxCollider { IsTrigger = true, Size = new Vector3(20, 2, 20) });
        return water.Add(new Water { IsSwamp = isSwamp });
    }
}
