/*
 * Checks when trigger colliders report that they touch or part, and who hears of it. Sphere builds
 * an object with a collider and a Diarist, which writes each call into the diary that all objects
 * of a test share. Diary returns what has been written and empties it, so each assertion sees only
 * what happened since the last one. New touches are found during a frame, while switching a
 * collider off ends them inside the call.
 */
using System.Linq;

namespace Shoalkin.Engine.Tests;

public class TriggerTests : WorldTest
{
    private readonly List<string> diary = [];

    private sealed class Diarist : Component, ITriggerListener
    {
        public required List<string> Diary;
        public string Data = "full";

        public void OnTriggerEnter(Collider other) => Diary.Add($"{Name} met {other.Name}");

        /// <summary>
        /// Reads Data from the other object at the moment of parting, which shows whether that
        /// object can still be reached and what state it is in. Without a Diarist there the text
        /// ends in a blank.
        /// </summary>
        public void OnTriggerExit(Collider other) => Diary.Add($"{Name} left {other.Name} {other.Find<Diarist>()?.Data}");
    }

    private SphereCollider Sphere(string name, float x, bool isTrigger = true)
    {
        var holder = new SceneObject(name);
        holder.Transform.Position = new Vector3(x, 0, 0);
        holder.Add(new Diarist { Diary = diary });
        return holder.Add(new SphereCollider { Radius = 1, IsTrigger = isTrigger });
    }

    /// <summary>
    /// Sorts the entries, because the order in which two sides hear of one touch is not part of
    /// what is tested.
    /// </summary>
    private string Diary()
    {
        string text = string.Join(", ", diary.Order());
        diary.Clear();
        return text;
    }

    [Fact]
    public void Touch_is_found_by_where_things_are_however_they_got_there()
    {
        var fish = Sphere("fish", 0);
        var food = Sphere("food", 1.5f);
        Assert.Equal("", Diary());
        Frames(1);
        Assert.Equal("fish met food, food met fish", Diary());
        // A touch that lasts is not reported again.
        Frames(3);
        Assert.Equal("", Diary());

        fish.Transform.Position = new Vector3(50, 0, 0);
        Frames(1);
        Assert.Equal("fish left food full, food left fish full", Diary());

        // Neither object moves: from 1.5 the new radius reaches to 61.5, past the fish at 50.
        food.Radius = 60;
        Frames(1);
        Assert.Equal("fish met food, food met fish", Diary());
    }

    [Fact]
    public void Switching_off_either_side_ends_the_touch_inside_the_call()
    {
        var fish = Sphere("fish", 0);
        var food = Sphere("food", 1);
        const string Parted = "fish left food full, food left fish full";

        // Makes the touch and clears its entries, then expects both sides to hear of the parting
        // with no frame in between, and nothing more in the next. The touch returns only with the
        // frame after restore.
        void Part(Action part, Action restore)
        {
            Frames(1);
            Diary();
            part();
            Assert.Equal(Parted, Diary());
            Frames(1);
            Assert.Equal("", Diary());
            restore();
        }

        Part(() => food.Enabled = false, () => food.Enabled = true);
        Part(() => fish.Enabled = false, () => fish.Enabled = true);
        // A listener on the object that goes has had its turn to tidy up before the collider goes: only the others hear.
        Frames(1);
        Diary();
        food.SceneObject.SetActive(false);
        // Set after the object was switched off, yet the entry still says "full", so it was
        // written inside SetActive. When the object is destroyed later, "eaten" can still be read
        // from it.
        food.Find<Diarist>()!.Data = "eaten";
        Assert.Equal("fish left food full", Diary());
        food.SceneObject.SetActive(true);
        Frames(1);
        Diary();
        food.SceneObject.DestroyNow();
        Assert.Equal("fish left food eaten", Diary());
    }

    [Fact]
    public void Triggers_notice_neither_solid_things_nor_excluded_layers_nor_their_own_object()
    {
        var zone = new SceneObject("zone");
        zone.Add(new Diarist { Diary = diary });
        zone.Add(new BoxCollider { Size = new Vector3(10), IsTrigger = true, ExcludedLayers = LayerMask.Of(3) });
        zone.Add(new CapsuleCollider { IsTrigger = true });
        var stone = Sphere("stone", 1, isTrigger: false);
        Sphere("ghost", 3).SceneObject.Layer = 3;
        Frames(1);
        Assert.Equal("", Diary());

        // Now the stone counts. The zone has two colliders, so its pair with the stone gives four
        // entries. The ghost gives two more: its edge meets the stone's at x = 2, and the zone's
        // box excludes its layer.
        stone.IsTrigger = true;
        Frames(1);
        Assert.Equal("ghost met stone, stone met ghost, stone met zone, stone met zone, zone met stone, zone met stone", Diary());
        stone.IsTrigger = false;
        // The diary was emptied just before, so these are the six partings, written with no frame
        // in between.
        Assert.Equal(6, diary.Count);
    }

    [Fact]
    public void A_listener_may_end_the_touch_that_it_hears_of()
    {
        var fish = Sphere("fish", 0);
        var food = Sphere("food", 1);
        var first = new List<string>();
        fish.TriggerEntered += other => Catch(fish, other);
        food.TriggerEntered += other => Catch(food, other);
        fish.TriggerExited += _ => throw new InvalidOperationException("careless");
        food.TriggerExited += _ => throw new InvalidOperationException("careless");

        // Whoever hears first switches the other off in the middle of the report. The other must
        // then hear nothing, neither of the meeting nor of the parting.
        void Catch(Collider catcher, Collider other)
        {
            first.Add(catcher.Name);
            other.Enabled = false;
        }

        Frames(3);
        string catcher = Assert.Single(first);
        string caught = catcher == "fish" ? "food" : "fish";
        // Sorting puts "left" before "met", although it was written later. One careless handler
        // throws, and its exception must end up among the faults without stopping the frames.
        Assert.Equal($"{catcher} left {caught} full, {catcher} met {caught}", Diary());
        Assert.Single(TakeFaults());
    }
}
