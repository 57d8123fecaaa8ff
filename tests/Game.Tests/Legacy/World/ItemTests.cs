/*
 * Takes a single item through being carried, dropped, given away, floating and leaving the world.
 * The constructor lays the ground and adds the managers, and Spawn creates the item through a
 * container that hands it the wolf's movement model. The tests then call Pick, Drop, Transfer and
 * Unspawn and let frames pass. Callbacks write words into the shared news list, so that both their
 * number and their order can be checked.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests;

/// <summary>Things that are carried, dropped, thrown and swim.</summary>
public class ItemTests : WorldTest
{
    /// <summary>
    /// The items get this very model, so setting its position decides how far away the wolf is for
    /// them.
    /// </summary>
    private readonly PlayerMovementModel wolf = new(new PlayerMovementStateProvider());
    private readonly List<string> news = [];

    public ItemTests()
    {
        var numbers = new SceneObject("Numbers");
        numbers.Add<FoodManager_Legacy>();
        numbers.Add<ResourceManager_Legacy>();
        numbers.Add(new PlayerManager_Legacy { ColliderLayerMask = Layers.Solid, WaterLayerMask = LayerMask.Of(Layers.Water) });
        // The box is one metre high and its middle lies at -0.5, so the ground's surface is at
        // height zero.
        var ground = new SceneObject("Ground") { Layer = Layers.Ground, Transform = { Position = new Vector3(0, -0.5f, 0) } };
        ground.Add(new BoxCollider { Size = new Vector3(400, 1, 400) });
    }

    [Fact]
    public void A_thing_hangs_by_its_anchor_and_goes_where_its_carrier_goes()
    {
        var item = Spawn(new Vector3(5, 0, 5));
        var mouth = new SceneObject("Mouth") { Transform = { Position = new Vector3(0, 1, 0) } }.Transform;
        // The pick joint has scale 2, which halves the item, and its height of 0.5 shrinks to
        // 0.25. With the mouth at 1 the foot hangs at 0.75.
        item.Pick(mouth);
        // It is carried by its middle, half a metre above its foot, and twice as small.
        Assert.Equal((new Vector3(0, 0.75f, 0), new Vector3(0.5f)), (item.Transform.Position, item.Transform.LocalScale));

        mouth.SetPose(new Vector3(3, 2, 0), Angles.FromEuler(0, 90));
        Frames(1);
        // The pick joint has a GlobalYSpread, so the turn is not foretold but only compared with
        // itself five frames later.
        var turn = item.Transform.Rotation;
        Assert.Equal(new Vector3(3, 1.75f, 0), item.Transform.Position);
        Frames(5);
        // However it was taken, it does not tremble.
        Assert.Equal(turn, item.Transform.Rotation);

        item.Drop(new Vector3(1, 0, 0), Quaternion.Identity);
        // The mouth moves after the drop to show that it no longer pulls the item along.
        mouth.Position = default;
        Frames(1);
        Assert.Equal((new Vector3(1, 0, 0), Vector3.One, Item.ItemState.Dropped), (item.Transform.Position, item.Transform.LocalScale, item.CurState));
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(0.3f)]
    public void A_gift_arrives_once_however_slow_the_machine(float frame)
    {
        var item = Spawn(default);
        var receiver = new Vector3(8, 0, 0);
        // The goal is given as a function over the local variable, so the item sees the receiver
        // move in the loop below.
        item.Transfer(() => receiver, () =>
        {
            news.Add("arrived");
            item.Unspawn();
        });
        // The loop goes by game time and not by a number of frames, so the slow machine gets its
        // full second too, in a few long steps.
        for (float end = Time.Now + 1; Time.Now < end;)
        {
            Frames(1, frame);
            receiver.X += Time.Delta;
        }
        // Arriving calls Unspawn, hence this order. The loop runs on after the arrival, so a
        // second one would show here.
        Assert.Equal(["arrived", "gone"], news);
        Assert.False(item.SceneObject.IsActive);
    }

    [Fact]
    public void A_gift_that_leaves_the_world_on_its_way_ends_the_giving()
    {
        var item = Spawn(default);
        item.Transfer(static () => new Vector3(8, 0, 0), () => news.Add("ended"));
        Frames(5);
        // It is still on its way. Leaving must first end the transfer and then report that the
        // item is gone, and the second call must add nothing.
        item.Unspawn();
        item.Unspawn();
        Assert.Equal(["ended", "gone"], news);
    }

    [Fact]
    public void Only_what_fell_into_water_bobs()
    {
        Clearing.AddPond(new Vector3(50, 1, 0), new Vector3(10, 1, 10));
        var item = Spawn(new Vector3(0, 0, 0));
        // The bobbing is read from the graphic's local position, since that is what moves against
        // the item's root.
        var graphic = item.GraphicGO.Transform;
        item.Drop(new Vector3(50, 1, 0), Quaternion.Identity);
        Frames(30);
        float depth = graphic.LocalPosition.Y;
        Assert.InRange(depth, -0.31f, -0.09f);
        Frames(120);
        Assert.NotEqual(depth, graphic.LocalPosition.Y);

        // It is thrown out of the water, and used again on land.
        item.Transfer(static () => default, null);
        // The same object leaves in the middle of a transfer and is spawned again. If the offset
        // from the water were kept, the graphic would hang beside its place on land.
        item.Unspawn();
        item.Spawn(null, null);
        Frames(30);
        Assert.Equal(default, graphic.LocalPosition);
    }

    [Fact]
    public void What_was_dropped_vanishes_when_nobody_looks()
    {
        var item = Spawn(default);
        item.Drop(new Vector3(2, 0, 0), Quaternion.Identity);
        // Seventy seconds pass with the wolf two metres away, and the item stays. Time alone is
        // not enough: it goes only once the wolf is far off as well.
        Frames(700, 0.1f);
        Assert.Empty(news);
        wolf.Position = new Vector3(200, 0, 0);
        Frames(2);
        Assert.Equal(["gone"], news);
    }

    /// <summary>
    /// Creates an item from a template built in code and spawns it. The callback writes "gone" when
    /// the item leaves the world.
    /// </summary>
    private Item Spawn(Vector3 place)
    {
        var container = new Container();
        container.Bind<PlayerMovementModel>().From(() => wolf);
        container.Bind<VisibilityControllerFactory>();
        var item = container.Create(new Template("Thing", Build), position: place).Get<Item>();
        item.Spawn(null, (_, _) => news.Add("gone"));
        return item;
    }

    /// <summary>
    /// Gives the item the children it works with, the graphic and the three joints named in
    /// ItemJoints. Item itself is added last, when they are all there.
    /// </summary>
    private static void Build(SceneObject root)
    {
        // Two corners give the mesh a size of one metre each way, and without triangles there is
        // nothing to draw.
        root.AddChild("Graphic").AddChild("Body").Add(new MeshRenderer { Mesh = new Mesh { Vertices = [default, Vector3.One], Triangles = [] } });
        root.AddChild(ItemJoints.spawnJointName);
        root.AddChild(ItemJoints.dropJointName);
        var middle = root.AddChild(ItemJoints.pickJointName, new Vector3(0, 0.5f, 0));
        middle.Transform.LocalScale = new Vector3(2);
        middle.Add(new JointAngleModifiers { GlobalYSpread = 180 });
        root.Add<Item>();
    }
}
