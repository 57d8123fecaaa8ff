/*
 * Checks that an item must be reserved through a Holder before an ActorPicker can carry it, where
 * a dropped item ends up, and when reservations end. AddPicker builds an actor with a Holder and a
 * Picker on the same scene object and lets both its hooks and its events write to the shared list
 * news, so their order can be compared. Holder counts reservations per holder in HeldLocally and
 * across holders in the static HeldTotal.
 */
using System.Reflection;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class CarryingTests : WorldTest
{
    private readonly List<string> news = [];

    [Fact]
    public void Only_what_was_reserved_can_be_carried_and_it_is_put_down_ahead()
    {
        var (mouth, other) = (AddPicker(), AddPicker());
        new SceneObject("Numbers").Add<PlayerManager_Legacy>();
        var item = new SceneObject("Item").Add<Item>();
        item.SceneObject.AddChild("Graphic");
        Assert.True(other.Holder.Hold(item));
        Assert.False(mouth.Holder.Hold(item));
        // Without a reservation Pick changes nothing and raises nothing, which is why the list at
        // the end starts with the later pick.
        mouth.Pick(item);
        Assert.Null(mouth.PickedItem);

        other.Holder.UnholdAll();
        Assert.True(mouth.Holder.Hold(item));
        mouth.Pick(item);
        Assert.Equal((mouth.Transform.Position, mouth.CanPick, mouth.CanDrop), (item.Transform.Position, false, true));
        Assert.Same(item, mouth.Drop());
        Assert.Null(mouth.Drop());
        // On picking, the hook runs before both events; on dropping, it runs after them. The
        // second Drop adds no entry.
        Assert.Equal(["picked", "True", "pick", "False", "drop", "dropped"], news);
    }

    [Theory]
    [InlineData(0.5f, 0.5f, 0)]
    [InlineData(5, 2, 0.1f)]
    [InlineData(200, 2, 0)]
    public void An_item_falls_to_the_ground_but_not_far(float depth, float fall, float ahead)
    {
        // The centre lies half a metre below -depth, so the top face is at -depth. Ground at 0.5
        // stops the item there; at 5 it goes only the permitted 2 down and 0.1 ahead; at 200 it
        // also goes 2 down, but not ahead.
        var ground = new SceneObject("Ground") { Layer = Layers.Ground, Transform = { Position = new Vector3(0, -depth - 0.5f, 0) } };
        ground.Add<BoxCollider>();
        Assert.Equal(new Vector3(0, -fall, ahead), AddPicker().GetDropTransform().Position);
    }

    [Fact]
    public void A_thing_is_free_again_once_all_its_reservations_are_given_up()
    {
        var (first, second) = (AddPicker().Holder, AddPicker().Holder);
        var source = new Source { HoldSlotsAvailable = 3 };
        Assert.True(first.Hold(source) && first.Hold(source) && second.Hold(source));
        Assert.False(second.Hold(source));
        Assert.Equal((2, 3), (first.HeldLocally[source], Holder.HeldTotal[source]));
        // Two reservations need two calls of Unhold: after the first, one is left and the source
        // still counts as held.
        Assert.True(first.Unhold(source) && first.CheckIsHeld(source) && first.Unhold(source));
        Assert.False(first.Unhold(source) || first.CheckIsHeld(source));
        second.UnholdAll();
        // An entry that falls to zero is removed from HeldTotal, not kept with a count of 0.
        Assert.Equal((0, 3), (Holder.HeldTotal.Count, source.HoldSlotsAvailable));
    }

    [Fact]
    public void What_leaves_the_world_is_reserved_no_more()
    {
        var holder = AddPicker().Holder;
        holder.Initialize();
        var item = new SceneObject("Food").Add<Item>();
        holder.Hold(item);
        Unspawn(item);
        Assert.False(holder.CheckIsHeld(item));

        // After Release the holder no longer reacts to the event, so this new reservation outlasts
        // the second Unspawn.
        holder.Hold(item);
        holder.Release();
        Unspawn(item);
        Assert.True(holder.CheckIsHeld(item));
    }

    /// <summary>Nobody raises the event yet.</summary>
    private static void Unspawn(Item item)
    {
        // Only the declaring class can raise an event, so its delegate is read from the private
        // static field of the same name. It is null without subscribers, and then nothing is
        // called.
        var field = typeof(FoodSpawner_Legacy).GetField(nameof(FoodSpawner_Legacy.Unspawned), BindingFlags.Static | BindingFlags.NonPublic)!;
        ((Action<Item>?)field.GetValue(null))?.Invoke(item);
    }

    private Picker AddPicker()
    {
        var actor = new SceneObject("Actor");
        actor.Add<Holder>();
        var picker = actor.Add(new Picker(news));
        picker.changePickedItemEvent += has => news.Add($"{has}");
        picker.pickEvent += _ => news.Add("pick");
        picker.dropEvent += _ => news.Add("drop");
        return picker;
    }

    private sealed class Picker(List<string> news) : ActorPicker
    {
        public Holder Holder => SceneObject.Get<Holder>();

        protected override Transform PickSlot => Transform;

        protected override Holder ItemHolder => Holder;

        protected override Quaternion Rotation => Transform.Rotation;

        protected override Vector3 Forward => Transform.Forward;

        protected override Vector3 DropSourcePosition => Transform.Position;

        protected override Vector3 DropDirection => -Vector3.UnitY;

        protected override Vector3 LowestDropPosition => Transform.Position - new Vector3(0, 2, 0);

        protected override LayerMask DropSurfaceLayerMask => Layers.Solid;

        protected override void OnPick() => news.Add("picked");

        protected override void OnDrop(Item item) => news.Add("dropped");
    }

    private sealed class Source : IHoldable
    {
        public int HoldSlotsAvailable { get; set; }

        public void Hold(Holder itemHolder) => HoldSlotsAvailable--;

        public void Unhold(Holder itemHolder) => HoldSlotsAvailable++;
    }
}
